const FLIGHT_MS = 500

function centre(element: Element): [x: number, y: number] {
  const box = element.getBoundingClientRect()
  return [box.x + box.width / 2, box.y + box.height / 2]
}

/** Throws the ball's child to the target: evenly sideways, while it first rises a little and then drops. */
export function fly(ball: Element, target: Element): void {
  if (matchMedia('(prefers-reduced-motion: reduce)').matches) return
  const [[fromX, fromY], [toX, toY]] = [centre(ball), centre(target)]
  ball.animate({ transform: ['none', `translateX(${toX - fromX}px)`], opacity: [1, 1] }, FLIGHT_MS)
  ball.firstElementChild?.animate(
    { transform: ['none', `translateY(${toY - fromY}px)`] },
    { duration: FLIGHT_MS, easing: 'cubic-bezier(0.72, -0.6, 1, 1)' },
  )
}
