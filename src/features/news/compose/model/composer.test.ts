/*
 * Exercises the composer's plain functions, from draft to payload and from a queued row back to a
 * draft, without drawing a screen. The texts are lent once before the tests, and the time is
 * passed in as NOW. BLANK is the starting draft that several cases alter, while open and myRows
 * push a made-up outbox through the code under test.
 */
import { beforeAll, expect, test } from 'vitest';

import { viewContext } from '@/core/format/viewContext';
import { lendTexts } from '@/core/lang/testing/lendTexts';
import type { OutboxRow } from '@/core/sync/outbox/outbox';

import { localNewsRows } from '../../data/localPosts';
import { BOOT, meetingAt, NOW, postOf, queued } from '../../testing/samples';
import { audienceVM } from './audienceVM';
import { checkContent, linkValid, serverErrs } from './checks';
import { changed, draftFrom, initialDraft, withinReach } from './draft';
import { myPostsVM } from './myPostsVM';
import { type ComposerMode, openingOf } from './opening';
import { createPayload } from './payload';

beforeAll(() => lendTexts());
const BLANK = initialDraft('reporting_tree', 'ar');
const fieldsOf = (draft: typeof BLANK) => checkContent(draft, NOW).map(({ field }) => field);

test.each([
  ['meet.example/a', true],
  ['HTTPS://meet.example:8443/a', true],
  ['http://meet.example', false],
  ['meet.example:8443', false],
  ['https://meet', false],
  ['https://meet.example/a b', false],
  ['https://good.example@evil.example', false],
  [`meet.example/${'a'.repeat(480)}`, false],
])('%s is a link: %s', (link, isValid) => expect(linkValid(link)).toBe(isValid));

test('what is missing or past is stopped, and photos stand in for a text', () => {
  // Both languages are asked for, so each side is checked: the Arabic title is missing, the
  // English one is one character over 120, and without photos both texts are required.
  expect(fieldsOf({ ...BLANK, language: 'both', titleEn: 'x'.repeat(121) })).toEqual([
    'title_ar',
    'title_en',
    'text_ar',
    'text_en',
  ]);
  expect(fieldsOf(draftFrom(postOf({ attachments: ['f1'] }), 'ar'))).toEqual([]);
  expect(fieldsOf(draftFrom(postOf(meetingAt('2026-03-04', '12:00')), 'ar'))).toEqual(['when', 'place']);
});

test('a meeting can be moved past its old end', () => {
  const draft = draftFrom(postOf(meetingAt('2026-03-05', '09:00', { end_time: '10:00', place: 'A' })), 'ar');
  // A new start makes changed clear the old end of 10:00; if kept, it would lie before 11:00 and
  // raise an 'end' error.
  expect(fieldsOf(changed(draft, { start: '11:00' }))).toEqual([]);
});

test('a reminder goes out in UTC, without the side that is not wanted', () => {
  const draft = {
    ...BLANK,
    kind: 'reminder',
    titleAr: ' أ ',
    titleEn: 'typed',
    date: '2025-03-04',
    start: '18:30',
  } as const;
  // 18:30 goes out as 15:30 UTC, three hours earlier. The Arabic title loses its spaces, and the
  // typed English one becomes null because BLANK's language is 'ar'.
  expect(createPayload(draft)).toEqual({
    kind: 'reminder',
    title: { ar: 'أ', en: null },
    body: null,
    reminder_due_at: '2025-03-04T15:30:00Z',
    reminders_enabled: true,
    audience: { type: 'reporting_tree' },
  });
});

// BLANK is no meeting, which is why 'in_past' yields the text about the due time. A field without
// a counterpart in the form, like 'kind', gives an empty string.
test.each([
  ['meeting.link', 'invalid', 'link news.error_link_invalid'],
  ['meeting.place', 'too_long', 'place services.error_too_long'],
  ['body.en', 'too_long', 'text_en services.error_too_long'],
  ['reminder_due_at', 'in_past', 'when news.error_due_in_past'],
  ['kind', 'invalid', ''],
])("the server's %s %s", (field, code, shown) =>
  expect(
    serverErrs([{ field, code }], BLANK)
      .map((error) => `${error.field} ${error.key}`)
      .join(),
  ).toBe(shown),
);

