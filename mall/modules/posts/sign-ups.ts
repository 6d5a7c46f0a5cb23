/*
 * Lets users sign up for somebody else's post and shows the answers to its publisher. The check,
 * the form and the save all pass through `openTo`, so the same refusals hold at each step. Answers
 * are stored in the post itself, where the list call reads them.
 */
import type { Context } from '../../context'
import { type Call, refuse, w } from '../../core/mall'
import { paged } from '../../core/wire'
import { type Post, type Posts, say, wordsOf } from './posts'
import { rowsOf, textOf } from './read-form'

export function signUpRoutes({ mall, messages }: Context, posts: Posts): void {
  /** The post, if the caller may sign up for it. */
  function openTo(call: Call<'publish_id'>): Post {
    const post = posts.visible(call.number('publish_id'), call.user)
    if (post.userId === call.user) refuse('不能报名自己发布的信息', 'You cannot sign up for your own post')
    if (!post.questions.length) refuse('该信息无需报名', 'This post takes no sign-ups')
    if (post.signUps.some(({ userId }) => userId === call.user))
      refuse('您已报名', 'You have signed up already')
    return post
  }

  mall.on('app.publish/sign_up/sign_up_check', (call) => {
    openTo(call)
    return {}
  })

  mall.on('app.publish/sign_up/sign_up_form', (call) => ({
    data: openTo(call).questions.map((name) => ({ name: say(call, name), value: '' })),
  }))

  mall.on('app.publish/sign_up/sign_up_form_save', (call) => {
    // Checked again because the earlier calls reserve nothing: the user may have signed up in the
    // meantime.
    const post = openTo(call)
    const rows = rowsOf(call, 'sign_form')
    // Goes by the post's questions, so rows with other names are ignored and a missing answer is
    // refused.
    const answers = post.questions.map((question) => {
      const { zh, en } = wordsOf(question)
      // Either language is accepted, as the form named its questions in the caller's language.
      const value = textOf(rows.find(({ name }) => name === zh || name === en)?.value)
      return { name: question, value: value || refuse(`请输入${zh}`, `Please enter: ${en}`) }
    })
    // Reached only when all questions are answered, so a refusal leaves the post unchanged. Adding
    // at the front keeps the newest first.
    post.signUps.unshift({ userId: call.user, answers })
    const title = wordsOf(post.title)
    messages.send(
      post.userId,
      1,
      w('有新的报名', 'A new sign-up'),
      w(`有人报名了“${title.zh}”。`, `Somebody has signed up for “${title.en}”.`),
      `/publish/pages/publish_account/sign_up/sign_up_list?id=${post.id}`,
    )
    call.tell('报名成功', 'You have signed up')
    return {}
  })

  mall.on('app.publish/sign_up/sign_up_list', (call) => {
    const rows = posts.own(call.number('publish_id'), call.user).signUps.map(({ answers }) => ({
      sign_up: answers.map(({ name, value }) => ({ name: say(call, name), value: say(call, value) })),
    }))
    return { data: paged(rows, call.page()) }
  })
}
