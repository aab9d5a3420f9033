/*
 * Runs one untidy answer through the parser, the view and the paper of the HR report, to check
 * that bad rows drop out and the good ones still show.
 */
import { beforeAll, expect, test } from 'vitest';

import { lendTexts } from '@/core/lang/testing/lendTexts';

import { paperIn } from '../testing/paperIn';
import { hr } from './hrReport';
import { hrVM, scoreTone } from './view';

beforeAll(() => lendTexts());

/**
 * The text '1' is no count, 'constructor' is a name that plain objects inherit but no known code,
 * 'bonus' lacks its count, and the second team lacks its name.
 */
const BODY = {
  today: { staff: 22, working: 21, on_leave: '1' },
  waiting: [{ code: 'leave', count: 2, oldest_days: 6 }, { code: 'constructor', count: 1 }, { code: 'bonus' }],
  teams: [{ team: '<img src=x onerror=alert(1)>', people: 4, visit_score: 84.6 }, { people: 3 }],
  missing: { no_role: 0, no_phone: 4 },
};

test('rows that cannot be read are left out, and the rest counts', () => {
  const report = hr.parse(BODY)!;
  expect(report).toMatchObject({ today: { staff: 22, on_leave: null }, waiting: [{ code: 'leave' }] });
  expect(report.teams).toHaveLength(1);
  const { missing, teams } = hrVM(report, 'en');
  expect([missing, teams[0]?.score, scoreTone(84.6)]).toMatchObject([{ sub: null }, '85', 'warn']);
  expect([hr.parse([]), hr.hasData(hr.parse({})!)]).toEqual([null, false]);
});

// Only the named team is left, so the total is its 4 people.
test('its paper has the totals, and a name in it is never HTML', () => {
  const html = paperIn('en', hr, BODY);
  expect(html).toContain('&lt;img src=x onerror=alert(1)&gt;');
  expect(html).not.toContain('<img');
  expect(html).toContain('<tr class="tot"><td>Total</td><td>4</td><td></td></tr>');
});
