import { now } from '@/platform/clock'
import { openDatabase, type Database } from '@/platform/database'
import { storage } from '@/runtime'
import type { Id } from '@/types/envelope'
import type { Visit } from '@/types/visit'
import { wait } from './timing/wait'

const tables = [
  `CREATE TABLE IF NOT EXISTS article_history (
    id INTEGER NOT NULL PRIMARY KEY AUTOINCREMENT,
    article_type TEXT NOT NULL,
    article_id INTEGER NOT NULL,
    create_time DATE NOT NULL DEFAULT CURRENT_TIMESTAMP)`,
  `CREATE TABLE IF NOT EXISTS moto_history (
    id INTEGER NOT NULL PRIMARY KEY AUTOINCREMENT,
    model_id INTEGER NOT NULL,
    model_name TEXT NOT NULL,
    model_image_url TEXT NOT NULL,
    create_time DATE NOT NULL DEFAULT CURRENT_TIMESTAMP)`,
  `CREATE TABLE IF NOT EXISTS goods_history (
    id INTEGER NOT NULL PRIMARY KEY AUTOINCREMENT,
    item_code INTEGER NOT NULL,
    goods_name TEXT NOT NULL,
    goods_image_url TEXT NOT NULL,
    create_time DATE NOT NULL DEFAULT CURRENT_TIMESTAMP)`,
]

async function open() {
  const database = await openDatabase('moto')
  for (const table of tables) await database.run(table)
  console.log('初始化数据库成功')
  return database
}

let opening: Promise<Database> | undefined
const database = () =>
  (opening ??= open().catch((error) => {
    opening = undefined
    throw error
  }))

async function write({ table, key, firstSeen, time }: Visit) {
  const { query, run } = await database()
  const where = Object.keys(key)
    .map((column) => `${column} = ?`)
    .join(' AND ')
  const keys = Object.values(key)
  const known = await query(`SELECT id FROM ${table} WHERE ${where} LIMIT 1`, keys)
  if (known.length)
    return run(`UPDATE ${table} SET create_time = ? WHERE ${where}`, [time, ...keys])
  const row: Record<string, Id> = { ...key, ...firstSeen, create_time: time }
  const columns = Object.keys(row)
  const marks = columns.map(() => '?')
  return run(
    `INSERT INTO ${table} (${columns.join(', ')}) VALUES (${marks.join(', ')})`,
    Object.values(row),
  )
}

/** Writes the waiting visits in order: two at once for one key would both insert a row. */
async function writeWaiting() {
  const nextVisit = () => storage.get('waitingVisits')?.[0]
  for (let visit = nextVisit(); visit; visit = nextVisit()) {
    await write(visit).catch((error) => console.log('浏览记录', error))
    storage.set('waitingVisits', storage.get('waitingVisits')!.slice(1))
  }
}

/** Settles when all visits so far are in the database. */
let written: Promise<unknown> = Promise.resolve()

/**
 * Written after a moment, so as not to hold up the page that is opening; the store keeps the visit
 * in case the app is closed before.
 */
async function record(table: Visit['table'], key: Visit['key'], firstSeen = {}) {
  const time = new Date(now()).toISOString().slice(0, 19).replace('T', ' ')
  const waiting = storage.get('waitingVisits') ?? []
  storage.set('waitingVisits', [...waiting, { table, key, firstSeen, time }])
  const pageStands = wait(500)
  written = written.then(() => pageStands).then(writeWaiting)
  await written
}

const query = async <Row>(statement: string, values: Id[] = []) => {
  const { query: ask } = await database()
  // By then the launch has begun to write the visits that waited from the last run.
  await written
  return ask<Row>(statement, values)
}

const newest = 'ORDER BY create_time DESC, id DESC'
/** All rows when the limit is 0. */
const atMost = (limit: number) => (limit ? `${newest} LIMIT ${Number(limit)}` : newest)

const setBrowseArticleRecord = (articleId: Id, articleType: string) =>
  record('article_history', { article_type: articleType, article_id: articleId })

/** The visits to contents, models and goods on this phone. */
export const $db = {
  initDb: async () => {
    const opened = database()
    // Waiting visits are kept when the database can't be opened.
    written = written.then(() => opened).then(writeWaiting, () => {})
    await opened
    await written
  },

  setBrowseArticleRecord,
  setBrowseHistoryRecord: setBrowseArticleRecord,
  /** Empty when the item was never visited. */
  getBrowseArticleRecord: (articleId: Id, articleType: string) =>
    query<{ id: number; article_type: string; article_id: Id; create_time: string }>(
      'SELECT * FROM article_history WHERE article_id = ? AND article_type = ? LIMIT 1',
      [articleId, articleType],
    ),
  getBrowseHistoryRecordList: (offset: number, count: number) =>
    query<{ articleId: number; articleType: string; create_time: string }>(
      `SELECT article_id AS articleId, article_type AS articleType, create_time
      FROM article_history
      WHERE article_type IN
        ('ARTICLE', 'ARTICLE_VIDEO', 'CIRCLE', 'CIRCLE_VIDEO', 'CIRCLE_BIG_ARTICLE')
      ${newest} LIMIT ? OFFSET ?`,
      [count, offset],
    ),
  getBrowseCircleRecordList: (limit = 0) =>
    query<{ articleId: number }>(
      `SELECT article_id AS articleId FROM article_history
      WHERE article_type = 'MOTO_CIRCLE' ${atMost(limit)}`,
    ),

  setBrowseModelRecord(modelId: Id, name = '', imageUrl = '') {
    const firstSeen = { model_name: name, model_image_url: imageUrl }
    return record('moto_history', { model_id: modelId }, firstSeen)
  },
  getBrowseModelRecordList: (limit = 0) =>
    query<{ modelId: number; modelName: string; modelImage: string; create_time: string }>(
      `SELECT model_id AS modelId, model_name AS modelName, model_image_url AS modelImage,
        create_time FROM moto_history ${atMost(limit)}`,
    ),

  setBrowseGoodRecord(itemCode: string, name = '', imageUrl = '') {
    const firstSeen = { goods_name: name, goods_image_url: imageUrl }
    return record('goods_history', { item_code: itemCode }, firstSeen)
  },
  getBrowseGoodRecordList: (limit = 0) =>
    query<{ itemCode: Id; goodsName: string; goddsImage: string; create_time: string }>(
      `SELECT item_code AS itemCode, goods_name AS goodsName, goods_image_url AS goddsImage,
        create_time FROM goods_history ${atMost(limit)}`,
    ),
}
