/** Answers a function: how far the bar has switched at a scroll distance; 1 is all the way. */
export function useNavSwitch(
  props: { navSwitchHeight?: number | string },
  navHeight: () => number,
) {
  return (distance: number) => {
    const full = Number(props.navSwitchHeight) || navHeight()
    if (full) return distance / full
    return distance > 0 ? 1 : 0
  }
}
