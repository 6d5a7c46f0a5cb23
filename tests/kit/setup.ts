import '@/runtime/base.css'
import { setTextLocale } from '@/texts'

// The files run in the same few pages, one after the other: each starts in Chinese.
await setTextLocale('zh')
