import { createEmitter } from '@/core/async/emitter';

/** The filters that stay in force while the user moves through the ordering channel's sales. Null is all of a kind. */
export interface VendaroSession {
  readonly mode: 'value' | 'units';
  readonly brand_id: string | null;
  /** Sold orders, all of them, or the cancelled ones only. */
  readonly status: 'sale' | 'all' | 'missed';
  readonly province: string | null;
  readonly channel: string | null;
  readonly delegate: string | null;
  readonly warehouse: string | null;
  /** A month; null is the current one. */
  readonly period: string | null;
  readonly span: 'month' | 'quarter';
}

export const DEFAULT_SESSION: VendaroSession = {
  mode: 'value',
  brand_id: null,
  status: 'sale',
  province: null,
  channel: null,
  delegate: null,
  warehouse: null,
  period: null,
  span: 'month',
};

/** Kept in memory only. */
export function createSessionStore(initial: VendaroSession = DEFAULT_SESSION) {
  const changes = createEmitter();
  let session = initial;

  function change(next: VendaroSession): void {
    session = next;
    changes.emit();
  }
  return {
    get: (): VendaroSession => session,
    set: (fields: Partial<VendaroSession>): void => change({ ...session, ...fields }),
    isMade: (): boolean => session !== initial,
    reset: (): void => change(initial),
    subscribe: changes.on,
  };
}

export type SessionStore = ReturnType<typeof createSessionStore>;

/** The value of the chip "this quarter", among chips whose other values are months. */
export const QUARTER_CHIP = 'quarter';

export const periodPick = (value: string): Pick<VendaroSession, 'period' | 'span'> =>
  value === QUARTER_CHIP ? { span: 'quarter', period: null } : { span: 'month', period: value };

export function vendaroQuery(session: VendaroSession, period: string, withDimensions: boolean) {
  const { brand_id, status, province, channel, delegate, warehouse } = session;
  return { period, brand_id, status, ...(withDimensions && { province, channel, delegate, warehouse }) };
}

export function summaryQuery(
  session: VendaroSession,
  period: string,
  withDimensions: boolean,
  quarterPeriod: string,
  quarterServed: boolean,
) {
  return quarterServed && session.span === 'quarter'
    ? { ...vendaroQuery(session, quarterPeriod, withDimensions), span: 'quarter' }
    : vendaroQuery(session, period, withDimensions);
}

export function activeFilterCount(session: VendaroSession, withDimensions: boolean): number {
  const { status, ...chosen } = vendaroQuery(session, '', withDimensions);
  return Object.values(chosen).filter(Boolean).length + (status === 'sale' ? 0 : 1);
}

export const clearFilters = ({ mode, period, span }: VendaroSession): VendaroSession => ({
  ...DEFAULT_SESSION,
  mode,
  period,
  span,
});
