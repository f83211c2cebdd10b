// Rules of this app's own, for oxlint.

const isCall = (name) => /^\$(api|openApi)$|^motor[A-Z]/.test(name)

/** The name with which `motorLib.getList(…).catch(…)` begins. */
function source(node) {
  let called = false
  for (let at = node; at; at = at.callee ?? at.object) {
    called ||= at.type === 'CallExpression'
    if (at.type === 'Identifier') return called ? at.name : ''
  }
  return ''
}

/** These know what to do with an answer that is late, lost or refused. */
const keepers = [
  'useAnswer',
  'useChoice',
  'useContentRecord',
  'sendOnce',
  'findInPages',
  'changeMark',
  'chainedPages',
]

function isKept(node) {
  for (let at = node; at; at = at.parent) {
    const name = at.type === 'FunctionDeclaration' ? at.id : at.type === 'Property' && at.key
    if (name?.name === 'fetch') return true
    if (at.type === 'CallExpression' && keepers.includes(at.callee.name)) return true
  }
  return false
}

/** `await motorLib.getList(…).catch(…)`: who thinks of a lost answer thinks of the others, too. */
const isCaught = ({ argument }) => argument.callee?.property?.name === 'catch'

const guardedCalls = {
  create: (context) => ({
    AwaitExpression(node) {
      if (!isCall(source(node.argument)) || isKept(node) || isCaught(node)) return
      const message =
        'Its answer may be late, lost or refused: load with useAnswer or useChoice, act with `ask` of useAction. Where neither fits, give it a `.catch` and see to all three.'
      context.report({ node, message })
    },
  }),
}

/** `answer.data.value?.total ?? 0` says 0 while nobody knows. */
const knownFigures = {
  create: (context) => ({
    LogicalExpression({ left, operator, right }) {
      if (operator === '&&' || right.value !== 0) return
      const text = context.sourceCode.getText(left)
      if (!/\bdata\.value\?\.\w+$/.test(text)) return
      context.report({ node: right, message: "What isn't known yet is no 0: show '-' for it." })
    },
  }),
}

/** `return void leave()` reads as if something were answered. */
const plainReturns = {
  create: (context) => ({
    ReturnStatement(node) {
      if (node.argument?.operator === 'void')
        context.report({ node, message: 'Write the call first, and the return after it.' })
    },
  }),
}

/** Orders must not close an hour early because a phone's clock is wrong. */
const sharedClock = {
  create: (context) => {
    const report = (node) =>
      context.report({
        node,
        message: "Take `now()` of @/platform/clock: it knows the server's time.",
      })
    return {
      CallExpression(node) {
        const { object, property } = node.callee
        if (object?.name === 'Date' && property?.name === 'now') report(node)
      },
      NewExpression(node) {
        if (node.callee.name === 'Date' && !node.arguments.length) report(node)
      },
    }
  },
}

export default {
  meta: { name: 'app' },
  rules: {
    'guarded-calls': guardedCalls,
    'known-figures': knownFigures,
    'plain-returns': plainReturns,
    'shared-clock': sharedClock,
  },
}
