import { phone } from '@/phone'
import type { ApiReply } from '@/records/reply'
import type { Routes } from '@/records/routes'
import { apiurl } from '@/shell/http'

/** Sends a picture to the mall: gives its new address, or why the mall did not take it. */
export async function sendPicture(picture: File): Promise<{ address?: string; message?: string }> {
  const response = await phone.files.upload(apiurl('app.util/upload/image'), picture)
  if (!response.ok) return {}
  try {
    const reply = JSON.parse(response.text) as ApiReply<Partial<Routes['app.util/upload/image']>>
    return Number(reply.errcode) === 0 ? { address: reply.data.file_url } : { message: reply.message }
  } catch {
    return {}
  }
}
