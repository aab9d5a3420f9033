import { describe, expect, it } from 'vitest';

import { stripIsolates } from '@/core/format/bidi';
import type { ViewContext } from '@/core/format/viewContext';
import { textsOf } from '@/core/lang/testing/lendTexts';

import { newRequestGroups, type RequestPickerInput } from './requestPicker';
import { rqBlocks, rqDecisionItems } from './rqRows';
import { rqPushPath } from './to-owner/rqPaths';
import { parseRqMe } from './to-owner/summary';

const texts = textsOf('en');
const ctx: ViewContext = {
  t: (key, values = {}) => (texts[key] ?? '').replace(/{{(\w+)}}/g, (_, name: string) => String(values[name])),
  has: (key) => key in texts,
  lang: 'en',
  now: 0,
};
const ID = '7B0C2F60-6f6e-4b53-9a54-2f1f0d0f5a01';

it.each([
  ['request.fms_approved', 'rq_fms:12', '/requests/fms/12'],
  ['request.fms_approved', 'rq_fms:0012', '/requests'],
  ['request.fms_approved', 'rq_inc:12', '/requests'],
  ['request.incentive_waiting', 'rq_inc:12', '/requests/incentive/12'],
  ['request.conf_waiting', `rq_conf:${ID}`, `/requests/conference/${ID}`],
  ['request.conf_waiting', 'rq_conf:12', '/requests'],
  ['request.bonus_waiting', 'rq_bonus:12', '/requests'],
  ['request.fms_approved', null, '/requests'],
])('%s about %s opens %s', (kind, ref, path) => expect(rqPushPath(kind, ref)).toBe(path));

describe('the lists', () => {
  const fms = { kind: 'fms', id: 1, status: 'pending', brand: 'Cardeva', month: '2026-03', total: 30, by: 'Layla' };
  const rows = [
    { ...fms, at: '2026-03-01T08:00:00Z' },
    { ...fms, id: 2, month: '2026-13', at: '2026-03-03T08:00:00Z' },
    { kind: 'incentive', id: 3, status: 'withdrawn', brand: 'Cardeva', quarter: 2, at: 'x' },
    {
      kind: 'conference',
      id: ID,
      status: 'approved',
      brand: 'Cardeva',
      item: 'Cardiology days',
      total: 2500000,
      at: '2026-01-01',
      decided_at: '2026-03-02',
    },
    { kind: 'bonus', id: 5, status: 'pending', brand: 'Cardeva', total: 7.5, at: '2026-03-02T08:00:00Z' },
  ];
  const summary = parseRqMe({ is_owner: true, waiting: rows, mine: rows });
  const plain = (text: string | null) => text && stripIsolates(text);

  it('give the owner what waits for a decision, and nobody else', () => {
    const items = rqDecisionItems(ctx, summary);
    expect(items.map(({ title, meta }) => [plain(title), plain(meta)])).toEqual([
      ['Free samples, March', 'Cardeva · 30 pcs'],
      ['Free medical samples', 'Cardeva · 30 pcs'],
      ['Cardeva incentive, Q2', null],
      ['Cardiology days', 'Cardeva · IQD 2,500,000'],
      ['Bonus for Cardeva', 'Cardeva · 7.5%'],
    ]);
    expect(items[0]).toMatchObject({ key: 'rq:fms:1', name: 'Layla', target: '/requests/fms/1' });
    const others = { ...summary, is_owner: false };
    expect([rqDecisionItems(ctx, others), rqBlocks(ctx, others).decision]).toEqual([[], []]);
  });

  it('sort the own requests by what became of them, newest first', () => {
    const { decision, waiting, done } = rqBlocks(ctx, summary);
    expect(waiting.map(({ key, pill }) => [key, pill?.label])).toEqual([
      ['rq:m:fms:2', 'With the owner'],
      ['rq:m:bonus:5', 'With the owner'],
      ['rq:m:fms:1', 'With the owner'],
    ]);
    expect(done.map(({ key, pill }) => [key, pill?.label])).toEqual([
      [`rq:m:conference:${ID}`, 'Approved'],
      ['rq:m:incentive:3', 'Withdrawn'],
    ]);
    expect(plain(decision[0]?.sub ?? '')).toBe('Layla · Cardeva · 30 pcs');
  });
});

describe('the picker', () => {
  const nothing: RequestPickerInput = {
    rq: parseRqMe(null),
    roleCode: '',
    servedCapabilities: [],
    supports: () => false,
    pinned: [],
  };
  const rights = parseRqMe({ can_fms: true, can_incentive: true, can_conference: true });

  it('offers what the employee may ask for, by who decides', () => {
    expect(newRequestGroups(ctx, nothing)).toEqual([]);
    const groups = newRequestGroups(ctx, {
      ...nothing,
      rq: rights,
      supports: (type) => type === 'leave.create',
      pinned: ['', 'req_fms'],
    });
    expect(groups.map(({ key, rows }) => [key, rows.map((row) => row.key).join()])).toEqual([
      ['zoren', 'req_fms,req_incentive,req_conference'],
      ['manager', 'request_leave'],
    ]);
    expect(groups[0]?.rows.map(({ pinned }) => pinned)).toEqual([true, false, false]);
  });
});
