import {
  type JsonRecord,
  listOf,
  numberOf,
  oneOf,
  recordOf,
  recordOrNull,
  recordsOf,
  trimmedOf,
} from '@/core/feature/parse';
import { pathOf, withQuery } from '@/core/net/paths';

import { ALERT_KINDS, type AlertKind } from '../data/alertKinds';
import { boardWrite } from '../data/foundersWrite';
import { OF_TODAY, useLive } from '../data/get';
import { foundersKeys } from '../data/keys';
import { idOf, iso, listIn, type PerStore, perStore } from '../data/readers';

const STATES = ['open', 'done', 'hidden', 'resolved'] as const;
const LEAST_URGENT = 4;

export interface FoundersAlert {
  readonly id: string;
  readonly kind: AlertKind;
  /** 1 is the most urgent, 4 the least. */
  readonly severity: number;
  /** The figures of its kind, as they came. */
  readonly facts: JsonRecord;
  readonly state: (typeof STATES)[number];
  readonly snoozed_until: string | null;
  readonly first_seen_at: string | null;
  /** It was hidden until now. */
  readonly returned: boolean;
  readonly impact_iqd: number | null;
}

/** Why there is an alert, and what can be done. */
export interface AlertEvidence {
  readonly stores: PerStore<JsonRecord>;
  readonly series: readonly { readonly d: string; readonly v: number }[];
  readonly cost_iqd: number | null;
  readonly moves: readonly { readonly kind: string; readonly params: JsonRecord }[];
  /** All of it, for what only some kinds have. */
  readonly raw: JsonRecord;
}

export interface FoundersAlertDetail extends FoundersAlert {
  readonly evidence: AlertEvidence;
  readonly ask_thread_id: string | null;
}

function severityOf(value: unknown): number {
  const severity = numberOf(value) ?? 0;
  return severity >= 1 && severity <= LEAST_URGENT ? Math.round(severity) : LEAST_URGENT;
}

export function parseAlert(value: unknown): FoundersAlert | null {
  const alert = recordOrNull(value);
  const [id, kind] = [trimmedOf(alert?.['id']), oneOf(alert?.['kind'], ALERT_KINDS)];
  if (!alert || !id || !kind) return null;
  return {
    id,
    kind,
    severity: severityOf(alert['severity']),
    facts: recordOf(alert['facts']),
    state: oneOf(alert['state'], STATES) ?? 'open',
    snoozed_until: iso(alert['snoozed_until']),
    first_seen_at: iso(alert['first_seen_at']),
    returned: alert['returned'] === true,
    impact_iqd: numberOf(alert['impact_iqd']),
  };
}

export function parseEvidence(value: unknown): AlertEvidence {
  const raw = recordOf(value);
  return {
    raw,
    stores: perStore(raw['stores'], (store) => store),
    series: recordsOf(raw['series'], (point) => {
      const [d, v] = [trimmedOf(point['d']), numberOf(point['v'])];
      return d && v !== null ? { d, v } : null;
    }),
    cost_iqd: numberOf(raw['cost_iqd']),
    moves: recordsOf(raw['moves'], (move) => {
      const kind = trimmedOf(move['kind']);
      return kind ? { kind, params: recordOf(move['params']) } : null;
    }),
  };
}

function parseAlertDetail(body: unknown): FoundersAlertDetail | null {
  const alert = parseAlert(body);
  if (!alert) return null;
  return {
    ...alert,
    evidence: parseEvidence(recordOf(body)['evidence']),
    ask_thread_id: idOf(recordOf(body)['ask_thread_id']),
  };
}

/** A bare list is none of alerts. */
export function parseAlertList(body: unknown): FoundersAlert[] | null {
  if (Array.isArray(body)) return [];
  return recordOrNull(body) && listOf(listIn(body, 'alerts'), parseAlert);
}

/** Without an id nothing is asked. */
export const useFoundersAlert = (id: string | null) =>
  useLive(foundersKeys.alert(id ?? ''), id ? pathOf('/founders/alerts', id) : null, {
    parse: parseAlertDetail,
    ...OF_TODAY,
  });

export const useHiddenAlerts = () =>
  useLive(foundersKeys.hidden, withQuery('/founders/alerts', { state: 'hidden' }), {
    parse: parseAlertList,
    ...OF_TODAY,
  });

export type AlertAction = 'done' | 'hide' | 'unhide';

export const actOnAlert = (id: string, action: AlertAction) =>
  boardWrite(pathOf('/founders/alerts', id, 'act'), { action }, 'harmless', parseAlert);
