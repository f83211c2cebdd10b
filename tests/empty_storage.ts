// Files that run one after another in a browser share its storage.
localStorage.clear()
for (const { name } of await indexedDB.databases())
  await new Promise((resolve, reject) => {
    const emptying = indexedDB.deleteDatabase(name!)
    emptying.onsuccess = resolve
    emptying.onerror = () => reject(emptying.error)
  })
