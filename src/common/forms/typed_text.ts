import { product } from '../texts/money'

/** Copied texts bring full-width characters, blanks and invisible marks along. */
const plain = (text: string) => text.normalize('NFKC').replace(/[\s\p{Cf}]/gu, '')

/** "¥1,234.50" and "3.2万" as plain numbers; undefined for what isn't surely one number. */
export function readNumber(text: string, decimals = 0): string | undefined {
  const found =
    /^(?:¥|RMB|CNY)?(\d{1,3}(?:,\d{3})+|\d*)(?:[.,。](\d*))?([万w])?(?:元|块|km|公里|次)?$/i.exec(
      plain(text),
    )
  if (!found) return
  const [, grouped = '', part, tenThousands] = found
  const whole = grouped.replaceAll(',', '')
  if (tenThousands) {
    const amount = `${whole || 0}.${part || 0}`
    return whole || part ? readNumber(String(product(amount, 10_000)), decimals) : undefined
  }
  if (part === undefined) return whole
  // A point without its decimals is one that is still being typed.
  if (!decimals) return /^0+$/.test(part) ? whole : undefined
  return part.length > decimals ? undefined : `${whole || 0}.${part}`
}

/** Without what it is called, the country's code and what stands between the digits. */
export function readPhone(text: string) {
  const number = plain(text)
    .replace(/^(?:(?:联系)?(?:电话|手机)(?:号码?)?|tel):?(?=[+\d])/i, '')
    .replace(/[\p{Pd}()]/gu, '')
  return /^(\+86)?\d*$/.test(number) ? number.replace(/^(\+|00)86|^86(?=1)/, '') : undefined
}

export interface TextKind {
  /** undefined: it can't be read. */
  read: (text: string) => string | undefined
  /** Said then. What has none may be cut at its limit. */
  fault?: string
  maxlength?: number
  attributes?: Record<string, string>
}

export const textKinds = {
  text: { read: (text) => text },
  /** A text that may wrap, but has no lines of its own. */
  unbroken: { read: (text) => text.replace(/\n+/g, ' ') },
  /** Letters and digits, such as the number of a parcel. */
  code: { read: plain },
  capitals: {
    read: (text) => plain(text).toUpperCase(),
    attributes: { autocapitalize: 'characters' },
  },
  whole: {
    read: (text) => readNumber(text),
    fault: '请输入整数',
    attributes: { inputmode: 'numeric' },
  },
  amount: {
    read: (text) => readNumber(text, 2),
    fault: '请输入数字，最多两位小数',
    attributes: { inputmode: 'decimal' },
  },
  phone: {
    read: readPhone,
    fault: '请输入正确的手机号码',
    maxlength: 11,
    attributes: { type: 'tel', inputmode: 'numeric', autocomplete: 'tel' },
  },
} satisfies Record<string, TextKind>
