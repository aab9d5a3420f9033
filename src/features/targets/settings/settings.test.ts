/*
 * Checks the team settings from the parsed answer to the write queue, without rendering anything.
 * The first tests share one parsed body and look at the sections, who can be picked, and what a
 * sheet would send. The write test drives the reducer with a fake `put` whose answers it releases
 * by hand, so it can look at the state between two answers. The last one covers which reason is
 * reported for a refusal.
 */
import { beforeAll, expect, test } from 'vitest';

import { localFailure } from '@/core/feature/failureOf';
import type { WriteOutcome } from '@/core/feature/pathSource';
import { lendTexts } from '@/core/lang/testing/lendTexts';
import { english } from '@/features/sales/testing/december';

import { applyChange, type SettingChange } from './data/change';
import { parseTeamSettings } from './data/teamSettings';
import { createSettingsWrites, NO_WRITES, type WriteAction, writeFailure, writeReducer } from './data/writes';
import { pickable } from './model/people';
import { teamSettingsVM } from './model/settingsVM';
import { changeOf, sheetVM } from './model/sheetVM';

beforeAll(() => lendTexts());

/**
 * The id doubles as the name, and `more` is spread last so that it can replace the empty roles and
 * people.
 */
const brand = (brand_id: string, more: object = {}) => ({ brand_id, name: brand_id, roles: {}, people: [], ...more });
/**
 * The target mode is given for brand `c` alone; `d` has none.
 */
const person = (employee_id: string, level: string, more: object = {}) => ({
  employee_id,
  name: employee_id,
  level,
  target_modes: { c: { value: 'team_sum' } },
  ...more,
});
/**
 * The cases lie in the gaps: omar already has an exception in `c`, achievement_mode lacks brand
 * `d`, and `gone` has an exception without being a candidate.
 */
const BODY = {
  editable: true,
  team: {
    candidates: [
      person('omar', 'supervisor'),
      person('yasir', 'team_leader'),
      person('sara', 'rep', { achievement_source: { value: 'own', source: 'default' } }),
      person('nameless', 'team_leader', { name: '' }),
    ],
  },
  settings: {
    target_mode: { brands: [brand('c', { people: [{ employee_id: 'omar', value: 'none' }] }), brand('d')] },
    achievement_mode: { brands: [brand('c')] },
    achievement_source: { people: [{ employee_id: 'gone', value: 'alpha_province' }] },
  },
};
/**
 * expect.fail throws, so both names are free of null for the rest of the tests.
 */
const { team, settings } = parseTeamSettings(BODY) ?? expect.fail('unreadable');
/**
 * A place for one person. The tests derive others from it by spreading, such as a rank with `id:
 * null`.
 */
const MODE = { key: 'target_mode', brandId: 'c', level: null, id: 'yasir' } as const;

test('a representative is always measured by a target of their own, and who has none by nothing', () => {
  const view = (brandId: string | null, readOnly = false) =>
    teamSettingsVM(english(), team, settings, { brandId, readOnly, v2: true });
  // The skipped first section is the targets_edit switch, as the order of keys checked below
  // shows.
  const [, target, achievement, source] = view(null);
  expect(target?.roles.map(({ level, fixed }) => [level, fixed !== null])).toEqual([
    ['supervisor', false],
    ['team_leader', false],
    ['rep', true],
  ]);
  expect(target?.exceptions).toMatchObject([{ id: 'omar', pill: { text: 'No target' } }]);
  // Omar is left out because he is an exception already, and sara because the rule for
  // representatives is fixed.
  expect(pickable(team, settings, MODE, true).map((each) => each.employee_id)).toEqual(['yasir']);
  // Sara comes back for this setting. Omar drops out although he has no exception in it, since his
  // target mode in `c` is `none`.
  const measured = pickable(team, settings, { ...MODE, key: 'achievement_mode' }, true);
  expect(measured.map((each) => each.employee_id)).toEqual(['yasir', 'sara']);
  // The only exception on file is for `gone`, who is not in the team, so the list is empty and its
  // heading goes too.
  expect([achievement?.key, source?.exceptions, source?.exceptionsTitle]).toEqual(['achievement_mode', [], null]);
  // the second brand has no achievement, so the section goes
  expect(view('d').map(({ key }) => key)).toEqual(['targets_edit', 'target_mode', 'achievement_source']);
  expect(view(null, true).every(({ add }) => add === null)).toBe(true);
});

