import { idle } from './idle'
import { isPhone } from './shell'

type Value = string | number | null

export interface Database {
  query<Row>(statement: string, values?: Value[]): Promise<Row[]>
  run(statement: string, values?: Value[]): Promise<void>
}

async function startBrowserEngine() {
  // The engine is large: the first screen goes before it.
  await idle()
  const [{ defineCustomElements }, { default: wasm }] = await Promise.all([
    import('jeep-sqlite/loader'),
    import('sql.js/dist/sql-wasm.wasm?url'),
  ])
  void defineCustomElements(window)
  const engine = document.createElement('jeep-sqlite')
  // The engine adds a file name of its own; behind '#' it is ignored.
  engine.setAttribute('wasmpath', `${wasm}#`)
  document.body.append(engine)
  await customElements.whenDefined('jeep-sqlite')
}

/** An SQLite database in the app's own folder, open from now on. */
export async function openDatabase(name: string): Promise<Database> {
  // A build for phones knows the variable's value, and leaves the engine out.
  if (!import.meta.env.VITE_API_HOST && !isPhone) await startBrowserEngine()
  const { CapacitorSQLite, SQLiteConnection } = await import('@capacitor-community/sqlite')
  const sqlite = new SQLiteConnection(CapacitorSQLite)
  if (isPhone) await sqlite.checkConnectionsConsistency().catch(() => {})
  else await sqlite.initWebStore()
  const connection = await sqlite.createConnection(name, false, 'no-encryption', 1, false)
  await connection.open()
  return {
    query: async (statement, values) => (await connection.query(statement, values)).values ?? [],
    async run(statement, values) {
      await connection.run(statement, values, false)
      // The browser's engine works in memory.
      if (!isPhone) await sqlite.saveToStore(name)
    },
  }
}
