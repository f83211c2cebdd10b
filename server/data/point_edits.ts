/** "71 pointImageStatus": that section of the point waits for its review. */
export const pointEdits = new Set(['132101 pointImageStatus'])