test('a sheet starts from what holds, and sends only what differs', () => {
  // Yasir has no entry of his own, so `as_role` is what already holds and there is nothing to
  // send.
  expect(changeOf(settings, MODE, 'as_role')).toBeNull();
  const own = changeOf(settings, MODE, 'individual') ?? expect.fail();
  expect(own).toEqual({
    key: 'target_mode',
    brand_id: 'c',
    scope: 'person',
    employee_id: 'yasir',
    value: 'individual',
  });
  const after = applyChange(settings, own);
  expect(after.target_mode?.brands[0]?.people.map(({ employee_id }) => employee_id)).toEqual(['omar', 'yasir']);
  // A null value takes the person's entry out again, which leaves the settings equal to those at
  // the start.
  expect(applyChange(after, { ...own, value: null })).toEqual(settings);
  const rank = { ...MODE, level: 'team_leader', id: null };
  // The fallback to `own` satisfies the types. It would change a person and not the rank, so the
  // assertion would fail if changeOf gave null.
  expect(applyChange(settings, changeOf(settings, rank, 'none') ?? own).target_mode?.brands[0]?.roles).toMatchObject({
    team_leader: { value: 'none', source: 'cm' },
  });
  const source = { key: 'achievement_source', brandId: null, level: null, id: 'sara' } as const;
  const sheet = sheetVM(english(), team, settings, source, { choice: 'default', v2: true });
  // The default option comes last and says what it amounts to: sara's value is `own`, hence "Own
  // orders".
  expect(sheet?.options.at(-1)).toMatchObject({ value: 'default', desc: 'Own orders', selected: true });
  expect(sheetVM(english(), team, settings, { ...source, id: 'gone' }, { choice: 'default', v2: true })).toBeNull();
});

test('changes show at once, and the settings are read again when the last one has ended', async () => {
  // Dispatch runs the reducer on the spot, so the state can be read right after a call without
  // waiting for a render.
  let state = NO_WRITES;
  let reads = 0;
  const sent: object[] = [];
  // Holds the resolver of each request that was sent, in order; calling one is the server's answer
  // to that request.
  const answers: ((outcome: WriteOutcome) => void)[] = [];
  const writes = createSettingsWrites({
    put(body) {
      sent.push(body);
      return new Promise((resolve) => void answers.push(resolve));
    },
    dispatch: (action: WriteAction) => void (state = writeReducer(state, action)),
    refresh: () => void reads++,
  });
  const turn = (value: boolean): SettingChange => ({ key: 'targets_edit', scope: 'role', level: 'supervisor', value });
  const shown = () => state.pending.map(({ change }) => change.value);

  // Both are sent before either is answered: `sent` is checked with no await in between.
  const [first, second] = [writes.change('1', turn(true)), writes.change('2', turn(false))];
  expect(sent).toEqual([
    { ...turn(true), client_uuid: '1' },
    { ...turn(false), client_uuid: '2' },
  ]);
  // The first change is accepted while the second is still open, so it stays pending and nothing
  // is read yet.
  answers[0]?.({ kind: 'ok', body: {} });
  expect(await first).toBe(true);
  // an answer that comes now may be from before the change, which must not jump back
  expect([writes.stale(), reads, shown()]).toEqual([true, 0, [true, false]]);
  answers[1]?.({ ...localFailure('invalid'), fields: [{ field: 'value', code: 'no_province' }] });
  expect(await second).toBe(false);
  // The refused change has left the list, while the accepted one stays visible until fresh
  // settings arrive. With no request open, the one read is made.
  expect([writes.stale(), reads, shown(), state.failure]).toEqual([false, 1, [true], 'no_province']);
  // Fresh settings clear the pending changes but not the failure, which lasts until the next
  // change.
  state = writeReducer(state, { type: 'fresh' });
  expect([shown(), state.failed]).toEqual([[], true]);

  // a clear refusal changed nothing; a lost answer may have
  for (const [outcome, expected] of [
    [{ ...localFailure('invalid') }, 1],
    [localFailure('error', 'timeout', true), 2],
    [localFailure('not_found'), 3],
  ] as const) {
    // Each round is a change on its own. The plain refusal leaves the count at 1, the timeout
    // makes it 2, and `not_found` makes it 3.
    const next = writes.change('3', turn(true));
    // Checked before the answer is released: starting a change is enough to clear the old failure.
    expect(state.failed).toBe(false);
    answers.at(-1)?.(outcome);
    await next;
    expect(reads).toBe(expected);
  }
});

test('of several faults the one that explains the most is told', () => {
  const refused = (key: SettingChange['key'], ...fields: (readonly [string, string])[]) =>
    writeFailure({ ...localFailure('invalid'), fields: fields.map(([field, code]) => ({ field, code })) }, { key });
  // The shared brand wins although it is listed second, so the order of the fields does not
  // decide.
  expect(refused('target_mode', ['value', 'no_province'], ['brand_id', 'shared_brand'])).toBe('shared_brand');
  expect(refused('target_mode', ['employee_id', 'not_allowed'])).toBe('brand_gone');
  // The same field and code as above, but this setting has no brand that could be gone, so no
  // special reason is given.
  expect(refused('targets_edit', ['employee_id', 'not_allowed'])).toBeNull();
  expect(writeFailure(localFailure('forbidden'), { key: 'targets_edit' })).toBe('read_only');
});
