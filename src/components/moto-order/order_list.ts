import type { HeldList } from '@/components/moto-list/list'
import { on } from '@/runtime'

/** Keeps a list of all kinds of orders complete; how each of them stands its card knows itself. */
export function useOrderList<Row extends object>(
  all: () => Pick<HeldList<Row>, 'remove' | 'reload'> | undefined,
) {
  const reload = () => void all()?.reload()
  on('ORDER_PLACED', reload)
  on('ORDER_LIST_AFTER_SALE_CANCEL', reload)
  on('severalOrdersPaid', reload)
  // Who has just deleted the last order needn't be told that there is none.
  on('ORDER_LIST_DELETE', (number) => all()?.remove([number], { quietly: true }))
}
