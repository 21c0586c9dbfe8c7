/** Finds how the text of a Word document looks: by itself, by its styles and by its paragraph. */
import type { Element, ParentNode } from 'domhandler'
import { isTag } from 'domhandler'
import { all, byAttribute, child, propertiesOf, valueOf } from './wordXml'

export type Look = 'heading' | 'bold' | 'underlined' | 'highlighted' | 'red' | 'green' | 'blue'

const isOn = (value = 'on') => !/^(?:0|false|off|none)$/.test(value)

/** The red, green and blue of a color such as "FF0000". Undefined for "auto". */
const partsOf = (color = '') => color.match(/^[\dA-F]{6}$/i) ? color.match(/../g)!.map(part => parseInt(part, 16)) : undefined

/** The main part of a color. Black, grey and white have none. */
function hueOf(color?: string): Look | undefined {
  const parts = partsOf(color) ?? [0]
  const most = Math.max(...parts)
  return most - Math.min(...parts) > 80 ? (['red', 'green', 'blue'] as const)[parts.indexOf(most)] : undefined
}

/** Whether the background can be told from white. Texts that were copied from web sites often have a very light grey. */
const isShaded = (shading?: Element) => !!shading && (/^pct/.test(shading.attribs['w:val'] ?? '') || Math.min(...partsOf(shading.attribs['w:fill']) ?? [255]) < 230)

function paragraphOf({ parent }: Element): Element | undefined {
  return parent && isTag(parent) ? parent.name === 'w:p' ? parent : paragraphOf(parent) : undefined
}

/** Returns a function that gives the looks of a run of text. */
export function lookFinder(styles: ParentNode) {
  const stylesById = byAttribute('w:styleId', all('w:style', styles))

  return (run: Element): Look[] => {
    const [own, paragraph] = [child('w:rPr', run), child('w:pPr', paragraphOf(run))]
    const properties = [own, ...propertiesOf(valueOf('w:rStyle', own), stylesById), paragraph, ...propertiesOf(valueOf('w:pStyle', paragraph), stylesById)]
    const find = (name: string) => properties.map(element => child(name, element)).find(Boolean)
    const value = (name: string) => find(name)?.attribs['w:val']

    const looks: (Look | false | undefined)[] = [
      /^heading \d$/i.test(valueOf('w:name', stylesById.get(valueOf('w:pStyle', paragraph) ?? '')) ?? '') && 'heading',
      !!find('w:b') && isOn(value('w:b')) && 'bold',
      isOn(value('w:u') ?? 'none') && 'underlined',
      (isOn(value('w:highlight') ?? 'none') || isShaded(find('w:shd'))) && 'highlighted',
      hueOf(value('w:color')),
    ]
    return looks.filter(look => !!look)
  }
}
