/*
 * Times a plan's way from a server answer to the local store and back, for 50 and 500 rows. Each
 * run stages the answer, pulls it, and reads it from the phone's own copy.
 */
import { pullPlan, readLocalPlan } from '@/features/field/plan/data/ownPlan';

import { clientIdOf } from '../../server/company/clientId';
import { clientName } from '../../server/company/seed/clientNames';
import { idOf } from '../../server/people';
import { signedInApp } from '../../server/signedInApp';
import { type Figure, median, pair } from '../measure';

const [FROM, TO] = ['2030-03-10', '2030-03-29'];

/**
 * Days run from 10 to 29, so every row falls inside FROM to TO; 500 rows make 25 a day.
 */
const rowOf = (n: number) => ({
  id: `plan-${n}`,
  client_id: clientIdOf(n),
  planned_date: `2030-03-${10 + (n % 20)}`,
  client: { name: clientName('doctor', n).en },
});

export async function figures(): Promise<Figure[]> {
  const app = await signedInApp(1003);
  async function read(size: number): Promise<number> {
    const body = Array.from({ length: size }, (_, n) => rowOf(n));
    const times: number[] = [];
    for (let run = 0; run < 9; run++) {
      // Staged again before each pull and outside the timer.
      app.controls.fail({ path: '/rest/v1/crm_planned_visits', status: 200, body });
      const start = performance.now();
      await pullPlan(idOf(1003), FROM, TO);
      // The read is both part of the time and the proof that no row was lost.
      if (readLocalPlan(FROM, TO).length !== size) throw new Error('the plan is not whole');
      times.push(performance.now() - start);
    }
    return median(times);
  }
  try {
    await read(50); // warms the engine
    return pair('ms', ['a plan of 50 rows', 'of 500 rows'], [await read(50), await read(500)]);
  } finally {
    await app.stop();
  }
}
