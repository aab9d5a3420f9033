/*
 * Keeps the founders' saved reports in one list per state and answers the routes that list, add
 * and delete them. The list starts with a single sample. An added report is checked for its key
 * and its name, made inside `once` and put at the front, so the newest-first order holds without
 * sorting.
 */
import { randomUUID } from 'node:crypto';

import { recordOf, trimmedOf } from '../../../src/core/feature/parse';
import { isReportKey, type ReportKey } from '../../../src/features/founders/report-wire/reportKeys';
import { type Json, perState } from '../area';
import { nowOf } from '../company/calendar';
import { once } from '../http/once';
import { refuseFields } from '../http/refuse';
import { type Person, personOf } from '../people';
import { isoAt } from '../sampleTime';
import { forFounders } from './forFounders';

interface Saved {
  readonly id: string;
  readonly key: ReportKey;
  readonly name: string;
  readonly filters: Json;
  readonly period: unknown;
  readonly created_by: { readonly name: string; readonly name_ar: string };
  readonly created_at: string;
}

const makerOf = ({ name }: Person) => ({ name: name.en, name_ar: name.ar });

/** The founders share them, the newest first. */
const savedOf = perState((state): Saved[] => [
  {
    id: randomUUID(),
    key: 'sales',
    name: 'مبيعات أربيل هذا الشهر',
    filters: { store: '20' },
    period: { rule: 'this_month' },
    created_by: makerOf(personOf(state, 1090)),
    created_at: isoAt(state, -12, '10:20'),
  },
]);

export const savedRoutes = [
  forFounders('GET', '/founders/saved', ({ state }) => ({ body: { saved: savedOf(state) } })),
  forFounders('POST', '/founders/saved', ({ state, caller: { person }, body }) => {
    const [key, name] = [body['key'], trimmedOf(body['name'])];
    // The first fault ends the request, so a body with a bad key and no name hears only about the
    // key.
    if (!isReportKey(key)) return refuseFields([{ field: 'key', code: 'invalid' }]);
    if (!name) return refuseFields([{ field: 'name', code: 'required' }]);
    // The insertion sits inside the callback, so when `once` answers from an earlier call with the
    // same `client_uuid`, the list does not grow.
    const saved = once(state, person, body['client_uuid'], () => {
      const fresh: Saved = {
        id: randomUUID(),
        key,
        name,
        filters: recordOf(body['filters']),
        period: body['period'] ?? null,
        created_by: makerOf(person),
        created_at: nowOf(state),
      };
      savedOf(state).unshift(fresh);
      return fresh;
    });
    return { body: { saved } };
  }),
  forFounders('DELETE', '/founders/saved/:id', ({ state }, { id }) => {
    const all = savedOf(state);
    const at = all.findIndex((saved) => saved.id === id);
    // For an unknown id `at` is -1, and `splice(-1, 1)` would remove the last report in the list.
    // The answer is 204 either way.
    if (at >= 0) all.splice(at, 1);
    return { status: 204 };
  }),
];
