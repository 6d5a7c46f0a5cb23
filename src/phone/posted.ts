/**
 * Events that a phone would raise by itself. In a browser another page of the same origin posts them as
 * `{ orbelle: kind, data }`.
 */
export function onPosted<T>(kind: string, listener: (data: T) => void): () => void {
  const hear = (event: MessageEvent): void => {
    if (event.origin === location.origin && event.data?.orbelle === kind) listener(event.data.data as T)
  }
  addEventListener('message', hear)
  return () => removeEventListener('message', hear)
}
