/*
 * Runs the app's own parsers, payload builders and readers against a started server, so that both
 * sides have to agree on the shape of requests and answers. The first group talks to the server as
 * the manager (1001) and the owner (1000); the second runs a signed-in app and makes its calls
 * fail on demand. The fixed ids, such as 5 and 12, are requests from the seeded samples.
 */
import { afterEach, beforeEach, describe, expect, test } from 'vitest';

import { realReadPorts } from '@/core/feature/readPorts';
import { useAuthStore } from '@/core/session/sessionStore';
import { parseFmsDetail, parseFmsOptions } from '@/features/requests/to-owner/data/fmsRecords';
import { parseIncDetail } from '@/features/requests/to-owner/data/incRecords';
import { errorKeyOf } from '@/features/requests/to-owner/data/rqError';
import { amountRows, incDecidePayload, totalFromPct } from '@/features/requests/to-owner/model/incentive';
import { defaultBatches, fmsCreateBody, fmsDecidePayload } from '@/features/requests/to-owner/model/samples';
import { rqGet } from '@/features/requests/to-owner/reads';
import { fetchSummary, storedSummary } from '@/features/requests/to-owner/storedSummary';
import { EMPTY_RQ, parseRqMe } from '@/features/requests/to-owner/summary';

import { type Server, startServer } from '../createServer';
import { signedInApp } from '../signedInApp';
import { testPhone } from '../testPhone';

describe('what a country manager asks the owner for', () => {
  let server: Server;
  // A new server for each test, because filing and deciding change its state.
  beforeEach(async () => {
    server = await startServer();
  });
  afterEach(() => server.close());

  test('samples are filed once, approved from the stock, and both see it', async () => {
    const [manager, owner] = [testPhone(server, 1001), testPhone(server, 1000)];
    const { months, brands } = parseFmsOptions((await manager.ask('GET', '/rq/fms/options')).body);
    // The seeded samples requests are for b-cardeva, so this brand has none of its own yet.
    const brand = brands.find(({ id }) => id === 'b-gastera');
    const item = brand?.items[0]?.item_no ?? '';
    const draft = { brand_id: brand?.id ?? '', month: months[0] ?? '', qtys: { [item]: 30 }, order: [item] };
    // Each call sends the same client_ref, which is how the server can tell a repeat from a second
    // request.
    const file = () => manager.ask('POST', '/rq/fms', { client_ref: 'ref-1', ...fmsCreateBody(draft, '') });
    const { id } = (await file()).body as unknown as { id: string };
    expect((await file()).body).toEqual({ id }); // the first answer may have been lost

    const path = `/rq/fms/${id}`;
    const read = async (phone: typeof owner) => parseFmsDetail((await phone.ask('GET', path)).body);
    const asked = await read(owner);
    // The owner grants 20 of the 30 asked for, so the approved quantity read back later can't be
    // mistaken for the asked one.
    const lines = asked.lines.map((line) => ({
      item_no: line.item_no,
      qty: 20,
      picks: defaultBatches(line.stock ?? [], 20),
    }));
    // The manager tries first, while the request is still pending, so the refusal is about who
    // decides and not about a decision already made.
    expect((await manager.ask('POST', `${path}/decide`, fmsDecidePayload(lines, ''))).status).toBe(403);
    expect((await owner.ask('POST', `${path}/decide`, fmsDecidePayload(lines, ''))).status).toBe(200);
    // A decision is final: even the owner can't turn an approval into a rejection.
    const second = await owner.ask('POST', `${path}/decide`, { approve: false });
    expect([second.status, second.body.error]).toEqual([409, 'invalid_transition']);

    const decided = await read(manager);
    expect([decided.status, decided.lines[0]?.approved, decided.can_decide]).toEqual(['approved', 20, false]);
    const { mine } = parseRqMe((await manager.ask('GET', '/rq/me')).body);
    expect(mine.find((each) => each.id === id)?.status).toBe('approved');
    // With a new client_ref this is a request of its own, and the approved one for the same brand
    // and month stands in its way.
    const again = await manager.ask('POST', '/rq/fms', { client_ref: 'ref-2', ...fmsCreateBody(draft, '') });
    expect(again.body.error).toBe('already_approved');
  });

  test('typed incentives arrive as they were typed', async () => {
    const owner = testPhone(server, 1000);
    const read = async () => parseIncDetail((await owner.ask('GET', '/rq/inc/5')).body);
    const asked = await read();
    const first = asked.lines[0]?.employee_id ?? '';
    // 0.4 differs from the percent the request was filed with, and 123,456 is no multiple of
    // 1,000, so an amount worked out again by the rule would show up as a difference.
    const rows = amountRows(totalFromPct(asked.sales, 0.4), asked.lines, { [first]: 123_456 });
    await owner.ask('POST', '/rq/inc/5/decide', incDecidePayload(0.4, rows, ''));
    const { status, lines } = await read();
    expect([status, ...lines.map(({ amount }) => amount)]).toEqual(['approved', ...rows.map(({ amount }) => amount)]);
  });
});

describe('on the phone', () => {
  test('the summary outlives the network, and leaves with the right to it', async () => {
    const app = await signedInApp(1001);
    try {
      const summary = await fetchSummary();
      expect(summary.can_fms).toBe(true);
      // A lost connection brings back the stored summary, marked as such; the 403 further down
      // must also delete what was stored.
      app.controls.fail({ path: '/rq/me', drop: 'before' });
      expect(await fetchSummary()).toEqual({ ...summary, isStored: true });
      app.controls.fail({ path: '/rq/me', status: 403, body: { error: 'forbidden' } });
      expect(await fetchSummary()).toBe(EMPTY_RQ);
      expect(storedSummary()).toBeNull();
    } finally {
      await app.stop();
    }
  });

  test('a page that opens before the session has a token gets one', async () => {
    const app = await signedInApp(1001);
    try {
      useAuthStore.setState({ accessToken: null });
      // Request 11 is the approved one before 12. Its lines were granted 80, 60 and 0, which makes
      // 140.
      expect(parseFmsDetail(await rqGet('/rq/fms/12')).previous?.total).toBe(140);
    } finally {
      await app.stop();
    }
  });

  test('a refusal has its own words', async () => {
    const app = await signedInApp(1001);
    try {
      // Turns the outcome into one word: done when the call succeeds, else the key of the error's
      // text.
      const words = (work: Promise<unknown>) => work.then(() => 'done', errorKeyOf);
      const post = (path: string, body: object) => words(realReadPorts.request('POST', path, body));
      // Year 0 is not among the quarters on offer, so the server refuses the field.
      const quarter = { client_ref: 'r', brand_id: 'b-dermalin', year: 0, quarter: 1 };
      expect(await post('/rq/inc', quarter)).toBe('err_check');
      // The first withdrawal ends the pending state of request 12, so the same call again finds it
      // changed.
      expect(await post('/rq/fms/12/withdraw', {})).toBe('done');
      expect(await post('/rq/fms/12/withdraw', {})).toBe('err_changed');
      app.controls.fail({ path: '/rq/fms/12', drop: 'before' });
      expect(await words(rqGet('/rq/fms/12'))).toBe('err_offline');
    } finally {
      // Stops the app even when an expectation fails, so the next test starts with its own.
      await app.stop();
    }
  });
});
