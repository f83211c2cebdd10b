/*
 * Counts releases for a fixed set of months and lists the models of a chosen month or sale status.
 */
import { on, paged } from '../core'
import { modelRow } from '../vehicles'
import type { World } from '../world'

/** The last month has brought none. */
const months = ['2024-11', '2024-10', '2024-01', '2023-11']
const of = ({ models }: World, month: string) => models.filter((m) => m.released === month)

on('GET motorLib/newCarCountByMonthly', ({ world }) =>
  months.map((dateTime) => ({ dateTime, count: of(world, dateTime).length })),
)

on('POST motorLib/motorReleaseDateV2', ({ world, body }) => {
  // A month in searchData takes precedence, and saleStatus is then ignored; both are compared
  // strictly, without conversion.
  const listed = body.searchData
    ? of(world, body.searchData)
    : world.models.filter(({ saleStatus }) => saleStatus === body.saleStatus)
  const found = listed.filter((m) => !body.searchClass || m.modelClass === body.searchClass)
  return { motorModelList: paged(found, body).map((model) => modelRow(world, model)) }
})
