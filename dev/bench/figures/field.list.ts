/*
 * Times reading the first offline page of a client list at 150 and 1,500 clients. The signed-in
 * app is given a staged pack, refreshFieldPack stores it, and only the later reads by
 * offlineListPage are timed.
 */
import { offlineListPage } from '@/features/field/client-desk/data/myList';
import { refreshFieldPack } from '@/features/field/clientbook/fieldPack';

import { clientIdOf } from '../../server/company/clientId';
import { clientName } from '../../server/company/seed/clientNames';
import { signedInApp } from '../../server/signedInApp';
import { type Figure, median, pair, timeOf } from '../measure';

const DAY_MS = 86_400_000;

function clientOf(n: number) {
  const { ar, en } = clientName('doctor', n);
  const last_visit_at = new Date(Date.now() - (n % 120) * DAY_MS).toISOString();
  return { id: clientIdOf(n), name: en, arabic_name: ar, kind: 'doctor', list_status: 'mine', last_visit_at };
}

export async function figures(): Promise<Figure[]> {
  const app = await signedInApp(1003);
  async function firstPage(size: number): Promise<number> {
    const clients = Array.from({ length: size }, (_, n) => clientOf(n));
    // Despite the name fail, this stages a status 200 answer with the clients as its body; it must
    // be set before the refresh that fetches it.
    app.controls.fail({ path: '/field/offline-pack', status: 200, body: { clients } });
    await refreshFieldPack({ force: true });
    // Stops the run if the pack was not taken in full, as a shorter list would give a flattering
    // time.
    if (offlineListPage('main', '', 0)?.counts.all !== size) throw new Error('the pack is not whole');
    return median(Array.from({ length: 300 }, () => timeOf(() => void offlineListPage('main', '', 0))));
  }
  try {
    await firstPage(150); // warms the engine
    const times = [await firstPage(150), await firstPage(1500)];
    return pair('ms', ['first offline page of 150 clients', 'of 1,500 clients'], times);
  } finally {
    await app.stop();
  }
}
