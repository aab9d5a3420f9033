/*
 * Runs the report routes against a real server as several employees, and checks who is let in and
 * who sees money. One server serves the whole file, so what one case changes is still there for
 * the next.
 */
import { Workbook } from 'exceljs';
import { afterAll, beforeAll, expect, test } from 'vitest';

import { addDays } from '../../../../src/core/format/days';
import { type Server, startServer } from '../../createServer';
import { idOf } from '../../people';
import { baghdadDay } from '../../sampleTime';
import { testPhone } from '../../testPhone';

let server: Server;
// The void keeps the assigned server from being returned, since vitest takes a function returned
// from beforeAll for a teardown.
beforeAll(async () => void (server = await startServer()));
afterAll(async () => server.close());

const [LAYLA, OMAR, SARA, ZAINAB] = [1001, 1002, 1003, 1004];
const to = baghdadDay(Date.now());
const DAY = `from=${to}&to=${to}`;
const RESOLVE = 'team/client-flags/cf-1003/resolve';

// The order matters in the last three cases: Zainab is refused while the flag is still open, then
// Omar resolves it, and his second request shows that repeating does no harm. Counting both ends,
// the span from 31 days ago has 32 days, one too many.
test.each([
  [OMAR, 'GET', `daily/${idOf(SARA)}?${DAY}`, 200],
  [ZAINAB, 'GET', `daily/${idOf(SARA)}?${DAY}`, 404],
  [SARA, 'GET', `daily/me?${DAY}`, 200],
  [SARA, 'GET', `daily?${DAY}`, 404],
  [OMAR, 'GET', `daily?${DAY}&brand_id=b-other`, 422],
  [OMAR, 'GET', `daily?from=${addDays(to, -31)}&to=${to}`, 422],
  [LAYLA, 'GET', 'reviewers', 200],
  [OMAR, 'GET', 'reviewers', 403],
  [ZAINAB, 'POST', RESOLVE, 404],
  [OMAR, 'POST', RESOLVE, 200],
  [OMAR, 'POST', RESOLVE, 200],
])('%i asks %s %s: %i', async (who, method, path, status) => {
  expect((await testPhone(server, who).ask(method, `/field/${path}`)).status).toBe(status);
});

test('a supervisor’s workbook has the pieces, and no dinars', async () => {
  const heads = async (who: number) => {
    const { text } = await testPhone(server, who).ask('GET', `/field/team/export?${DAY}`, undefined, {
      'accept-language': 'en',
    });
    const { base64 } = JSON.parse(text) as { base64: string };
    const { worksheets } = await new Workbook().xlsx.load(Buffer.from(base64, 'base64') as never);
    return JSON.stringify(worksheets.map((sheet) => sheet.getSheetValues()));
  };
  // Shows that the head exists for somebody who may see money. Without this, a renamed column
  // would also let the check on Omar pass.
  expect(await heads(LAYLA)).toContain('IQD');
  const omar = await heads(OMAR);
  expect([omar.includes('Pieces'), omar.includes('IQD')]).toEqual([true, false]);
});
