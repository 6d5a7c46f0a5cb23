import { currentLocale } from '@/texts'

/** The sample texts of the widgets page stay out of the app's text files. */
export const say = (zh: string, en: string) => (currentLocale() === 'en' ? en : zh)
