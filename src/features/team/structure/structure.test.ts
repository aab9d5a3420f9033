/*
 * Runs one small invented team through the parser, the tree builder, the row list and the move
 * texts, as the screen does. The fixtures are built once at the top and shared by the tests, which
 * only read them.
 */
import { beforeAll, expect, test } from 'vitest';

import { stripIsolates } from '@/core/format/bidi';
import { viewContext } from '@/core/format/viewContext';
import { lendTexts } from '@/core/lang/testing/lendTexts';

import { parseStructure, type Structure } from './data/parseStructure';
import { belowIds, buildTree } from './model/buildTree';
import { confirmLines, managerChoices, undoLine } from './model/moveVM';
import { rowsOf } from './model/rowsOf';

beforeAll(() => lendTexts());
const ctx = () => viewContext(0, 'en');
const person = (id: string) => ({ id, name: { ar: '', en: id } });
/**
 * Each key is a person and each value the id of their manager. Besides the plain chain from cm
 * through omar and yasir to duaa, it holds the odd cases: self reports to self, far to an id that
 * is not in the list, and a and b to each other.
 */
const MANAGERS = {
  adam: 'cm',
  omar: 'cm',
  sara: 'omar',
  yasir: 'omar',
  duaa: 'yasir',
  self: 'self',
  far: 'x',
  none: '',
  a: 'b',
  b: 'a',
};
const people = Object.entries(MANAGERS).map(([id, manager]) => ({
  person: person(id),
  manager_id: manager,
  can_lead: ['omar', 'yasir', 'adam'].includes(id),
}));
const { structure } = parseStructure({ can_edit: true, structure: { country_manager: person('cm'), people } }) as {
  structure: Structure;
};
const tree = buildTree(structure);
/**
 * Writes rows as id plus depth, so 'yasir1' is yasir at depth 1. The base depth is left at 0 here,
 * unlike the top group on the screen.
 */
const shown = (nodes: typeof tree.top, closed: string[] = [], query = '') =>
  rowsOf(ctx(), nodes, new Set(closed), query)
    .map(({ id, depth }) => id + String(depth))
    .join(' ');

// a and b appear in none of the three groups. `belowIds` still ends for a and gives just b,
// without a itself.
test('leaders come first, strays stand apart, and a loop of managers hangs nothing up', () => {
  expect([tree.top, tree.noManager, tree.outside].map((nodes) => shown(nodes))).toEqual([
    'omar0 yasir1 duaa2 sara1 adam0',
    'none0',
    'far0 self0',
  ]);
  expect([...belowIds(tree, 'a')]).toEqual(['b']);
});

// The query has spaces around it and capitals, and matches the start of the name. duaa is found
// under the closed omar and comes out at depth 0.
test('a search looks into closed nodes', () => {
  expect([shown(tree.top, ['omar']), shown(tree.top, ['omar'], ' DUA ')]).toEqual(['omar0 adam0', 'duaa0']);
});

// omar has three people below him, sara, yasir and duaa, but only the first two report to him
// directly, hence 3 and 2. Moving omar himself leaves only adam: cm is his manager already, yasir
// is below him, and the rest cannot lead. Moving his team offers cm as well.
test('a person moves with all below, a team is the direct reports', () => {
  const choices = (mode: 'person' | 'team') => managerChoices(ctx(), tree, 'omar', mode, '').map(({ id }) => id);
  const lines = (mode: 'person' | 'team') => stripIsolates(confirmLines(ctx(), tree, 'omar', mode, 'adam').join());
  expect([choices('person'), choices('team')]).toEqual([['adam'], ['cm', 'adam']]);
  expect(lines('person')).toContain('3 people');
  expect(lines('team')).toContain('2 people');
});

// The end lies 1000 ms after the epoch, so 999 still offers the undo and 1000 does not.
test('the undo is offered strictly before its end', () => {
  const undo = { batch_id: 'm', until: '1970-01-01T00:00:01.000Z', kind: null, count: 1, person: null, to: null };
  expect([999, 1000].map((now) => undoLine(ctx(), undo, now) !== null)).toEqual([true, false]);
});
