/** On iPhones a tap on the status bar leads back to the top of what the rider reads. */
export function followStatusTaps() {
  addEventListener('statusTap', () => {
    let element = document.elementFromPoint(innerWidth / 2, innerHeight / 2)
    for (; element; element = element.parentElement)
      if (element.scrollTop > 0) element.scrollTo({ top: 0, behavior: 'smooth' })
  })
}
