import { salesPaths } from '@/features/sales/apiPaths';
import { salesSource } from '@/features/sales/source';
import type { TargetsOp } from '@/features/targets/board/data/draft';
import { opRequest } from '@/features/targets/board/data/opRequest';
import { targetsWrite } from '@/features/targets/data/targetsWrite';

import type { State } from '../area';
import { addMonths } from '../company/calendar';
import { recordFor, setTarget, targetOf } from '../company/targets';
import { GASTERA, idOf, personOf } from '../people';
import { monthAt } from '../sampleTime';
import { teamSettingsOf } from '../targets/settings';
import type { AreaWrites } from './sample';

const [LAYLA, SARA, ZAINAB] = [1001, 1003, 1004];
const SKU = 'GAST-20';

const saraOn = (state: State, month = monthAt(state)) => targetOf(state, personOf(state, SARA), SKU, month)?.pieces;

/** Works out what the change would do, as its review does, and then saves it. */
async function reviewed(op: TargetsOp, state: State, client_uuid: string) {
  const request = (sending: { preview_token?: string; client_uuid?: string }) =>
    opRequest(op, GASTERA.id, monthAt(state), { dry_run: !sending.client_uuid, ...sending });
  const dry = request({});
  const answer = await salesSource.write('POST', dry.path, dry.body, { quiet: true });
  const { preview_token } = Object(answer.kind === 'ok' && answer.body) as { preview_token: string };
  const { path, body } = request({ preview_token, client_uuid });
  return targetsWrite(salesSource, 'POST', path, body);
}

/** Two changes to Sara's month, which is another before each of them. */
const review = (ops: (state: State) => readonly [TargetsOp, TargetsOp], words: (state: State) => [number, number]) => ({
  who: LAYLA,
  async make(n: number, state: State) {
    setTarget(state, { holder: idOf(SARA), sku: SKU, scope: 'month', month: monthAt(state) }, 900 + n, idOf(LAYLA));
    const [first, corrected] = ops(state);
    return {
      first: await reviewed(first, state, `${first.kind} ${n}`),
      corrected: await reviewed(corrected, state, `${first.kind} ${n} corrected`),
      shown: async () => [saraOn(state)],
      words: words(state),
    };
  },
});
const figure = (pieces: number): TargetsOp => ({
  kind: 'rep',
  employee_id: idOf(SARA),
  scope: 'month',
  skus: [{ sku_code: SKU, pieces }],
});
const copyOf = (state: State, pct_change: number | null): TargetsOp => ({
  kind: 'copy',
  from_period: addMonths(monthAt(state), -1),
  pct_change,
});

export const targets: AreaWrites = {
  samples: {
    'POST /sales/targets': {
      who: LAYLA,
      make(n, state) {
        const words = [500 + n, 600 + n] as const;
        const save = (pieces: number) =>
          targetsWrite(salesSource, 'POST', salesPaths.saveTargets, {
            employee_id: idOf(SARA),
            scope: 'month',
            period: monthAt(state),
            skus: [{ sku_code: SKU, pieces }],
          });
        return { first: save(words[0]), corrected: save(words[1]), shown: async () => [saraOn(state)], words };
      },
    },
    'POST /sales/targets/brand': {
      who: LAYLA,
      make(n, state) {
        const words = [50 + n, 60 + n] as const;
        const save = (pieces: number) =>
          targetsWrite(salesSource, 'POST', salesPaths.saveBrand, {
            brand_id: GASTERA.id,
            period: monthAt(state),
            skus: [{ sku_code: SKU, pieces }],
          });
        const shown = async () => [recordFor(state, GASTERA.id, SKU, monthAt(state))?.pieces];
        return { first: save(words[0]), corrected: save(words[1]), shown, words };
      },
    },
    'PUT /sales/team-settings': {
      who: LAYLA,
      make(n, state) {
        const { people } = teamSettingsOf(state).editing;
        people.delete(idOf(ZAINAB));
        const turn = (value: boolean) =>
          targetsWrite(salesSource, 'PUT', salesPaths.teamSettings, {
            key: 'targets_edit',
            scope: 'person',
            employee_id: idOf(ZAINAB),
            value,
            client_uuid: `setting ${n} ${value}`,
          });
        const shown = async () => [people.get(idOf(ZAINAB))];
        return { first: turn(true), corrected: turn(false), shown, words: [true, false] };
      },
    },
    'POST /sales/targets/bulk': review(
      () => [figure(700), figure(800)],
      () => [700, 800],
    ),
    'POST /sales/targets/copy': review(
      (state) => [copyOf(state, null), copyOf(state, 10)],
      (state) => {
        const last = saraOn(state, addMonths(monthAt(state), -1)) ?? 0;
        return [last, Math.round(last * 1.1)];
      },
    ),
  },
};
