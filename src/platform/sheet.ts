interface Sheet {
  title: string
  /** value → label */
  choices: Record<string, string>
  /** With a text field, the first choice answers its text. */
  field?: string
  signal?: AbortSignal
}

/** Stands where a phone would show a screen of its own. '' when left without a choice. */
export function sheet({ title, choices, field, signal }: Sheet): Promise<string> {
  const box = document.createElement('dialog')
  box.style.cssText =
    'width:min(300px,80vw);margin:auto auto 24px;padding:16px;border:0;border-radius:12px;font:16px sans-serif'
  const head = document.createElement('p')
  head.textContent = title
  head.style.cssText = 'margin:0 0 12px;text-align:center'
  box.append(head)

  const input = document.createElement('input')
  if (field !== undefined) {
    input.placeholder = field
    input.style.cssText = 'box-sizing:border-box;width:100%;padding:8px;font:inherit'
    box.append(input)
  }
  Object.entries(choices).forEach(([value, label], index) => {
    const button = document.createElement('button')
    button.textContent = label
    button.style.cssText = 'width:100%;padding:10px;margin-top:8px;border:0;border-radius:8px'
    button.onclick = () => box.close(field !== undefined && index === 0 ? input.value : value)
    box.append(button)
  })

  document.body.append(box)
  box.showModal()
  signal?.addEventListener('abort', () => box.close())
  return new Promise((resolve) => {
    box.onclose = () => {
      box.remove()
      resolve(box.returnValue)
    }
  })
}
