/** Several values in one: "黑、白" is shown with room in place of the mark. */
export const paramsText = (value = '') => value.replaceAll('、', '\u00a0\u00a0')
