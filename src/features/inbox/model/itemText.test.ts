import { expect, test } from 'vitest';

import { stripIsolates } from '@/core/format/bidi';
import type { ViewContext } from '@/core/format/viewContext';

import { type InboxItem, parseInboxItem } from '../data/inboxItems';
import { inboxItemText, neutralItemText } from './itemText';
import type { ItemText } from './notice';

/** Says each key with its values. */
const ctx: ViewContext = {
  t: (key, values = {}) => [key, ...Object.values(values).filter((value) => typeof value !== 'object')].join(' '),
  has: () => true,
  lang: 'en',
  now: 0,
};
const item = (kind: string, params: unknown = {}, more: object = {}): InboxItem =>
  parseInboxItem({
    id: 'i1',
    version: 1,
    updated_at: null,
    data: { id: 'i1', kind, params, created_at: '2026-03-05T07:00:00Z', category: 'hr', ...more },
  }) as InboxItem;
const said = (text: ItemText | null) =>
  text && [text.title, text.meta, text.tone, text.tile].map((part) => part && stripIsolates(part));

const COURSE = { course: { ar: 'سلامة', en: 'Safety' } };
const VISIT = { rule_code: 'OVERLAP', pharmacy: { ar: 'النور', en: 'Noor' }, business_day: '2026-03-05' };

test.each<[string, object, readonly unknown[] | null]>([
  [
    'payslip.ready',
    { month: '2025-11', revision: 1 },
    ['inbox.payslip_month_corrected_ready common.month_11', null, 'stone', 'wallet'],
  ],
  ['payslip.ready', { month: '3' }, ['inbox.payslip_month_ready common.month_3', null, 'stone', 'wallet']],
  ['payslip.ready', { month: 13 }, null],
  [
    'document.added',
    { title: 'Contract', category: 'id', payroll_sensitive: true },
    ['inbox.hr_added_document inbox.doc_cat_id', null, 'blue', 'doc'],
  ],
  ['document.added', { title: 'Contract' }, ['inbox.hr_added_document Contract', null, 'blue', 'doc']],
  [
    'approval.waiting',
    { type: 'leave', leave_type: 'annual', requester_name: 'Sara', from: '2026-03-05' },
    ['inbox.name_kind Sara common.leave_kind_annual', '5 common.month_3', 'amber', 'cal'],
  ],
  [
    'request.decided',
    { type: 'leave', status: 'rejected', reason: 'busy' },
    ['inbox.your_request_declined today.leave_type_generic', 'inbox.reason_x busy', 'red', 'cross'],
  ],
  [
    'request.decided',
    { type: 'leave', status: 'approved', decided_by_name: 'Omar' },
    ['inbox.name_approved_your_request Omar today.leave_type_generic', null, 'green', 'check'],
  ],
  ['request.decided', { status: 'approved' }, null],
  [
    'news.published',
    { news_kind: 'meeting', title: 'Monday', starts_at: '2026-03-05T07:00:00Z' },
    ['inbox.news_meeting Monday', 'inbox.day_and_time 5 common.month_3 10:00', 'blue', 'cal'],
  ],
  [
    'news_cancelled',
    { news_kind: 'announcement', title: 'Monday' },
    ['inbox.news_cancelled Monday', null, 'red', 'mega'],
  ],
  [
    'activity.decided',
    { status: 'rejected', reason: 'blurred' },
    ['events.push_activity_rejected_title', 'events.reject_reason_line blurred', 'red', 'cross'],
  ],
  ['activity.submitted', { title: 'x' }, null],
  [
    'field.flag_strong',
    VISIT,
    [
      'field.strong_flag_on_a_visit',
      'field.pharmacy_reason Noor field.flag.overlap · 5 common.month_3',
      'red',
      'alert',
    ],
  ],
  [
    'field.daily_summary',
    { to_review: 3, stopped: 0 },
    ['field.daily_field_summary', 'field.summary_to_review_count 3', 'blue', 'sun'],
  ],
  ['field.daily_summary', { to_review: 0, stopped: 0 }, null],
  ['training.due_soon', { ...COURSE, days: 0 }, ['training.push_due_title Safety 0', null, 'amber', 'cal']],
  ['training.due_soon', COURSE, null],
  ['toString', {}, null],
])('%s with %j', (kind, params, text) => {
  expect(said(inboxItemText(ctx, item(kind, params)))).toEqual(text);
});

test('any notification can say whom it is from, but not what stands on a payslip', () => {
  const texts = [
    item('x', { title: 'Hello' }),
    item('x', { title: 'Raise', payroll_sensitive: true }, { category: 'odd' }),
    item('x', 'no record', { category: 'payroll' }),
  ].map((each) => said(neutralItemText(ctx, each)));
  expect(texts).toEqual([
    ['common.hr', 'Hello', 'blue', 'inbox'],
    ['common.system', null, 'stone', 'inbox'],
    ['common.payroll', null, 'stone', 'inbox'],
  ]);
});
