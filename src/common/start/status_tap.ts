/** On iPhones a tap on the status bar leads back to the top of what the rider reads. */
export function followStatusTaps() {
  addEventListener('statusTap', () => {
    let element = document.elementFromPoint(innerWidth / 2, innerHeight / 2)
    for (; element; element = element.parentElement) {
      // A pager scrolls too, but its first panel isn't the top of anything.
      const isPager = getComputedStyle(element).scrollSnapType.startsWith('y')
      if (element.scrollTop > 0 && !isPager) element.scrollTo({ top: 0, behavior: 'smooth' })
    }
  })
}
