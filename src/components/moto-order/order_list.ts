import type { HeldList } from '@/components/moto-list/list'
import { on } from '@/runtime'

/** Keeps a list of all orders complete; each card knows the state of its order itself. */
export function useOrderList<Row extends object>(
  all: () => Pick<HeldList<Row>, 'remove' | 'reload'> | undefined,
) {
  const reload = () => void all()?.reload()
  on('ORDER_PLACED', reload)
  on('ORDER_LIST_AFTER_SALE_CANCEL', reload)
  on('severalOrdersPaid', reload)
  // Quietly: after he has deleted the last order, no notice says that there is none.
  on('ORDER_LIST_DELETE', (number) => all()?.remove([number], { quietly: true }))
}
