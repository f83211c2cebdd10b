import { shallowRef } from 'vue'
import { sameText } from '@/common/texts/same_text'
import { storage } from '@/runtime'

const read = () => {
  const words: unknown = storage.get('searchHistory')
  return Array.isArray(words) ? (words.slice(0, 10) as string[]) : []
}

/** The last ten words that the rider searched, the newest first. */
export function useSearchHistory() {
  const words = shallowRef(read())
  function keep(list: string[]) {
    words.value = list
    storage.set('searchHistory', list)
  }
  return {
    words,
    // Read anew: another search page may have added some.
    add: (word: string) =>
      keep([word.trim(), ...read().filter((other) => !sameText(other, word))].slice(0, 10)),
    clear: () => keep([]),
  }
}
