import { ref } from 'vue'

/** Counts bookings and cancellations, so that a list beneath knows when it is out of date. */
export const reservationChanges = ref(0)
