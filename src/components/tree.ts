export type NodeId = number | string

/** A node of a catalogue or a knowledge tree. A node without children is a leaf. */
export interface TreeNode {
  id: NodeId
  children?: this[] | null
}

/** A row of the tree on the screen. `place` has the numbers from the top down: the third child of the first node is [1, 3]. */
export interface TreeRow<Node> {
  node: Node
  place: number[]
  isParent: boolean
  isOpen: boolean
}

const childrenOf = <Node extends TreeNode>(node: Node): Node[] => node.children ?? []

export const leavesOf = <Node extends TreeNode>(nodes: Node[]): Node[] =>
  nodes.flatMap(node => childrenOf(node).length ? leavesOf(childrenOf(node)) : node)

/** The ids from the top node down to the node itself; empty when the node is not in the tree. */
export function pathTo<Node extends TreeNode>(nodes: Node[], id: NodeId): NodeId[] {
  for (const node of nodes) {
    if (node.id === id) return [id]

    const below = pathTo(childrenOf(node), id)
    if (below.length) return [node.id, ...below]
  }
  return []
}

/** The rows that are visible while the nodes in `open` are open. */
export const rowsOf = <Node extends TreeNode>(nodes: Node[], open: ReadonlySet<NodeId>, above: number[] = []): TreeRow<Node>[] =>
  nodes.flatMap((node, at) => {
    const children = childrenOf(node)
    const row = { node, place: [...above, at + 1], isParent: children.length > 0, isOpen: open.has(node.id) }
    return row.isParent && row.isOpen ? [row, ...rowsOf(children, open, row.place)] : [row]
  })
