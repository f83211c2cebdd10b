import { getCurrentInstance } from 'vue'

/** Lets scoped styles of the caller reach a root that stands elsewhere in the document. */
export function callerScope(): Record<string, string> {
  const { scopeId } = getCurrentInstance()!.vnode
  return scopeId ? { [scopeId]: '' } : {}
}
