// A tap beside a field ends the word that the keyboard holds open there, and browsers then scroll to that
// word: what the finger has pressed would slip away before the click.
let places: [box: Element, top: number][] = []

document.addEventListener(
  'mousedown',
  () => {
    places = []
    let box = document.activeElement?.parentElement
    for (; box; box = box.parentElement) places.push([box, box.scrollTop])
  },
  true,
)
document.addEventListener('focusout', () => {
  for (const [box, top] of places) box.scrollTop = top
})
document.addEventListener('mouseup', () => (places = []), true)
