import { createEmitter } from '@/core/async/emitter';
import type { TextKey } from '@/core/lang/i18n';

import type { FieldError } from '../tokens/authAnswer';
import { type ChangeResult, changeFailed } from './changeResult';
import { checkPasswordRules, type PasswordRule, type PasswordRules, SERVER_RULE_CODES } from './passwordRules';

interface Options {
  /** Forced: the employee has signed in with a temporary password. */
  mode: 'forced' | 'voluntary';
  /** The current password when the app still knows it, so that nobody has to type it again. */
  heldCurrent?(): string | null;
  /** The change gets along without the current password. */
  currentOptional?: boolean;
  isOnline(): boolean;
  newClientUuid(): string;
  submit(change: { current: string; next: string; clientUuid: string; mode: Options['mode'] }): Promise<ChangeResult>;
}

interface Entry {
  readonly current: string;
  readonly next: string;
  readonly confirm: string;
  readonly busy: boolean;
  /** Rules that the server says are broken, whatever they look like here. */
  readonly serverRuleFailures: readonly PasswordRule[];
  /** Text keys. */
  readonly currentError: TextKey | null;
  readonly nextError: TextKey | null;
  /** Seconds until the next try. */
  readonly retryAfterS: number | null;
  readonly formError: 'offline' | 'try_again' | null;
  readonly done: boolean;
}

export interface ChangePasswordFormState extends Entry {
  readonly rules: PasswordRules;
  /** The current password need not be typed. */
  readonly currentPrefilled: boolean;
  readonly canSave: boolean;
}

const EMPTY = { current: '', next: '', confirm: '' };
const NO_ERRORS = { serverRuleFailures: [], currentError: null, nextError: null };
const INITIAL: Entry = { ...EMPTY, ...NO_ERRORS, busy: false, retryAfterS: null, formError: null, done: false };

const ERRORS = {
  forced: { current: 'login.temporary_password_wrong', same: 'login.new_password_same_as_temporary' },
  voluntary: { current: 'auth.wrongCurrentPassword', same: 'auth.passwordChangeFailed' },
} as const;

function errorsOf(fields: readonly FieldError[], mode: Options['mode']) {
  const failures = new Set<PasswordRule>();
  let { currentError, nextError }: Pick<Entry, 'currentError' | 'nextError'> = NO_ERRORS;
  for (const { field, code } of fields) {
    const rule = SERVER_RULE_CODES[code];
    if (field === 'current_password' && (code === 'wrong' || code === 'required')) currentError = ERRORS[mode].current;
    else if (code === 'same_as_current') nextError = ERRORS[mode].same;
    else if (rule) failures.add(rule);
  }
  return { serverRuleFailures: [...failures], currentError, nextError };
}

/** What stands behind every screen on which somebody sets a new password. */
export function createChangePasswordForm(options: Options) {
  const { mode, isOnline } = options;
  let changes = createEmitter();
  /** Of the change that may have been made although no answer came. Another password is another change. */
  let clientUuid: string | null = null;
  /** What the app knew has been used, or was wrong. */
  let mustType = false;
  let state = derive(INITIAL);

  function effectiveCurrent({ current }: Entry): string {
    return current || (mustType ? '' : (options.heldCurrent?.() ?? ''));
  }

  function derive(entry: Entry): ChangePasswordFormState {
    const current = effectiveCurrent(entry);
    const isKnown = current !== '' || (options.currentOptional === true && !mustType);
    const rules = checkPasswordRules(current, entry.next, entry.confirm);
    return {
      ...entry,
      rules,
      currentPrefilled: entry.current === '' && isKnown && entry.currentError === null,
      canSave: rules.ok && isKnown && !entry.busy && isOnline() && !entry.retryAfterS,
    };
  }

  function update(part: Partial<Entry>): void {
    state = derive({ ...state, ...part });
    changes.emit();
  }

  function end(part: Partial<Entry>): void {
    clientUuid = null;
    mustType = true;
    update({ ...EMPTY, ...part });
  }

  function settle(result: ChangeResult): void {
    if (result.ok) return end({ busy: false, done: true });
    switch (result.reason) {
      case 'terminal':
      case 'earlier':
        return end({ busy: false });
      case 'fields': {
        const errors = errorsOf(result.fields, mode);
        clientUuid = null;
        mustType ||= errors.currentError !== null;
        return update({ busy: false, ...errors });
      }
      case 'throttled':
        return update({ busy: false, retryAfterS: result.retryAfterS });
      case 'offline':
        return update({ busy: false, formError: 'offline' });
      default:
        if (!result.retryable) clientUuid = null;
        return update({ busy: false, formError: 'try_again' });
    }
  }

  return {
    getState: (): ChangePasswordFormState => state,
    subscribe: (listener: () => void): (() => void) => changes.on(listener),
    set(field: keyof typeof EMPTY, value: string): void {
      clientUuid = null;
      update({ ...NO_ERRORS, formError: null, [field]: value });
    },
    /** The screen is out of sight. */
    blur: (): void => update(EMPTY),
    unmount(): void {
      changes = createEmitter();
      state = derive({ ...state, ...EMPTY });
    },
    pendingClientUuid: (): string | null => clientUuid,
    /** The network has changed. */
    recheck: (): void => update({}),
    /** So many seconds have passed. */
    tick(seconds: number): void {
      if (state.retryAfterS) update({ retryAfterS: Math.max(0, state.retryAfterS - seconds) || null });
    },
    /** Null when the form cannot be saved now. */
    async save(): Promise<ChangeResult | null> {
      if (!state.canSave) return null;
      clientUuid ??= options.newClientUuid();
      const change = { current: effectiveCurrent(state), next: state.next, clientUuid, mode };
      update({ busy: true, formError: null });
      const result = await options.submit(change).catch(() => changeFailed(true));
      settle(result);
      return result;
    },
  };
}

export type ChangePasswordForm = ReturnType<typeof createChangePasswordForm>;
