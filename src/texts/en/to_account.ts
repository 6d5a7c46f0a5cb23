/*
 * Supplies the English texts for the list of delivery addresses and for the form that adds or
 * edits one. The list also explains why an address cannot be chosen: it has no place on the map,
 * or it lies too far from the store.
 */
import type zh from '../zh/to_account'
import type { Translated } from '../translated'

/**
 * The two phone messages differ: `save_tip_mobile` asks for a number, `save_tip_mobile_error` for
 * a correct one. Numbered keys such as `sex_1` and `type_1` must keep the meaning that the same
 * number has in the Chinese file, which the type cannot check.
 */
const en: Translated<typeof zh> = {
  consignee_list: {
    list_title: 'Delivery address list',
    choose_title: 'Choose address',
    draw_confirm: 'Use this address? It cannot be changed afterwards.',
    sex_1: 'Sir',
    sex_2: 'Madam',
    type_1: 'Home',
    type_2: 'Company',
    type_3: 'School',
    add_adderss: 'Add address',
    no_address: 'You have no address yet',
    unplaced_tip: 'Pick the place of these addresses on the map first',
    outer_tip: 'These addresses are outside the delivery area',
    choose_disabled_content:
      'The address you choose is too far away from the store, please choose other stores again!',
    reset_store: 'Choose another store',
  },
  consignee_detail: {
    edit_title: 'Edit address',
    add_title: 'New address',
    name: 'Contact',
    name_placeholder: 'Name',
    sex: 'Title',
    tel: 'Tel',
    tel_placeholder: 'Phone',
    location_address: 'Address',
    address_placeholder: 'Choose Address',
    doorplate: 'Doorplate',
    doorplate_placeholder: 'Example: Room 203, Building 5',
    type: 'Tag',
    delete: 'Delete',
    save: 'Save',
    save_used: 'Save and use',
    save_tip_name: 'Please enter contact',
    save_tip_mobile: 'Please enter mobile',
    save_tip_mobile_error: 'Please enter the correct phone number',
    save_tip_location_address: 'Please select the consignee address',
    save_tip_doorplate: 'Please enter doorplate',
    delete_tip: 'Are you sure to delete the delivery address?',
  },
}

export default en

declare module '@/texts' {
  interface Texts {
    to_account: typeof en
  }
}
