/*
 * Describes the sections whose editor is a choice from a table of codes, and runs that editor. A
 * kind names its table, its loader and its fields in the request, and `useChoiceEditor` works from
 * these alone. Stored codes and the rider's taps meet in one set, which serves both as the form
 * given to `useSection` and as the source of the list that is sent.
 */
import { computed, reactive } from 'vue'
import { $openApi } from '@/api/open_api'
import { motoConst } from '@/common/moto_const'
import { showToast } from '@/runtime'
import type { Answer, Id } from '@/types/envelope'
import { useSection } from './section'

const { motorPoint } = $openApi

interface ChoiceKind {
  member: string
  status: string
  /** The codes in answer and request. */
  list: string
  load: (key: { pointId: Id }) => Promise<Answer<Record<string, number[]>>>
  table: Record<number, { name: string; icon: string }>
  question: string
  /** Shown when nothing is chosen. */
  missing: string
  /** Headings, each before its first code. */
  groups?: Record<number, string>
}

/** Sections that are a choice from a table. */
export const choiceKinds = {
  project: {
    member: 'motorPointProjectReq',
    status: 'pointProjectStatus',
    list: 'motorPointProjectList',
    load: motorPoint.getEditPointProject,
    table: motoConst.MOTO_POINT_PROJECT,
    question: '这个打卡点有哪些体验项目？',
    missing: '请完善体验项目',
    groups: { 1001: '风景', 2001: '休闲娱乐', 3001: '运动项目' },
  },
  facility: {
    member: 'motorPointFacilityReq',
    status: 'pointFacilityStatus',
    list: 'motorPointFacilityList',
    load: motorPoint.getEditPointFacility,
    table: motoConst.MOTO_POINT_FACILITY,
    question: '这个打卡点有哪些基础设施？',
    missing: '请完善基础设施',
  },
  service: {
    member: 'motorPointShopServiceReq',
    status: 'pointShopServiceStatus',
    list: 'motorPointServiceList',
    load: motorPoint.getEditPointShopService,
    table: motoConst.MOTO_POINT_SERVICE,
    question: '商家有哪些服务？',
    missing: '请完善服务项目',
  },
} satisfies Record<string, ChoiceKind>

export function useChoiceEditor(kind: ChoiceKind, pointId: Id, close: () => void) {
  const { table, groups = {}, list } = kind
  /** Also codes that the table doesn't have: the point keeps them. */
  const chosen = reactive(new Set<number>())

  // Makes the list independent of the order of taps: 3001 and then 1001 gives [1001, 3001].
  // Without the comparison the codes would be sorted as text, 1001 before 201.
  const sortedCodes = () => [...chosen].toSorted((a, b) => a - b)

  const submit = useSection({
    pointId,
    member: kind.member,
    status: kind.status,
    load: () => kind.load({ pointId }),
    // Adds to the set and doesn't replace it, so codes tapped before the answer came stay chosen.
    take: (stored) => stored[list]?.forEach((code) => chosen.add(Number(code))),
    form: sortedCodes,
    build() {
      const codes = sortedCodes()
      // Codes that the table lacks don't count as a choice, since the rider can't see them. If
      // they are all there is, the notice appears; beside a known code they are sent too.
      if (!codes.some((code) => table[code])) return showToast(kind.missing)
      return { [list]: codes }
    },
    replaces: 'unseen',
    close,
  })

  return {
    submit,
    choices: computed(() =>
      Object.entries(table).map(([key, { name, icon }]) => {
        // Object keys are text while the set holds numbers, so `has` would find nothing without
        // this conversion.
        const code = Number(key)
        return { code, name, icon, group: groups[code], isChosen: chosen.has(code) }
      }),
    ),
    toggle(code: number) {
      if (chosen.has(code)) chosen.delete(code)
      else chosen.add(code)
    },
  }
}