test('an author without a team picks people, or is told that there is nobody', () => {
  const options = { company_size: 9, tree: null, teams: [], brands: [], people: null };
  // With no tree but a right to pick people, the audience moves to 'people'; with neither, noTeam
  // is filled.
  expect(withinReach(BLANK, { ...options, people: { max: 5 } }).audience).toBe('people');
  expect(
    audienceVM(viewContext(NOW), { draft: BLANK, options, scope: 'reporting_tree', online: true }).noTeam,
  ).not.toBeNull();
});

test('only who may address anybody is offered the company, teams and brands', () => {
  const group = { id: 'g', label: 'g', name: { ar: 'أ', en: 'A' }, size: 2 };
  const options = { company_size: 9, tree: { size: 2 }, teams: [group], brands: [group], people: { max: 5 } };
  const offered = (scope: 'any' | 'reporting_tree') =>
    audienceVM(viewContext(NOW), { draft: BLANK, options, scope, online: true }).segments?.map(({ value }) => value);
  expect([offered('reporting_tree'), offered('any')]).toEqual([
    ['reporting_tree', 'people'],
    ['company', 'team', 'brand', 'people'],
  ]);
});

const REOPEN: ComposerMode = { kind: 'new', editRow: 'row' };
const statusOf = (id: string) => (id === 'refused' ? 'failed' : 'done');
/**
 * The local rows are made from the same outbox, so both views of the queue agree. A string result
 * is a path to go to instead of opening the form.
 */
const open = (mode: ComposerMode, outbox: readonly OutboxRow[], data = BOOT) =>
  openingOf(
    mode,
    { gated: false, owner: 'omar', receivedAt: null, data, posts: [postOf()], outbox, local: localNewsRows(outbox) },
    'ar',
    statusOf,
  );

test('the composer never opens blank over a queued post, nor without the right', () => {
  expect([open(REOPEN, []), open(REOPEN, [queued('news.create', 'inflight', {})])]).toEqual([
    '/news/mine',
    '/news/mine',
  ]);
  expect([
    open({ kind: 'new', editRow: null }, [], { ...BOOT, flags: [] }),
    open({ kind: 'edit', postId: 'p' }, []),
  ]).toEqual(['/', '/']);
  // A refusal of 'meeting.date' comes back as an error on 'when', and both uploads are done, so
  // both count as kept.
  const conflict_json = JSON.stringify({ fields: [{ field: 'meeting.date', code: 'in_past' }] });
  const refused = queued('news.create', 'failed', meetingAt('2026-03-01', '10:00'), {
    conflict_json,
    depends_on: ['u1', 'u2'],
  });
  expect(open(REOPEN, [refused])).toMatchObject({ step: 'content', draft: { kept: 2 }, errors: [{ field: 'when' }] });
});

test('a post that came back for one of its photos keeps the others, and says that one is missing', () => {
  const back = queued('news.create', 'failed', {}, { depends_on: ['u1', 'refused'] });
  expect(open(REOPEN, [back])).toMatchObject({
    step: 'content',
    draft: { kept: 1 },
    row: { uploads: ['u1'] },
    lacksPhotos: true,
  });
});

/**
 * With no published posts the rows can come only from the outbox. English is set because labels
 * are compared word for word.
 */
const myRows = (outbox: readonly OutboxRow[]) =>
  myPostsVM(viewContext(NOW, 'en'), {
    posts: [],
    local: localNewsRows(outbox),
    boot: BOOT,
    receipts: new Map(),
    brandNames: [],
    segment: 'current',
    online: true,
  }).rows;

test('a post that went out before its correction cannot be sent again', () => {
  const outbox = [queued('news.create', 'failed', {}, { last_error: 'final:client_uuid_reused' })];
  expect(myRows(outbox)).toMatchObject([{ edit: null, status: { label: 'Not corrected' } }]);
  expect(open(REOPEN, outbox)).toBe('/news/mine');
});

test('a post of which only the answer was lost is not called unpublished', () => {
  const body = { audience: { type: 'company' } };
  // Without an error the post is still unsent, but after a 504 the server may have taken it, so
  // the second row must not say 'not published yet'.
  const rows = [null, 'transient:http_504'].flatMap((last_error) =>
    myRows([queued('news.create', 'pending', body, { last_error })]),
  );
  expect(rows).toMatchObject([
    { status: { label: 'Waiting to send' }, meta: 'To the whole company · not published yet' },
    { status: { label: 'No answer yet' }, meta: 'To the whole company' },
  ]);
});
