import { compareNames } from '@/core/format/compareNames';
import { sumOf } from '@/core/format/sumOf';

import type { Person } from '../../kit/PersonSchema';
import type { Member, Structure } from '../data/parseStructure';

export interface TreeNode {
  readonly member: Member;
  /** The English name where there is one, so that the order is the same in both languages. */
  readonly nameKey: string;
  children: TreeNode[];
  /** At every depth. */
  below: number;
}

export interface StructureTree {
  readonly root: Person;
  readonly top: readonly TreeNode[];
  readonly noManager: readonly TreeNode[];
  /** People whose manager is not in the list, or who are their own manager. */
  readonly outside: readonly TreeNode[];
  readonly byId: ReadonlyMap<string, TreeNode>;
}

export const byName = (a: TreeNode, b: TreeNode): number => compareNames('en')(a.nameKey, b.nameKey);
const leadersFirst = (a: TreeNode, b: TreeNode): number =>
  Number(b.children.length > 0) - Number(a.children.length > 0) || byName(a, b);

/** Each node has one parent, so a loop of managers hangs under no group and is never walked. */
function arranged(nodes: readonly TreeNode[]): TreeNode[] {
  for (const node of nodes) {
    node.children = arranged(node.children);
    node.below = sumOf(node.children, (child) => 1 + child.below);
  }
  return nodes.toSorted(leadersFirst);
}

export function buildTree({ country_manager: root, people }: Structure): StructureTree {
  const byId = new Map<string, TreeNode>();
  for (const member of people) {
    const { id, name } = member.person;
    byId.set(id, { member, nameKey: (name.en || name.ar).toLowerCase(), children: [], below: 0 });
  }
  const [top, noManager, outside]: [TreeNode[], TreeNode[], TreeNode[]] = [[], [], []];
  for (const [id, node] of byId) {
    const manager = node.member.manager_id;
    if (!manager) noManager.push(node);
    else if (manager === root.id) top.push(node);
    else ((manager === id ? null : byId.get(manager)?.children) ?? outside).push(node);
  }
  return { root, byId, top: arranged(top), noManager: arranged(noManager), outside: arranged(outside) };
}

/** The ids of a person and of all below them. A loop of managers does not hang it. */
export function belowIds({ byId }: StructureTree, id: string): Set<string> {
  const found = new Set([id]);
  for (const each of found) for (const { member } of byId.get(each)?.children ?? []) found.add(member.person.id);
  found.delete(id);
  return found;
}
