/*
 * English texts for the form on which someone applies to become an anchor: the field labels, the
 * prompts for fields left blank and the states an application goes through. The table takes its
 * shape from the type of the zh table, so a new key starts there. The block at the end only adds
 * the table's type to `Texts`.
 */
import type zh from '../zh/anchor_apply'
import type { Translated } from '../translated'

const en: Translated<typeof zh> = {
  index: {
    page_title: 'Anchor authentication',
    realname: 'Real name',
    identity_code: 'ID card',
    anchor_name: 'Anchor name',
    wechat_code: 'WeChat ID',
    authentication: 'Authentication',
    identity_image_front: 'Front photo of ID card',
    identity_image_back: 'Back photo of ID card',
    description: 'Description',
    description_error: 'Please fill the description',
    star_tip: 'Fields marked * are required. To protect your rights, please fill them in truthfully.',
    submit_audit: 'Submit for review',
    in_audit: 'In review...',
    retry: 'Apply again',
    refuse_reason: 'Reason for refusal:',
    floze_reason: 'Reason for freezing:',
    no_realname: 'Please enter your real name',
    no_dentity_code: 'Please enter your ID number',
    no_nchor_name: 'Please enter an anchor name',
    no_wechat_code: 'Please enter your WeChat ID',
    no_front: 'Please add the front of your ID card',
    no_back: 'Please add the back of your ID card',
    submit_repeat_tip: 'You have already applied',
    submit_audit_success: 'Submitted for review',
  },
}

export default en

/**
 * The imports above make this file a module, so this block extends `Texts` instead of declaring
 * '@/texts' anew.
 */
declare module '@/texts' {
  interface Texts {
    anchor_apply: typeof en
  }
}
