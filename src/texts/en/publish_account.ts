/*
 * Holds the English texts for writing a post, managing one's own posts, and signing up to a post
 * or viewing its sign-ups. Labels that belong to a numbered value carry the number in the key, as
 * nav_0 to nav_2 and is_sign_up_0 and is_sign_up_1 do.
 */
import type zh from '../zh/publish_account'
import type { Translated } from '../translated'

/**
 * The prompts param_input, param_location, param_select and please_input end in a space because a
 * field's name is meant to follow, as in "Please enter City". The 20 characters in place_title are
 * wording and limit nothing by themselves.
 */
const en: Translated<typeof zh> = {
  publish: {
    page_title: 'Publish',
    next: 'Next',
    selected_cate_null: 'Please select a category',
    category: 'Category',
    publish_city: 'City',
    choose_publish_city: 'Choose a city',
    title: 'Title',
    place_title: 'Up to 20 characters',
    image: 'Main picture',
    description: 'Description and pictures',
    description_place: 'Please enter a description',
    tag: 'Tag',
    place_tag: 'Separate tags with commas',
    param: 'Info',
    param_input: 'Please enter ',
    param_location: 'Please choose ',
    param_select: 'Please choose ',
    add_row: 'Add a row',
    place_param_name: 'Name',
    place_param_value: 'Value',
    remove_row: 'Remove this row',
    sign_up: 'Sign-up',
    is_sign_up_1: 'Yes',
    is_sign_up_0: 'No',
    add_sign_row: 'Add a sign-up field',
    place_sign_param: 'What to ask for, such as a name',
  },
  my_publish: {
    page_title: 'My posts',
    publish_action: 'Publish',
    nav_0: 'Published',
    nav_1: 'In review',
    nav_2: 'Expired',
    pull_off_shelves: 'Take down',
    pull_off_tip: 'It cannot be recovered after being removed from the shelves',
    edit: 'Edit',
    no_pass: 'Not approved',
    no_pass_memo: 'Not approved: ',
    delete: 'Delete',
    del_tip: 'Confirm deletion',
    empty: 'No posts here',
  },
  sign_up_form: {
    page_title: 'Sign up',
    save: 'Submit',
    publish_id_null: 'This post could not be found',
    please_input: 'Please enter ',
  },
  sign_up_list: {
    page_title: 'Sign-ups',
    empty: 'Nobody has signed up yet',
  },
}

export default en

declare module '@/texts' {
  interface Texts {
    publish_account: typeof en
  }
}
