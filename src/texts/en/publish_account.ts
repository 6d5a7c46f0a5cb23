import type zh from '../zh/publish_account'
import type { Translated } from '../translated'

const en: Translated<typeof zh> = {
  publish: {
    page_title: 'Publish',
    next: 'Next',
    selected_cate_null: 'Please select publish category',
    category: 'Category',
    publish_city: 'Publish City',
    choose_publish_city: 'Choose Publish City',
    title: 'Title',
    place_title: 'Up to 20 characters',
    image: 'Main picture',
    description: 'Description and pictures',
    description_place: 'Please enter a description',
    tag: 'Tag',
    place_tag: 'Separate tags with commas',
    param: 'Info',
    param_input: 'Enter: ',
    param_location: 'Choose: ',
    param_select: 'Choose: ',
    add_row: 'Add a row',
    place_param_name: 'Name',
    place_param_value: 'Value',
    remove_row: 'Remove this row',
    sign_up: 'Sign-up',
    is_sign_up_1: 'YES',
    is_sign_up_0: 'NO',
    add_sign_row: 'Add a sign-up field',
    place_sign_param: 'What to ask for, such as a name',
  },
  my_publish: {
    page_title: 'My Publish',
    publish_action: 'Go to Publish',
    nav_0: 'Published',
    nav_1: 'In review',
    nav_2: 'Expired',
    pull_off_shelves: 'Take down',
    pull_off_tip: 'It cannot be recovered after being removed from the shelves',
    edit: 'Edit',
    no_pass: 'Not approved',
    no_pass_memo: 'Not approved: ',
    delete: 'Delete',
    del_tip: 'Delete this post?',
    empty: 'No posts here',
  },
  sign_up_form: {
    page_title: 'Sign up',
    save: 'Send',
    publish_id_null: 'The publish ID was not obtained',
    please_input: 'Please enter: ',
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
