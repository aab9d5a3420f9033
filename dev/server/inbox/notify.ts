import { type Json, type State, perState } from '../area';

export interface Notice {
  readonly kind: string;
  readonly category: string;
  readonly entity_ref?: string | null;
  readonly params?: Json;
}

const countOf = perState(() => ({ sent: 0 }));

/** Puts a notification into an employee's inbox. */
export function notify(state: State, employee: string, notice: Notice, at = state.now()): void {
  const { kind, category, entity_ref = null, params = {} } = notice;
  const id = `i-${++countOf(state).sent}`;
  const created_at = new Date(at).toISOString();
  state.collections.put(
    'inbox',
    employee,
    id,
    { id, kind, category, entity_ref, params, created_at, read_at: null },
    { at },
  );
}
