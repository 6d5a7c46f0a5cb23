/** `AbortSignal.timeout` for browsers below iOS 16 and Chrome 103. Some of them report an `AbortError` all the same. */
export function timeoutSignal(ms: number): AbortSignal {
  const controller = new AbortController()
  setTimeout(() => controller.abort(new DOMException('No reply in time', 'TimeoutError')), ms)
  return controller.signal
}
