/**
 * Takes whatever it cannot recognise as iOS for Android.
 */
export function platform(): 'android' | 'ios' {
  // An iPad may report itself as a Mac; touch points tell.
  const ipad = navigator.userAgent.includes('Macintosh') && navigator.maxTouchPoints > 1
  return ipad || /iPhone|iPad|iPod/.test(navigator.userAgent) ? 'ios' : 'android'
}
