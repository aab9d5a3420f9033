import { expect, test } from 'vitest';

import { parseReviewForm, parseReviewList } from './data/parseReviews';
import {
  activeKey,
  buildPayload,
  emptyDraft,
  parseDraft,
  remaining,
  setAnswer,
  setOpen,
  setOverall,
} from './data/reviewDraft';
import { questionText, sections } from './model/formVM';
import { cta } from './model/listVM';

const body = {
  assignment_id: 'f',
  person: {},
  questions: [{ key: 'a', group: 'role' }, { key: 'b', group: 'odd' }, {}],
  opens: [{ key: 'change' }],
};
const form = parseReviewForm(body)!;

test('a form that cannot be answered is no form, unless it is done', () => {
  const forms = [{ ok: false }, { questions: [] }, { questions: [], status: 'done' }].map((more) =>
    parseReviewForm({ ...body, ...more }),
  );
  expect(forms.map(Boolean)).toEqual([false, false, true]);
});

test('only what the form asks for counts and is sent', () => {
  const draft = setOpen(
    setOpen(setAnswer(setAnswer(emptyDraft(), 'foreign', 5), 'b', 2), 'keep', 'x'),
    'change',
    ' y ',
  );
  expect([remaining(form, draft), activeKey(form, draft), buildPayload(form, draft)]).toEqual([2, 'a', null]);
  expect(buildPayload(form, setOverall(setAnswer(draft, 'a', 4), 3))).toEqual({
    answers: { a: 4, b: 2 },
    overall: 3,
    keep: null,
    change: 'y',
  });
  expect(sections(form).map(({ heading }) => heading)).toEqual([null, 'review360.group_role_up']);
});

test('a stored draft keeps what is on the scale', () => {
  expect(parseDraft({ v: 1, answers: { a: 4, b: 9 }, overall: '3', keep: 1 })).toEqual({
    ...emptyDraft(),
    answers: { a: 4 },
  });
  expect(parseDraft({ v: 2 })).toBeNull();
});

test('the name takes the place of every token, as it is written', () => {
  expect(questionText({ ar: '[NAME] و[الاسم]', en: ' ' }, 'en', '$&')).toBe('$& و$&');
});

test('the manager’s form comes before a peer’s, and the idea last', () => {
  const items = (status: string) =>
    ['peers', 'leads_you'].map((group) => ({ assignment_id: group, group, status, person: {} }));
  const lists = [{ items: items('pending') }, { items: items('done') }, { items: items('done'), idea_done: true }, {}];
  expect(lists.map((list) => cta(parseReviewList(list)!)?.target)).toEqual([
    '/review360/form/leads_you',
    '/review360/idea',
    undefined,
    undefined,
  ]);
});
