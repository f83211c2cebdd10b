const names: Record<string, string> = {
  QUALITY_SECURITY: '正品保障',
  SEVEN_DAY_NO_REASON: '7天无理由',
  POST_FREE: '免运费',
}

/** The name of a guarantee; '' for those that lines don't show. */
export const getTagName = (code: string) =>
  code.includes('POST_TIME') ? `${code.split('_').pop()}小时内发货` : (names[code] ?? '')
