import { getDb } from '@/core/storage/offlineDb';
import { outboxChanged } from '@/core/sync/outbox/outbox';
import { quickStartCheck } from '@/features/field/workday/checkIn';
import { visitClientOf } from '@/features/field/workday/crmVisit';
import { endVisitLocal, startVisitLocal } from '@/features/field/workday/localVisits';
import { startVisit } from '@/features/field/workday/visit/startVisit';
import { network } from '@/platform/network/network.node';

import { signedInApp } from '../../server/signedInApp';
import { type Figure, median, pair } from '../measure';

const WAITING = [5, 2000];
const client = { id: 'next', name: 'صيدلية دجلة', lat: 33.3158, lng: 44.3471 };

/** Leaves so many rows in the queue: the starts and ends of visits that are all still on the phone. */
function fill(rows: number): void {
  getDb().transaction(() => {
    getDb().exec('DELETE FROM sync_outbox; DELETE FROM local_visits');
    outboxChanged(null);
    for (let at = 0; at < rows / 2; at++) {
      const { id } = startVisitLocal({ client: visitClientOf({ ...client, id: `client-${at}` })!, start: null });
      endVisitLocal(id, { fields: { notes: 'طلب نماذج إضافية' } });
    }
  });
}

/** The whole tap: the check for a second visit that day, the visit on disk, and its row in the queue. */
async function timeOfStart(): Promise<number> {
  const start = performance.now();
  await quickStartCheck(client);
  const { visit } = await startVisit({ client, deferFix: true });
  const time = performance.now() - start;
  getDb().run('DELETE FROM local_visits WHERE id = ?', [visit.id]);
  getDb().run('DELETE FROM sync_outbox WHERE seq = (SELECT max(seq) FROM sync_outbox)');
  await new Promise((resolve) => setTimeout(resolve)); // what goes on behind the tap is not the next one's
  return time;
}

export async function figures(): Promise<Figure[]> {
  network.change({ connected: false, reachable: false });
  const app = await signedInApp(1003);
  const times = WAITING.map(() => [] as number[]);
  // by turns, so that whatever else the machine does slows both
  for (let round = 0; round < 4; round++) {
    for (const [at, rows] of WAITING.entries()) {
      fill(rows);
      for (let tap = 0; tap < 80; tap++) times[at]?.push(await timeOfStart());
    }
  }
  await app.stop();
  network.change({ connected: true, reachable: true });
  return pair('ms', ['a visit started, 5 rows waiting', 'a visit started, 2,000 rows waiting'], times.map(median));
}
