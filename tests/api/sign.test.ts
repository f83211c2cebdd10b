/*
 * Pins signatures to known values and checks that a query and body still sign alike after the
 * server has parsed them. A changed parameter must give another signature.
 */
import { expect, test } from 'vitest'
import { queryText, sign } from '@/api/sign'
import { settings } from '@/settings'

// The signatures in the first table belong to this key; the second table compares signatures with
// each other.
settings.signKey = 'quorvel-development'

// Servers in use know these signatures.
test.each([
  [{}, undefined, 'bnbNcQ7EpYmE/OHeD5VE+g=='],
  [{ page: 1, keyword: '电鳐 450+&=%#', ids: [3, 8] }, undefined, 'xteG6aTEmJdbG9u+2k2tjA=='],
  [{ page: 1 }, { phone: '13800000001', tags: ['中', 2] }, '1VaIFn62BX71cbivCIzQGg=='],
])('signs %j with the body %j', (query, body, signature) => {
  expect(sign(query, body, '1700000000000').signature).toBe(signature)
})

test.each<[string, object, object?]>([
  ['text that queries need for themselves', { keyword: '电鳐 450+&=%#?/\n', city: '' }],
  ['lists, records and absent values', { ids: [3, 8], at: { lat: 1 }, from: undefined, to: null }],
  ['half a character', { keyword: '好\ud83d' }, { keyword: '好\ud83d' }],
  ['a body', {}, { b: ['中'], a: undefined, 2: null, 1: 0.1 }],
  ['the pair of an earlier call', { page: 1, ...sign({ page: 1 }) }],
])('signs what the server reads alike: %s', (_, query, body) => {
  const pair = sign(query, body)
  const read = Object.fromEntries(new URLSearchParams(queryText({ ...query, ...pair })))
  const readBody = body && JSON.parse(JSON.stringify(body))
  // `read` holds text where `query` had numbers, and already carries the pair, so a signature
  // found in the query must not count towards the new one.
  expect(sign(read, readBody, read.timestamp).signature).toBe(read.signature)
  expect(sign({ ...read, page: 2 }, readBody, read.timestamp).signature).not.toBe(read.signature)
})
