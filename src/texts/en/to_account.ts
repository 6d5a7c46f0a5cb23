import type zh from '../zh/to_account'
import type { Translated } from '../translated'

const en: Translated<typeof zh> = {
  consignee_list: {
    list_title: 'Delivery addresses',
    choose_title: 'Choose an address',
    draw_confirm: 'Use this address? It cannot be changed afterwards',
    sex_1: 'Mr',
    sex_2: 'Ms',
    type_1: 'Home',
    type_2: 'Work',
    type_3: 'School',
    add_adderss: 'Add address',
    no_address: 'You have no address yet',
    outer_tip: 'Outside the delivery area',
    choose_disabled_content: 'This address is too far from the store. Please choose a store nearer to it',
    reset_store: 'Other stores',
  },
  consignee_detail: {
    edit_title: 'Edit address',
    add_title: 'New address',
    name: 'Contact',
    name_placeholder: 'Name',
    sex: 'Title',
    tel: 'Phone',
    tel_placeholder: 'Mobile number',
    location_address: 'Address',
    address_placeholder: 'Choose on the map',
    map_point: 'Point on the map',
    doorplate: 'Door',
    doorplate_placeholder: 'e.g. Room 203, Building 5',
    type: 'Tag',
    delete: 'Delete',
    save: 'Save',
    save_used: 'Save and use',
    save_tip_name: 'Please enter a name',
    save_tip_mobile: 'Please enter a mobile number',
    save_tip_mobile_error: 'Please enter a valid mobile number',
    save_tip_location_address: 'Please choose the address on the map',
    save_tip_doorplate: 'Please enter the building and door',
    delete_tip: 'Delete this address?',
  },
}

export default en

declare module '@/texts' {
  interface Texts {
    to_account: typeof en
  }
}
