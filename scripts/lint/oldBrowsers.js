/** A lint rule: reports calls of functions that one of the browsers in package.json lacks, unless they are called with "?.". */
import data from '@mdn/browser-compat-data' with { type: 'json' }
import app from '../../package.json' with { type: 'json' }

const NAMES = { ios_saf: 'safari_ios' }

/**
 * "ios_saf 15.4" becomes the name "safari_ios" and the number 15.4, because the compatibility data
 * uses other names than browserslist.
 */
const browsers = app.browserslist.map((browser) => {
  const [name, version] = browser.split(' ')
  return { name: NAMES[name] ?? name, version: Number(version) }
})

/**
 * One browser without a usable entry is enough. An entry counts only without prefix or flag, and
 * if its version is not newer: "≤79" is read as 79 and passes for 80, while false does not. Data
 * without __compat is not reported.
 */
const isMissing = ({ __compat: compat }) => !!compat && browsers.some(({ name, version }) =>
  ![compat.support[name]].flat().some(({ version_added: added, prefix, flags }) =>
    added && !prefix && !flags && Number.parseFloat(added.replace('≤', '')) <= version))

/** Interfaces with a single object, and the name of that object. */
const SINGLE = { Window: 'window', Navigator: 'navigator', Document: 'document', Performance: 'performance', Crypto: 'crypto' }

/** Names of missing functions and classes, for example "URL.canParse", "navigator.wakeLock" and "OffscreenCanvas". */
const missing = new Set()
for (const [owner, members] of Object.entries({ ...data.api, ...data.javascript.builtins })) {
  if (isMissing(members)) missing.add(owner)
  for (const [member, feature] of Object.entries(members)) {
    if (!isMissing(feature)) continue
    // For example, canParse_static of URL becomes "URL.canParse". Other members of an interface
    // count only if it has a single object, because elsewhere the variable's name does not tell
    // its type.
    if (owner in data.javascript.builtins || member.endsWith('_static')) missing.add(`${owner}.${member.replace('_static', '')}`)
    else if (owner in SINGLE) missing.add(`${SINGLE[owner]}.${member}`)
    // Members of window are also called without it, so the bare name is needed too.
    if (owner === 'Window') missing.add(member)
  }
}

const hasNoLookBehind = isMissing(data.javascript.regular_expressions.lookbehind_assertion)

export const oldBrowsers = {
  create(context) {
    const { sourceCode } = context

    function isOwn(name, scope) {
      // A name that the file declares or imports hides the browser's own; globals known only from
      // the configuration have no defs.
      return !!scope && (!!scope.set.get(name)?.defs.length || isOwn(name, scope.upper))
    }

    function check(node, name) {
      if (missing.has(name) && !isOwn(name.split('.')[0], sourceCode.getScope(node))) {
        context.report({ node, message: `Some supported browsers have no ${name}.` })
      }
    }

    const visitor = {
      'CallExpression[optional=false] > Identifier.callee': node => check(node, node.name),
      'NewExpression > Identifier.callee': node => check(node, node.name),
      'MemberExpression[computed=false] > Identifier.object'(node) {
        const { parent } = node
        // In navigator.share?.() the optional node is the call around the member, hence the
        // parent's parent.
        if (!parent.parent.optional) check(parent, `${node.name}.${parent.property.name}`)
      },
      'Literal[regex]'(node) {
        if (hasNoLookBehind && /\(\?<[=!]/.test(node.regex.pattern)) {
          context.report({ node, message: 'Some supported browsers cannot load a file with a look-behind.' })
        }
      },
    }
    // Vue's parser offers this function to visit templates as well as scripts; with other parsers
    // the plain visitor is enough.
    return sourceCode.parserServices.defineTemplateBodyVisitor?.(visitor, visitor) ?? visitor
  },
}
