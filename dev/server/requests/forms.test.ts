import { afterEach, beforeEach, expect, test } from 'vitest';

import type { Json } from '../area';
import { filesOf, storeFile } from '../core/files';
import { type Server, startServer } from '../createServer';
import { idOf } from '../people';
import { dayAt, monthAt } from '../sampleTime';
import { testPhone } from '../testPhone';

let server: Server;
beforeEach(async () => {
  server = await startServer();
});
afterEach(() => server.close());

function invoice(part: Json = {}): Json {
  const { state } = server;
  storeFile(state, { id: 'photo', mime: 'image/jpeg', bytes: Buffer.from('x'), readers: [1003] });
  Object.assign(filesOf(state).get('photo') ?? {}, { owner: idOf(1003) });
  return {
    client_name: 'صيدلية',
    invoice_date: dayAt(state),
    lines: [{ brand_id: 'b-cardeva', sku_code: 'CARD-5', pieces: 24 }],
    receipt_file_ids: ['photo'],
    ...part,
  };
}

test('an outside invoice is refused at the field that is wrong, and goes to the supervisor when it is right', async () => {
  const sara = testPhone(server, 1003);
  const send = async (part?: Json) => (await sara.change('outside_invoice.create', invoice(part))).body;
  const faults = async (part: Json) => (await send(part)).details['fields'];
  expect(await faults({ crm_client_id: 'nobody' })).toEqual([{ field: 'client', code: 'not_found' }]);
  expect(await faults({ invoice_date: `${monthAt(server.state, -2)}-10` })).toEqual([
    { field: 'decision', code: 'month_closed' },
  ]);
  expect(await faults({ invoice_date: dayAt(server.state, 1), lines: [] })).toEqual([
    { field: 'date', code: 'in_future' },
    { field: 'lines', code: 'required' },
  ]);
  expect((await send()).result.data).toMatchObject({ detail: { total_pieces: 24, step: 'supervisor' } });
});

test('a bonus change stands before the owner once, and his decision reaches the request', async () => {
  const [layla, basim] = [testPhone(server, 1001), testPhone(server, 1000)];
  const letter = {
    kind: 'bonus_change',
    body: 'x',
    starts_on: dayAt(server.state, 5),
    bonus_v2: {
      brand_ids: ['b-cardeva'],
      scope: 'items',
      items: [{ brand_id: 'b-cardeva', sku_id: null, name: 'Syrup' }],
      rows: { invoice: { current: 5, proposed: 0 }, vendaro: null },
    },
  };
  const file = async () => (await layla.change('hr_request.create', letter)).body.result;
  const [first, second] = [await file(), await file()];
  const waiting = async () => {
    const { waiting: items } = (await basim.ask('GET', '/rq/me')).body as unknown as { waiting: readonly Json[] };
    return items.map(({ id }) => id).filter((id) => id === first.id || id === second.id);
  };
  expect(new Set(await waiting())).toEqual(new Set([first.id, second.id]));
  expect(server.state.collections.get('approvals', idOf(1000), first.id)).toBeNull();

  // a bonus may also end
  expect((await basim.ask('POST', `/rq/bonus/${first.id}/decide`, { approve: true })).status).toBe(200);
  await layla.change('hr_request.cancel', { hr_request_id: second.id }, { version: second.version });
  const statuses = [first, second].map(
    ({ id }) => server.state.collections.get('requests', idOf(1001), id)?.data['status'],
  );
  expect([statuses, await waiting()]).toEqual([['approved', 'withdrawn'], []]);
  const refused = await testPhone(server, 1003).change('hr_request.create', letter);
  expect(refused.body.details['fields']).toContainEqual({ field: 'kind', code: 'not_allowed' });
});
