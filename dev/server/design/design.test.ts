/*
 * Checks against a running test server who can see and change a design request, first through the
 * manager's approval, then through a designer who acts for somebody. Each test starts a server of
 * its own, so bookings and decisions do not carry over.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';

import { startServer } from '../createServer';
import { CARDEVA, idOf } from '../people';
import { testPhone } from '../testPhone';

let server: Awaited<ReturnType<typeof startServer>>;
beforeEach(async () => void (server = await startServer()));
afterEach(() => server.close());

const phones = (...numbers: number[]) => numbers.map((no) => testPhone(server, no));
const json = ({ text }: { text: string }) => JSON.parse(text) as Record<string, never>;

test('a request of the pool reaches the studio only through its manager, who may read it and no more', async () => {
  const [dina, layla, maryam, omar] = phones(1025, 1001, 1045, 1002);
  const categories: { earliest: string }[] = json(await dina!.ask('GET', '/design/catalog'))['categories']!;
  // The body names 'other', and its day comes from the last catalogue entry, so the two must stay
  // the same category.
  const body = {
    brand_id: CARDEVA.id,
    category: 'other',
    description: 'Something new',
    brand_level: true,
    requested_by_date: categories.at(-1)?.earliest,
  };
  const { id } = (await dina!.change('design_request.create', body)).body.result;
  const inStudio = async () => (await maryam!.ask('GET', `/design/studio/requests/${id}`)).status;
  expect(await inStudio()).toBe(404);
  // The first request already holds its place while it waits for the manager, so the same day is
  // refused.
  expect((await dina!.change('design_request.create', body)).body.details['fields']).toMatchObject([
    { field: 'requested_by_date' },
  ]);
  await layla!.change('approval.decide', { entity_ref: `design_request:${id}`, decision: 'approve' }, { version: 1 });
  expect(await inStudio()).toBe(200);
  expect(json(await layla!.ask('GET', `/design/requests/${id}`))['read_only']).toBe(true);
  // Reading does not bring the right to cancel. Both answers are 404 and not 403, as for a request
  // that does not exist.
  expect([
    (await layla!.ask('POST', `/design/requests/${id}/cancel`, {})).status,
    (await omar!.ask('GET', `/design/requests/${id}`)).status,
  ]).toEqual([404, 404]);
});

test('only a designer acts for somebody, and with no more than that person may do', async () => {
  const [layla, maryam] = phones(1001, 1045);
  const forOmar = { 'x-tarvo-acting-for': idOf(1002) };
  // In the order of the statuses below. The designer gets the overview but not the boosts, as the
  // rights of the person acted for decide.
  const asked = [
    layla!.ask('GET', '/design/overview', undefined, forOmar),
    maryam!.ask('GET', '/design/overview', undefined, forOmar),
    maryam!.ask('GET', '/design/boosts', undefined, forOmar),
    layla!.change('design_request.create', { acting_for: idOf(1002) }),
  ];
  expect((await Promise.all(asked)).map(({ status }) => status)).toEqual([403, 200, 404, 403]);
});
