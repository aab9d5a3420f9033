import { afterEach, beforeEach, expect, test } from 'vitest';

import { type Server, startServer } from '../createServer';
import { testPhone } from '../testPhone';

let server: Server;
let phone: ReturnType<typeof testPhone>;
beforeEach(async () => {
  server = await startServer();
  phone = testPhone(server, 1003);
});
afterEach(() => server.close());

const YEAR = new Date().getUTCFullYear() + 1;
const annual = (from: string, to = from) => ({ leave_type: 'annual', from: `${YEAR}-${from}`, to: `${YEAR}-${to}` });
const quote = async (asked: Record<string, string>) =>
  JSON.parse((await phone.ask('GET', `/leave/quote?${new URLSearchParams(asked).toString()}`)).text) as unknown;

test('a quote names who decides and what the leave costs, one part a year', async () => {
  expect(await quote(annual('06-01', '06-02'))).toMatchObject({
    route: [{ step: 'manager', approver_name: { en: 'Omar Nasser' } }],
    reasons: ['short_rule_within'],
  });
  const overNewYear = { ...annual('12-30'), to: `${YEAR + 1}-01-04` };
  expect(await quote(overNewYear)).toMatchObject({ parts: [{ year: YEAR }, { year: YEAR + 1 }] });
  const { body } = await phone.change('leave.create', overNewYear);
  expect(body.result.data).toMatchObject({ detail: { to: `${YEAR}-12-31` } });
  expect(await quote(annual('12-31'))).toMatchObject({ details: { fields: [{ field: 'from', code: 'overlap' }] } });
});

test('a leave is withdrawn until somebody has decided', async () => {
  const first = (await phone.change('leave.create', annual('06-01'))).body.result;
  const cancel = (id: string, version: number) => phone.change('leave.cancel', { leave_id: id }, { version });
  expect((await cancel(first.id, 9)).body.error).toBe('conflict');
  expect((await cancel(first.id, first.version)).body.result).toMatchObject({ status: 'withdrawn' });
  const second = (await phone.change('leave.create', annual('06-01'))).body.result;
  await phone.ask('POST', '/__control/requests/decide', { id: second.id });
  const late = await cancel(second.id, second.version);
  expect([late.status, late.body]).toMatchObject([
    409,
    { error: 'already_decided', details: { current: { version: 2 } } },
  ]);
});

test.each([
  ['a long sick leave without its report', { leave_type: 'special_paid', special_reason: 'sickness' }, 'medical'],
  ['a photo that nobody has sent', { leave_type: 'work_leave', file_ids: ['f-0'] }, 'photos'],
  ['an unknown kind', { leave_type: 'sabbatical' }, 'kind'],
])('%s is refused by its field', async (_, more, field) => {
  const { status, body } = await phone.change('leave.create', { ...annual('07-01', '07-08'), ...more });
  expect([status, body.details]).toMatchObject([422, { fields: [{ field }] }]);
});
