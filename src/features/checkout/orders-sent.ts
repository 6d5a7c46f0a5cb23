import { ref } from 'vue'

/** Counts the orders sent, answered or not: each may have spent something that another page still shows. */
export const ordersSent = ref(0)
