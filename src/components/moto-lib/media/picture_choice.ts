/*
 * Keeps a version and a colour of a model that fit each other. Versions are grouped from `detail`,
 * and the group and version to begin with are derived from `start` once the details contain it.
 * Each choice is checked against the other one, and a choice that doesn't fit is ignored. `result`
 * reads both as plain ids and names.
 */
import { computed, shallowRef, type Ref } from 'vue'
import { groupTypes } from '@/common/vehicles/group_types'
import { useWish } from '@/common/asking/wish'
import type { ModelColours, PaintedVersion, PictureChoice } from '@/types/model_media'

/**
 * Id 0 stands for no restriction; `hasColour` and `hasVersion` rely on its being falsy to let it
 * pass.
 */
const anyColour = { colorId: 0, colorName: '不限颜色' }
const anyVersion = { motorId: 0, motorName: '全部车款' }

/** One version and one colour, which go together. */
export function usePictureChoice(
  detail: Readonly<Ref<ModelColours | undefined>>,
  /** The version to begin with. */
  start: { motorId: number; motorName: string },
) {
  const colour = shallowRef(anyColour)
  const groups = computed(() => groupTypes(detail.value?.motorList ?? []))
  const opening = computed(() => {
    // A name such as "2023款 标准版" gives "2023". Without "款" the index -1 is raised to 0 and the
    // year is empty, where `slice(0, -1)` would keep nearly the whole name.
    const year = start.motorName.slice(0, Math.max(0, start.motorName.lastIndexOf('款')))
    const index = groups.value.findIndex(({ id }) => id && String(id) === year)
    const found = groups.value[index]?.data.find(({ motorId }) => motorId === start.motorId)
    return found && { index, found }
  })
  // Group and version start from the same `opening`, so the group shown is the one that holds the
  // version.
  const groupIndex = useWish(() => opening.value?.index ?? 0)
  const version = useWish<typeof anyVersion & Partial<PaintedVersion>>(
    () => opening.value?.found ?? anyVersion,
  )

  /** Whether the chosen version comes in a colour. */
  const hasColour = (colorId: number) =>
    !colorId || !version.value.motorId || Boolean(version.value.colorIdList?.includes(colorId))
  /** Whether a version comes in the chosen colour. */
  const hasVersion = ({ colorIdList }: PaintedVersion) =>
    !colour.value.colorId || Boolean(colorIdList?.includes(colour.value.colorId))

  return {
    colour,
    version,
    groups,
    groupIndex,
    hasColour,
    hasVersion,
    // With a version whose `colorIdList` is [3, 5], choosing colour 7 keeps the former colour.
    // Calling it without a colour goes back to any colour, which fits every version.
    chooseColour(chosen = anyColour) {
      if (hasColour(chosen.colorId)) colour.value = chosen
    },
    chooseVersion(chosen?: PaintedVersion) {
      if (!chosen || hasVersion(chosen)) version.value = chosen ?? anyVersion
    },
    result(): PictureChoice {
      const { motorId, motorName } = version.value
      const { colorId, colorName } = colour.value
      return { motorId, motorName, colorId, colorName }
    },
  }
}
