import type { WriteOutcome } from '@/core/feature/pathSource';
import type { ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';
import { V2_COPY } from '@/features/sales/targetsV2';

import { isModeKey, type SettingChange } from './change';

const FAILURES = {
  not_in_team: 'training.error_not_in_team',
  brand_gone: 'team_targets.error_not_found',
  read_only: 'team_targets.error_forbidden',
  shared_brand: 'team_settings.error_shared_brand',
  rep_always_own: V2_COPY.repAlwaysOwnError,
  no_province: V2_COPY.noProvinceError,
  team_sum_not_allowed: 'me.setting_couldnt_be_saved',
  not_applicable: 'me.setting_couldnt_be_saved',
  /** The server may have taken the change all the same. */
  no_answer: 'team_settings.error_no_answer',
} as const satisfies Record<string, TextKey>;
export type WriteFailure = keyof typeof FAILURES;

export const failureLine = (ctx: ViewContext, failure: WriteFailure | null): string =>
  ctx.t(failure ? FAILURES[failure] : 'me.setting_couldnt_be_saved');

/** After these the phone's picture is out of date. */
const READ_AGAIN: ReadonlySet<WriteFailure | null> = new Set(['not_in_team', 'brand_gone', 'read_only', 'no_answer']);

/** The first of these that the server finds fault with is what the employee is told. */
const FAULTS = [
  ['brand_id', 'shared_brand', 'shared_brand'],
  ['brand_id', 'not_allowed', 'brand_gone'],
  ['employee_id', 'not_allowed', 'brand_gone'],
  ['value', 'team_sum_not_allowed', 'team_sum_not_allowed'],
  ['value', 'rep_always_own', 'rep_always_own'],
  ['value', 'not_applicable', 'not_applicable'],
  ['value', 'no_province', 'no_province'],
] as const;

export function writeFailure(
  outcome: Exclude<WriteOutcome, { kind: 'ok' }>,
  { key }: Pick<SettingChange, 'key'>,
): WriteFailure | null {
  if (outcome.unanswered) return 'no_answer';
  if (outcome.kind === 'not_found') return 'not_in_team';
  if (outcome.kind === 'forbidden') return 'read_only';
  if (outcome.kind !== 'invalid') return null;
  const found = FAULTS.find(
    ([field, code]) =>
      (field !== 'employee_id' || isModeKey(key)) &&
      outcome.fields.some((each) => each.field === field && each.code === code),
  );
  return found?.[2] ?? null;
}

interface PendingChange {
  readonly id: string;
  readonly change: SettingChange;
  /** The server has accepted it. It still lies over the settings that were read before. */
  readonly sent: boolean;
}

export interface WriteState {
  readonly pending: readonly PendingChange[];
  readonly failed: boolean;
  readonly failure: WriteFailure | null;
}

export type WriteAction =
  | { readonly type: 'start'; readonly id: string; readonly change: SettingChange }
  | { readonly type: 'ok'; readonly id: string }
  | { readonly type: 'fail'; readonly id: string; readonly failure: WriteFailure | null }
  /** The settings were read anew, with all that was accepted. */
  | { readonly type: 'fresh' };

export const NO_WRITES: WriteState = { pending: [], failed: false, failure: null };

export function writeReducer(state: WriteState, action: WriteAction): WriteState {
  const { pending } = state;
  switch (action.type) {
    case 'start':
      return { ...NO_WRITES, pending: [...pending, { id: action.id, change: action.change, sent: false }] };
    case 'ok':
      return { ...state, pending: pending.map((each) => (each.id === action.id ? { ...each, sent: true } : each)) };
    case 'fail':
      return { pending: pending.filter(({ id }) => id !== action.id), failed: true, failure: action.failure };
    case 'fresh':
      return pending.some(({ sent }) => sent) ? { ...state, pending: pending.filter(({ sent }) => !sent) } : state;
  }
}

interface Ports {
  put(body: object): Promise<WriteOutcome>;
  dispatch(action: WriteAction): void;
  /** Reads the settings again. An answer from before this call never comes after it. */
  refresh(): void;
}

/** Shows each change at once, and reads again when the last of them has ended. */
export function createSettingsWrites({ put, dispatch, refresh }: Ports) {
  let inFlight = 0;
  let isBehind = false;
  let mustRead = false;
  return {
    /** An answer that comes now may be from before an accepted change. */
    stale: (): boolean => isBehind,
    /** Whether the server has accepted it. */
    async change(id: string, change: SettingChange): Promise<boolean> {
      inFlight++;
      dispatch({ type: 'start', id, change });
      const outcome = await put({ ...change, client_uuid: id });
      inFlight--;
      if (outcome.kind === 'ok') {
        isBehind = mustRead = true;
        dispatch({ type: 'ok', id });
      } else {
        const failure = writeFailure(outcome, change);
        mustRead ||= READ_AGAIN.has(failure);
        dispatch({ type: 'fail', id, failure });
      }
      if (inFlight === 0 && mustRead) {
        isBehind = mustRead = false;
        refresh();
      }
      return outcome.kind === 'ok';
    },
  };
}
