import { expect, test } from 'vitest';

import { DAY_MS } from '../../../../src/core/format/days';
import { startServer } from '../../createServer';
import { dayAt } from '../../sampleTime';
import { testPhone } from '../../testPhone';

test('a reminder comes once, on its day, and leads to the mark', async () => {
  const server = await startServer();
  const reminders = async () => {
    const phone = testPhone(server, 1002); // a token does not last for a day
    await phone.ask('GET', '/bootstrap');
    const { body } = await phone.ask('GET', '/sync/inbox');
    return body.items
      .filter(({ data }) => data['kind'] === 'field.visit_reminder')
      .map(({ data }) => data['entity_ref']);
  };
  const mark = { visit_id: 'v-1003-2', mark: 'follow_up', remind_on: dayAt({ now: Date.now }, 1) };
  const { body } = await testPhone(server, 1002).ask('PUT', '/field/visit-marks', JSON.stringify(mark));
  const { my_mark } = body as unknown as { my_mark: { id: string } };
  expect(await reminders()).toEqual([]);
  server.controls.setClock({ offsetMs: DAY_MS });
  expect([await reminders(), await reminders()]).toEqual([[`visit_mark:${my_mark.id}`], [`visit_mark:${my_mark.id}`]]);
  await server.close();
});
