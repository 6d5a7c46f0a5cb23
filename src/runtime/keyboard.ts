let height = innerHeight

/** Some web views make the window lower when the keyboard comes, and leave the field in use below it. */
addEventListener('resize', () => {
  const isLower = innerHeight < height
  height = innerHeight
  // Whoever has scrolled on stays there when the keyboard goes.
  if (!isLower) return
  // Long fields take their new height first.
  requestAnimationFrame(() => {
    const field = document.activeElement
    if (field?.matches('input, textarea')) field.scrollIntoView({ block: 'nearest' })
  })
})
