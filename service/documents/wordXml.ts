/** Finds elements in the XML of a Word document. */
import type { Element, ParentNode } from 'domhandler'
import { DomHandler, isTag } from 'domhandler'
import { DomUtils, Parser } from 'htmlparser2'

/** Limit for nested tags. Real documents never reach it, and the time to read a document grows with the square of its depth. */
const DEEPEST = 256

class ShallowTree extends DomHandler {
  override onopentag(name: string, attributes: Record<string, string>) {
    if (this.tagStack.length > DEEPEST) throw new RangeError('The document is nested too deeply')
    super.onopentag(name, attributes)
  }
}

export function parse(xml?: Buffer) {
  const tree = new ShallowTree()
  new Parser(tree, { xmlMode: true }).end(xml?.toString() ?? '')
  return tree.root
}

export const all = (name: string, parent?: ParentNode) => parent ? DomUtils.getElementsByTagName(name, parent.children) : []
export const child = (name: string, parent?: Element) => parent?.children.filter(isTag).find(element => element.name === name)
export const valueOf = (name: string, parent?: Element) => child(name, parent)?.attribs['w:val']
export const byAttribute = (name: string, elements: Element[]) => new Map(elements.map(element => [element.attribs[name], element]))

/** The properties of a style and of the styles on which it is based. */
export function propertiesOf(id: string | undefined, styles: Map<string, Element>): (Element | undefined)[] {
  const style = styles.get(id ?? '')
  return style ? [child('w:rPr', style), child('w:pPr', style), ...propertiesOf(valueOf('w:basedOn', style), styles)] : []
}
