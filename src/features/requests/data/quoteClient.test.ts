import { expect, test } from 'vitest';

import { createFakeClock } from '@/platform/clock/fakeClock';

import { createQuoteClient, parseQuote, QUOTE_DEBOUNCE_MS, type QuoteState } from './quoteClient';

type Answer = { readonly status: number; readonly body: unknown };
const QUOTE = { route: [{ step: 'manager' }], reasons: ['day_off'], working_days: 2 };
const day = (date: string) => ({ leaveType: 'annual', from: date, to: date });

function server(isOnline = true) {
  const clock = createFakeClock();
  const asked: string[] = [];
  const answers: ((answer: Answer | null) => void)[] = [];
  const states: QuoteState[] = [];
  const client = createQuoteClient(
    {
      get(path) {
        asked.push(path);
        return new Promise((resolve, reject) => {
          answers.push((answer) => (answer ? resolve(answer) : reject(new Error('network'))));
        });
      },
      isOnline: () => isOnline,
      setTimer: clock.after,
    },
    (state) => states.push(state),
  );
  const settle = () => clock.advance(QUOTE_DEBOUNCE_MS);
  return { asked, answers, client, settle, seen: () => states.splice(0).map(({ status }) => status), states };
}

test('days that settle are asked for once, and only the last answer counts', async () => {
  const { asked, answers, client, settle, seen } = server();
  client.update(day('2026-05-01'));
  client.update(day('2026-05-02'));
  client.update(day('2026-05-02'));
  await settle();
  expect(asked).toEqual(['/leave/quote?leave_type=annual&from=2026-05-02&to=2026-05-02']);
  client.update(day('2026-05-03'));
  await settle();
  answers[1]?.({ status: 200, body: QUOTE });
  await settle();
  answers[0]?.({ status: 200, body: QUOTE });
  await settle();
  expect(seen()).toEqual(['loading', 'loading', 'loading', 'ok']);
  client.update(null);
  client.update(day('2026-5-1'));
  client.update(day('2026-05-04'));
  await settle();
  client.dispose(); // the form is closed
  answers[2]?.({ status: 200, body: QUOTE });
  await settle();
  expect([seen(), asked.length]).toEqual([['idle', 'idle', 'loading'], 3]);
});

test.each<[string, Answer | null, QuoteState['status']]>([
  ['a refusal of the days', { status: 422, body: { details: { fields: [{ field: 'to', code: 'x' }] } } }, 'invalid'],
  ['an odd answer', { status: 200, body: { working_days: 'two' } }, 'unavailable'],
  ['a broken server', { status: 500, body: null }, 'unavailable'],
  ['no answer', null, 'unavailable'],
])('after %s the form goes on', async (_, answer, status) => {
  const { answers, client, settle, states } = server();
  client.update(day('2026-05-01'));
  await settle();
  answers[0]?.(answer);
  await settle();
  expect(states.at(-1)).toMatchObject(status === 'invalid' ? { status, fields: [{ field: 'to' }] } : { status });
});

test('without a line nothing is asked', async () => {
  const { asked, client, settle, seen } = server(false);
  client.update(day('2026-05-01'));
  await settle();
  expect([seen(), asked]).toEqual([['unavailable'], []]);
  expect(parseQuote({ ...QUOTE, parts: [{ from: 'a', to: 'b', year: 2027 }, {}] })).toMatchObject({
    balance_after: null,
    parts: [{ year: 2027, working_days: 0 }],
  });
});
