/*
 * Holds the English texts for a person applying to become an anchor, from the identity form to the
 * review, refusal and freezing messages. It is a single flat group of strings, typed by its
 * Chinese counterpart.
 */
import type zh from '../zh/live_submit_host'
import type { Translated } from '../translated'

/**
 * The 2 to 4 characters in name_error are part of the sentence and enforce nothing here, so the
 * wording must be kept in step with the check that leads to it.
 */
const en: Translated<typeof zh> = {
  submit_host: {
    page_title: 'Anchor authentication',
    fill_info: 'Fill in information',
    personal_info: 'Personal information',
    realname: 'Real name',
    must_fill: '(Required)',
    name_placeholder: 'Please enter your real name',
    name_error: 'Please enter the name on your ID card: 2 to 4 Chinese characters',
    id_number: 'ID number',
    id_card_placeholder: 'Please enter your ID number',
    id_card_error: 'This ID number is not valid, please check it',
    id_number_info: 'ID card information',
    image_front: 'Upload the portrait side',
    image_back: 'Upload the emblem side',
    submit: 'Submit',
    in_submit: 'Sending your application, please wait',
    star_tip: 'The required details protect your rights. Please fill them in truthfully.',
    submit_repeat_tip: 'You have already applied',
    submit_audit_success: 'Submitted for review',
    refuse_reason: 'Reason for refusal:',
    floze_reason: 'Reason for freezing:',
    in_audit: 'In review...',
    retry: 'Apply again',
    description: 'About you',
    description_error: 'Please enter a profile',
  },
}

export default en

declare module '@/texts' {
  interface Texts {
    live_submit_host: typeof en
  }
}
