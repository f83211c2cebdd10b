/*
 * Checks sizes in steps of 1024, cut to two decimals and not rounded: 2047 bytes are 1.999 KB and
 * read 1.99KB.
 */
import { expect, test } from 'vitest'
import { fileSize } from '@/common/texts/file_size'

test.each([
  [0, '0B'],
  [1023, '1023B'],
  [1024, '1KB'],
  [1536, '1.5KB'],
  [2047, '1.99KB'],
  [1_048_575, '1023.99KB'],
  [1_048_576, '1M'],
  [2_621_440, '2.5M'],
])('%i bytes', (bytes, text) => expect(fileSize(bytes)).toBe(text))
