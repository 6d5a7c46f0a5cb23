/*
 * Turns a start and an end in milliseconds into text and seconds, under two sets of field names;
 * zero gives the all-zero date text.
 */
import { seconds, timeText } from '../../core/wire'

const text = (ms: number) => (ms ? timeText(ms) : '0000-00-00 00:00:00')

export const heldDates = (begins: number, ends: number) => ({
  begin_date: text(begins),
  begin_date_timestamp: seconds(begins),
  end_date: text(ends),
  end_date_timestamp: seconds(ends),
})

export const offerDates = (begins: number, ends: number) => ({
  begin_date: text(begins),
  begin_time_timestamp: seconds(begins),
  end_date: text(ends),
  end_time_timestamp: seconds(ends),
})
