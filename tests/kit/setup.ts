import '@/runtime/base.css'
