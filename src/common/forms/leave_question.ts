import { onBack, showModal, usePage, type Page } from '@/runtime'
import { wait } from '../timing/wait'

/** Tells whether a form holds something else than when it was last marked. */
function followChanges(build: () => object) {
  const write = () => JSON.stringify(build())
  let start: string | undefined
  return {
    mark: () => void (start = write()),
    isChanged: () => start !== undefined && write() !== start,
  }
}

/** The warning before a form is left after a lost answer. */
export const doubtAbout = (page: Page) =>
  page.isInDoubt ? '刚才的内容可能已经提交成功，返回后请先查看。' : undefined

/** Answers for the rider once it is known what has become of the form: he stays, and sees that. */
async function staysWhenSent({ waits }: Page, isChanged: () => boolean) {
  // Between two steps of an action the page waits for nothing: a watcher would see that, a timer doesn't.
  while (waits.length > 0 && isChanged()) await wait(100)
  return false
}

/** Asks, and says so where the form may have been stored already. */
function mayLeave(page: Page, isChanged: () => boolean, otherwise: string) {
  if (page.waits.length > 0) {
    const content = '正在提交，返回后仍可能提交成功，是否确认返回？'
    return showModal({ title: '提示', content }, page, staysWhenSent(page, isChanged))
  }
  const doubt = doubtAbout(page)
  const content = doubt ? `${doubt}是否确认返回？` : otherwise
  return showModal({ title: '提示', content })
}

/**
 * Changes that are in no draft would be lost, so the rider is asked before he leaves them. `leave` closes
 * a form that isn't the whole page.
 */
export function useLeaveQuestion(
  build: () => object,
  content = '内容还没有发布，是否确认返回？',
  leave?: () => void,
) {
  const page = usePage()
  const { mark, isChanged } = followChanges(build)

  async function ask() {
    if (!(await mayLeave(page, isChanged, content))) return
    if (leave) leave()
    else page.close()
  }
  onBack(() => {
    if (!isChanged()) return false
    void ask()
    return true
  })
  return {
    /** Changes count from now on: call it as the form opens, and once it is sent. */
    begin() {
      page.isInDoubt = false
      mark()
    },
    /** Fills in a record from the server; the rider's changes before that still count. */
    fill(take: () => void) {
      const wasChanged = isChanged()
      take()
      if (!wasChanged) mark()
    },
  }
}

/** The same for a form in a sheet, whose close key, back key and a tap beside it all lead to `leave`. */
export function useSheetQuestion(build: () => object, content: string, close: () => void) {
  const page = usePage()
  const { mark, isChanged } = followChanges(build)
  return {
    /** Call it as the form opens, and once it is sent. */
    begin() {
      page.isInDoubt = false
      mark()
    },
    async leave() {
      if (!isChanged() || (await mayLeave(page, isChanged, content))) close()
    },
  }
}
