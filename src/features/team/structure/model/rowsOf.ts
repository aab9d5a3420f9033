/*
 * Flattens nested tree nodes into one list of display rows, each parent before its children.
 * Without a query, the closed ids decide which branches are left out. With one, the person filter
 * decides, and folding and depth no longer play a part.
 */
import { run } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';

import { namedLike, type PersonLines, personVM } from '../../kit/personVM';
import type { TreeNode } from './buildTree';

export interface StructureRow extends PersonLines {
  readonly depth: number;
  readonly belowText: string | null;
  /** It can be folded. */
  readonly hasChildren: boolean;
  readonly open: boolean;
}

/** A search gives a flat list, and looks into closed nodes too. */
export function rowsOf(
  ctx: ViewContext,
  nodes: readonly TreeNode[],
  closed: ReadonlySet<string>,
  query: string,
  baseDepth = 0,
): StructureRow[] {
  const isSearch = query.trim() !== '';
  const matches = namedLike(query);
  const rows: StructureRow[] = [];
  function walk({ member: { person, manager }, children, below }: TreeNode, depth: number): void {
    const open = isSearch || !closed.has(person.id);
    // A node that fails the filter gets no row, but its children are still walked below. That is
    // how a search for duaa finds her under omar and yasir, who do not match themselves.
    if (matches(person)) {
      const lines = personVM(ctx, person);
      rows.push({
        ...lines,
        meta:
          isSearch && manager
            ? ctx.t('team_rules.structure_reports_to', { name: run(manager.name, ctx.lang) })
            : lines.meta,
        depth: isSearch ? 0 : depth,
        belowText: below > 0 ? ctx.t('team_rules.structure_below', { count: below }) : null,
        hasChildren: !isSearch && children.length > 0,
        open,
      });
    }
    if (open) for (const child of children) walk(child, depth + 1);
  }
  for (const node of nodes) walk(node, baseDepth);
  return rows;
}
