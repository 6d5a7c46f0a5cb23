/*
 * Takes a user's application to become an anchor and gives it back as a record. A new application
 * is read from the call, checked, handed to the anchors and answered with the same record that a
 * later reading gives. The checks stand apart from the routes because the mini-program's own
 * application runs them too.
 */
import type { AnchorApplication } from '@/records/live-forms'
import type { Context } from '../../context'
import { type Call, refuse, w } from '../../core/mall'
import { picture } from '../../core/wire'
import { type Anchor, APPLICATION_STATES, type ApplicationForm } from './anchors'
import type { Live } from './model'

const DESCRIPTION_LENGTH = 200

export const isPicture = (address: string): boolean => /^https?:\/\/\S+$/.test(address)

/** Refuses what cannot be an applicant's identity or introduction. */
export function checkApplication(
  { realName, idCard, front, back }: ApplicationForm,
  description: string,
): void {
  if (!realName || realName.length > 30) refuse('请填写真实姓名', 'Please enter your real name')
  // Passes 15 digits, 18 digits, or 17 digits and a capital X; a small x is refused. Only the
  // shape counts here.
  if (!/^(\d{15}|\d{17}X)$|^\d{18}$/.test(idCard))
    refuse('身份证号格式不正确', 'This is not a valid ID number')
  if (!isPicture(front) || !isPicture(back))
    refuse('请上传身份证的两面', 'Please upload both sides of your ID card')
  if (description.length > DESCRIPTION_LENGTH)
    refuse(
      `简介最多 ${DESCRIPTION_LENGTH} 个字`,
      `The introduction may have ${DESCRIPTION_LENGTH} characters`,
    )
}

function record(call: Call, { state, form, description, memo }: Anchor): AnchorApplication {
  // The status is the state's place in `APPLICATION_STATES`, so reordering that list changes what
  // the app is told.
  return {
    status: APPLICATION_STATES.indexOf(state),
    realname: form.realName,
    id_card: form.idCard,
    idcard_front: picture(call, form.front),
    idcard_back: picture(call, form.back),
    description: call.say(description),
    memo: memo ? call.say(memo) : '',
  }
}

/** Applying to be an anchor. */
export function applicationRoutes({ mall }: Context, { anchors }: Live): void {
  mall.on('app.liveplay/user/apply_data', (call) => {
    const anchor = anchors.all.get(call.user)
    return anchor ? { data: record(call, anchor) } : {}
  })

  mall.on('app.liveplay/user/apply_to_anchor', (call) => {
    const { user } = call
    const description = call.text('description')
    const form = {
      realName: call.text('name'),
      idCard: call.text('ident_card'),
      front: call.text('frontImg'),
      back: call.text('reverseImg'),
    }
    // Refusing throws, so a form that fails here never reaches the anchors.
    checkApplication(form, description)
    return { data: record(call, anchors.apply(user, form, w(description, description))) }
  })
}
