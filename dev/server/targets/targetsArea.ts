/*
 * Assembles the routes, starting data and test controls for sales targets. The matrix routes read
 * under the view capability, while the bulk and copy routes need the edit one and hand the body to
 * operate. Both matrix routes go through matrixFor, and the plural one answers for each pairing of
 * brand and period: two brands and three periods give six matrices, grouped by brand. The controls
 * write straight to the state through setTarget, without passing a route's capability check.
 */
import type { Area, State } from '../area';
import { addMonths } from '../company/calendar';
import { productOf, productsOf } from '../company/products';
import { setTarget, targetRecordsOf } from '../company/targets';
import { signedIn } from '../http/route';
import { served, serves } from '../http/served';
import { notify } from '../inbox/notify';
import { DERMALIN, idOf, type Person, personOf } from '../people';
import { momentAt, monthAt } from '../sampleTime';
import { editorRoutes } from './editorRoutes';
import { matrixOf } from './matrix';
import { operate } from './operations';
import { overviewRoutes } from './overview';
import { targetCapabilities } from './rights';
import { teamSettingsRoutes } from './teamSettings';

const [VIEW, EDIT] = ['targets.view', 'targets.edit'];
/**
 * Months run from 01 to 12, so 2025-00 and 2025-13 don't match.
 */
const MAY_BE = /^\d{4}-(0[1-9]|1[0-2])$/;

/**
 * An absent or malformed month becomes the present one, and a malformed base is left out rather
 * than refused. Whether the caller may edit is worked out here and passed on, so a reader with
 * only the view right still gets a matrix.
 */
const matrixFor = (state: State, caller: Person, brandId: string | null, month: string | null, base?: string | null) =>
  matrixOf(state, caller, serves(state, caller, EDIT), {
    brandId,
    month: MAY_BE.test(month ?? '') ? String(month) : monthAt(state),
    ...(base && MAY_BE.test(base) && { base }),
  });

/**
 * The kind is both the end of the path and the operation's name, so the two can't drift apart.
 */
const change = (kind: 'bulk' | 'copy') =>
  served(
    EDIT,
    signedIn('POST', `/sales/targets/${kind}`, ({ state, caller, body }) => ({
      body: operate(state, caller.person, kind, body),
    })),
  );

/** The targets of representatives and teams: who sees them, and who may change them. */
export const targetsArea: Area = {
  name: 'targets',
  assumed: { names: ['/functions/v1/app-sales/summary'], fields: ['/sales/team-settings'] },
  capabilities: targetCapabilities,
  routes: [
    ...editorRoutes,
    ...overviewRoutes,
    ...teamSettingsRoutes,
    served(
      VIEW,
      signedIn('GET', '/sales/targets/matrix', ({ state, caller, query }) => ({
        body: matrixFor(state, caller.person, query.get('brand_id'), query.get('period'), query.get('base_period')),
      })),
    ),
    served(
      VIEW,
      signedIn('GET', '/sales/targets/matrices', ({ state, caller, query }) => ({
        body: {
          matrices: (query.get('brand_ids') ?? '')
            .split(',')
            .flatMap((brand) =>
              (query.get('periods') ?? '').split(',').map((month) => matrixFor(state, caller.person, brand, month)),
            ),
        },
      })),
    ),
    change('bulk'),
    change('copy'),
  ],
  seed(state) {
    // The notice speaks of the month after the present one.
    const params = { brand_id: DERMALIN.id, brand: DERMALIN.name, month: addMonths(monthAt(state), 1) };
    const notice = { kind: 'targets.unset', category: 'sales', params };
    notify(state, idOf(1001), notice, momentAt(state, -1, '09:30'));
  },
  controls: {
    /** `{employee, sku, pieces}`: a colleague sets this month's target meanwhile. */
    set: (state, { employee, sku, pieces }) =>
      setTarget(
        state,
        { holder: idOf(String(employee)), sku: String(sku), scope: 'month', month: monthAt(state) },
        Number(pieces),
        idOf(1001),
      ),
    /** `{reps}`: so many more representatives under Omar, who sell what Sara sells. */
    fill(state, { reps }) {
      // Sara is the pattern: the copies keep her team, manager and brands, and differ in id,
      // number, name and photo.
      const sara = personOf(state, 1003);
      for (let at = 1; at <= Number(reps); at++) {
        const [id, name] = [idOf(5000 + at), { ar: `مندوب ${at}`, en: `Representative ${at}` }];
        // The cast opens the people map for writing. Ids start at 5001, so a second call with the
        // same count replaces the same people instead of adding more.
        (state.people as Map<string, Person>).set(id, { ...sara, id, no: 5000 + at, name, photoVersion: null });
        for (const { sku } of productsOf(sara.brands))
          setTarget(state, { holder: id, sku, scope: 'standing', month: monthAt(state) }, 100 + at, idOf(1001));
      }
    },
    /** `{brand, month?}`: nobody has a target of that brand in the month. */
    clear(state, { brand, month = monthAt(state) }) {
      // The filter builds its list before the first write, so setting targets doesn't disturb the
      // loop. A holder with several records for one product simply gets the same 0 again.
      for (const { holder, sku } of targetRecordsOf(state).filter((record) => productOf(record.sku).brand === brand))
        setTarget(state, { holder, sku, scope: 'month', month: String(month) }, 0, idOf(1001));
    },
  },
};
