/*
 * Prepares the choices and words for moving somebody in the tree that buildTree makes. From a
 * person's id and a move mode come the possible new managers and the lines to confirm; the outcome
 * is worded from the server's undo record or from its failure. The functions keep no state, and an
 * id that is not in the tree gives null or an empty list.
 */
import type { Failure } from '@/core/feature/failureOf';
import { oneOf } from '@/core/feature/parse';
import { clock } from '@/core/format/days';
import { run } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';

import { namedLike, type PersonLines, personVM } from '../../kit/personVM';
import { codesOf } from '../../kit/useTeamWrite';
import type { MoveMode, StructureUndo } from '../data/parseStructure';
import { belowIds, byName, type StructureTree } from './buildTree';

export function personSheet({ t, lang }: ViewContext, { root, byId }: StructureTree, id: string) {
  const node = byId.get(id);
  if (!node) return null;
  const name = run(node.member.person.name, lang);
  // The root is taken from the structure itself, so its name shows even where the member's own
  // manager field is empty.
  const manager = node.member.manager_id === root.id ? root : node.member.manager;
  const canMoveTeam = node.children.length > 0;
  return {
    name,
    reportsTo: manager
      ? t('team_rules.structure_reports_to', { name: run(manager.name, lang) })
      : t('team_rules.structure_no_manager_title'),
    canMoveTeam,
    teamExplain: canMoveTeam ? t('team_rules.structure_move_team_explain', { name }) : null,
  };
}

/** Without those whom the server would surely refuse. */
export function managerChoices(
  ctx: ViewContext,
  tree: StructureTree,
  id: string,
  mode: MoveMode,
  query: string,
): PersonLines[] {
  const moved = tree.byId.get(id);
  if (!moved) return [];
  // A place under oneself or under somebody below would close a loop, and the present manager
  // would change nothing. In team mode that manager stays on offer, because the reports move and
  // they have another one, the person. With A under the root and B under A, moving A as a person
  // excludes A, B and the root; moving A's team excludes just A and B.
  const excluded = new Set([id, ...belowIds(tree, id), mode === 'person' ? moved.member.manager_id : null]);
  const leads = [...tree.byId.values()].filter(({ member }) => member.can_lead).toSorted(byName);
  const root = { ...personVM(ctx, tree.root), meta: ctx.t('team_rules.structure_root_meta') };
  // The root goes first, whatever its name, and needs no can_lead. The filters keep the same
  // objects, so comparing by reference finds it again for its own meta line.
  return [tree.root, ...leads.map(({ member }) => member.person)]
    .filter((person) => !excluded.has(person.id))
    .filter(namedLike(query))
    .map((person) => (person === tree.root ? root : personVM(ctx, person)));
}

export function confirmLines(
  { t, lang }: ViewContext,
  tree: StructureTree,
  id: string,
  mode: MoveMode,
  managerId: string,
): string[] {
  const node = tree.byId.get(id);
  const target = managerId === tree.root.id ? tree.root : tree.byId.get(managerId)?.member.person;
  if (!node || !target) return [];
  const names = { name: run(node.member.person.name, lang), to: run(target.name, lang) };
  const note = t('team_rules.structure_confirm_note');
  // Team mode counts the direct reports, person mode everybody below. For somebody with 2 reports,
  // one of whom has 3 of their own, the team line says 2 and the line about those who come along
  // says 5.
  if (mode === 'team') return [t('team_rules.structure_confirm_team', { ...names, count: node.children.length }), note];
  const along = node.below > 0 ? [t('team_rules.structure_confirm_along', { count: node.below })] : [];
  return [t('team_rules.structure_confirm_person', names), ...along, note];
}

/** Null once the window has closed. */
export function undoLine({ t, lang }: ViewContext, undo: StructureUndo | null, now: number) {
  // The comparison is negated on purpose: an until that cannot be read parses to NaN, which is
  // never greater than now, and so counts as closed. An until equal to now is closed as well.
  if (!undo || !(Date.parse(undo.until) > now)) return null;
  const to = run(undo.to, lang);
  return {
    done:
      undo.kind === 'team'
        ? t('team_rules.structure_done_team', { count: undo.count, to })
        : t('team_rules.structure_done_person', { name: run(undo.person, lang), to }),
    until: t('team_rules.structure_undo_until', { time: clock(undo.until) }),
  };
}

/**
 * Each code needs a text of its own, because structureRefusal builds the text key from it.
 */
const STRUCTURE_ERROR_CODES = [
  'below_person',
  'not_eligible',
  'not_in_team',
  'unchanged',
  'self',
  'in_moving_team',
  'no_reports',
  'undo_expired',
  'undo_not_possible',
] as const;

/** Null leaves it to the words that all writes share. */
export function structureRefusal({ t }: ViewContext, failure: Failure): string | null {
  // The first code found in the list decides; codes that are not in it are passed over.
  const known = codesOf(failure)
    .map((code) => oneOf(code, STRUCTURE_ERROR_CODES))
    .find(Boolean);
  if (known) return t(`team_rules.structure_err_${known}`);
  return failure.kind === 'forbidden' ? t('team_rules.err_forbidden') : null;
}
