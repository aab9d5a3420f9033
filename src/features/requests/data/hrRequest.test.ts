import { beforeAll, expect, test } from 'vitest';

import { viewContext } from '@/core/format/viewContext';
import { lendTexts } from '@/core/lang/testing/lendTexts';
import { createMemoryQueue } from '@/core/sync/testing/memoryQueue';

import { hrErrorsVM, hrFormVM } from '../model/hrFormVM';
import { newFile } from './formFiles';
import { checkHr, type HrDraft, hrFromLocal, hrPayload, newHrDraft, readDay, sendHr, typeDay } from './hrRequest';
import { HR_BODY_MAX } from './limits';
import { localRows } from './localRequests';
import { createSender } from './requestSender';

beforeAll(() => lendTexts());
const ctx = viewContext(Date.parse('2026-05-05T09:00:00Z'), 'en');

const certificate: HrDraft = { ...newHrDraft('work_certificate'), addressedTo: ' Embassy ', language: 'en' };
const passport = (issuedOn: string, expiresOn: string): HrDraft => ({
  ...certificate,
  passport: { number: 'A1', issuedOn, expiresOn, photo: null },
});

test.each<[string, HrDraft, readonly string[]]>([
  ['an empty form', newHrDraft(null), ['kind required']],
  ['a kind that nobody knows', newHrDraft('holiday'), ['kind required']],
  ['a correction without words', { ...newHrDraft('data_correction'), body: ' ' }, ['body required']],
  ['too many blanks', { ...newHrDraft('other'), body: `x${' '.repeat(HR_BODY_MAX)}` }, ['body too_long']],
  ['a letter to nobody', newHrDraft('salary_certificate'), ['addressed_to required', 'letter_language required']],
  ['no passport', certificate, []],
  ['a passport', passport('2024-02-29', '2024-03-01'), []],
  ['one that ends as it begins', passport('2024-02-29', '2024-02-29'), ['passport_expires_on invalid']],
  ['days that no calendar has', passport('2023-02-29', '2030-01-01'), ['passport_issued_on invalid']],
  ['half a passport', passport('1899-12-31', ''), ['passport_issued_on invalid', 'passport_expires_on required']],
  [
    'an empty bonus change',
    { ...newHrDraft('bonus_change'), body: 'x' },
    ['brand_ids required', 'invoice_proposed required', 'starts_on required'],
  ],
])('checks %s', (_, draft, expected) => {
  expect(checkHr(draft).map(({ field, code }) => `${field} ${code}`)).toEqual(expected);
});

test('a request carries what its kind has, and nothing else', () => {
  expect(hrPayload({ ...certificate, kind: 'other', body: ' ' })).toEqual({ kind: 'other', body: null });
  expect(hrPayload(certificate)).toEqual({
    kind: 'work_certificate',
    body: null,
    addressed_to: 'Embassy',
    letter_language: 'en',
    include_salary: false,
    covers_travel: false,
    passport_number: null,
    passport_issued_on: null,
    passport_expires_on: null,
  });
});

test('a certificate that came back opens with its photo, and one that waits without', () => {
  const phone = createMemoryQueue();
  const ports = {
    enqueue: phone.enqueueMutation,
    resubmit: phone.resubmit,
    statusOf: (id: string) => phone.getOutbox(id)?.status ?? null,
    drainSoon: () => undefined,
  };
  const photo = newFile({ uri: phone.photo('passport'), mime: 'image/jpeg' });
  const draft = { ...certificate, addressedTo: 'Embassy', passport: { ...certificate.passport, photo } };
  expect(sendHr(createSender(ports), newHrDraft(null))).toEqual({ ok: false, error: 'invalid' });
  const sent = sendHr(createSender(ports), draft);
  const drafts = () => localRows(phone.listOutbox()).map(hrFromLocal);
  expect(drafts()).toEqual([{ ...draft, passport: certificate.passport }]);
  phone.updateOutboxStatus(sent.ok ? sent.rowId : '', 'conflict');
  expect(drafts()).toMatchObject([{ passport: { photo: { kind: 'kept' } } }]);
});

test('the first text of a field stays, and what no field can show stands above them', () => {
  const errors = [
    { field: 'addressed_to', code: 'too_long' },
    { field: 'addressed_to', code: 'required' },
  ];
  const byField = { addressed_to: 'At most 200 characters' };
  expect(hrErrorsVM(ctx, errors)).toEqual({ banner: 'Not sent yet: check one field', byField });
  const odd = [...errors, { field: 'addressed_to', code: 'blacklisted' }];
  expect(hrErrorsVM(ctx, odd)).toEqual({ banner: "Your HR request wasn't sent", byField });
});

test('only the kinds with a form of their own are offered, and one that the request has', () => {
  const kinds = (kind: string | null, isFixed = false) =>
    hrFormVM(ctx, newHrDraft(kind), null, {}, isFixed).chips.map(({ value }) => value);
  expect(kinds(null)).toEqual(['work_certificate', 'data_correction', 'other']);
  expect(kinds('experience_letter')).toContain('experience_letter');
  expect([kinds('other', true), kinds('bonus_change')]).toEqual([[], []]);
});

test.each([
  ['٣١/٥/٢٠٢٤', '2024-05-31', '2024-05-31'],
  ['31052024', '2024-05-31', '2024-05-31'],
  ['20240531', '2024-05-31', '2024-05-31'],
  ['2024-5-3', '2024-5-3', '2024-05-03'],
  ['31/5/24', '31/5/24', null],
  ['5/31/2024', '5/31/2024', null],
])('typing %s in the field of a day leaves %s', (typed, left, day) => {
  expect([typeDay(typed), readDay(left)]).toEqual([left, day]);
});
