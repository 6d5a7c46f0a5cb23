export interface Refusal {
  ok: false
  reason: 'cancelled' | 'refused' | 'missing' | 'failed'
  /** What the browser or the provider says about it; not for people. */
  detail?: string
}

/** What every service answers: failures are ordinary values, nothing is thrown. */
export type Answer<T extends object = object> = ({ ok: true } & T) | Refusal

export function no(reason: Refusal['reason'], detail?: string): Refusal {
  return detail ? { ok: false, reason, detail } : { ok: false, reason }
}

const reasons: Record<string, Refusal['reason']> = {
  AbortError: 'cancelled',
  NotAllowedError: 'refused',
  SecurityError: 'refused',
  NotFoundError: 'missing',
  NotSupportedError: 'missing',
}

export async function attempt<T extends object>(work: () => Promise<Answer<T>>): Promise<Answer<T>> {
  try {
    return await work()
  } catch (error) {
    const { name, message } = error instanceof Error ? error : new Error(String(error))
    return no(reasons[name] ?? 'failed', message)
  }
}
