/*
 * Checks the draft and form functions of the rules against one parsed set of settings: what a
 * section sends, what a reset keeps, and how a brand form reacts to another brand. The untouched
 * draft is stored, and each case of the first test spreads its edit over it. A null body there
 * means that nothing has changed or that the edit cannot be sent yet.
 */
import { expect, test } from 'vitest';

import { brandCoverCount, brandDayBody, brandFormOf, withBrand } from './data/brandDayForm';
import { parseTeamRules, type RulesSettings } from './data/parseTeamRules';
import { draftOf, patchOf, resetSection, type RulesDraft, type RulesSection } from './data/rulesDraft';

const person = (id: string) => ({ id, name: { ar: '', en: id }, team: null });
const { settings } = parseTeamRules({
  can_edit: true,
  settings: {
    teams: [{ team_label: 'Karkh', short_leave: { mode: 'person', person: person('omar') } }],
    blocked_days: ['2026-03-09', '2026-03-05'],
    max_off_per_day: 2,
    brand_days_off: {
      members: [
        { person: person('sara'), brand_ids: ['c', 'g'] },
        { person: person('rusul'), brand_ids: ['c'] },
        { person: person('ali'), brand_ids: ['g'] },
      ],
    },
  },
}) as { settings: RulesSettings };
const stored = draftOf(settings);
/**
 * One day before from, for the range that must not be sent.
 */
const [from, to] = ['2026-03-05', '2026-03-04'];

// With direct_manager, person_id goes out as null although omar is still in the draft. The mode
// person without a person sends nothing, and neither does a range that ends before it starts,
// while a range of one day is fine. Somebody without brands holds back the whole design section,
// even though the approval switch has changed too.
test.each<[RulesSection, Partial<RulesDraft>, object | null]>([
  [
    'short',
    { short: [{ team_label: 'Karkh', mode: 'direct_manager', person: person('omar') }] },
    { short_leave: [{ team_label: 'Karkh', mode: 'direct_manager', person_id: null }] },
  ],
  ['short', { short: [{ team_label: 'Karkh', mode: 'person', person: null }] }, null],
  ['standin', { standin: { person: person('omar'), from, to } }, null],
  [
    'standin',
    { standin: { person: person('omar'), from, to: from } },
    { standin: { person_id: 'omar', from, to: from } },
  ],
  ['blocked', { blocked: settings.blocked_days }, null],
  ['blocked', { maxOff: null }, { max_off_per_day: null }],
  ['design', { design: [{ person: person('dina'), brand_ids: [] }], designApproval: true }, null],
  ['design', { designApproval: true }, { design_needs_approval: true }],
])('%s with %j sends %j', (section, edit, body) => {
  expect(patchOf(settings, { ...stored, ...edit }, section)).toEqual(body);
});

test('a saved section starts anew, and the others keep their edits', () => {
  // The first two edits belong to blocked and the third to design, so just the third may survive
  // the reset.
  const draft = { ...stored, maxOff: 5, blocked: [], designApproval: true };
  expect(resetSection(draft, settings, 'blocked')).toEqual({ ...stored, designApproval: true });
});

test('another brand drops the people who do not carry it', () => {
  const days = settings.brand_days_off;
  const form = {
    ...brandFormOf(days),
    brandId: 'c',
    from,
    reason: ' fair ',
    applies: 'except' as const,
    people: ['sara', 'rusul'],
  };
  const changed = withBrand(days, form, 'g');
  expect(brandDayBody(changed, 'layla')).toEqual({
    brand_id: 'g',
    from,
    to: from,
    reason: 'fair',
    applies: 'except',
    people: ['sara'],
    cm_id: 'layla',
  });
  // Brand c is carried by sara and rusul, both excepted, which leaves 0. Brand g is carried by
  // sara and ali, with sara alone excepted, which leaves 1.
  expect([form, changed].map((each) => brandCoverCount(days, each))).toEqual([0, 1]);
  // Nobody carries d, so no excepted person is left and there is no body to send.
  expect(brandDayBody(withBrand(days, form, 'd'), null)).toBeNull();
  expect(brandDayBody({ ...form, applies: 'team' }, null)?.people).toEqual([]);
});
