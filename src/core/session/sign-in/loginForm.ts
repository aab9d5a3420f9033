/*
 * Holds the state of the sign-in form and decides when a sign-in may be sent, how, and what its
 * outcome leaves behind. Changes pass through one setter that derives the button's state anew and
 * tells the listeners. A normal submit first compares the number with the account stored on the
 * phone, and stops with a question if they differ; confirming records the consent and sends. The
 * work runs with the form marked busy, and its outcome is translated into field changes. Language
 * choice and consent are kept beside the state, where listeners do not see them.
 */
import { createEmitter } from '@/core/async/emitter';
import type { TextKey } from '@/core/lang/i18n';

import { firstName } from '../cardUser';
import { type SignedOutCopy, signedOutCopy } from '../sign-out/signedOutCopy';
import type { SignedOut } from '../vaultStatus';
import type { LoginOptions } from './cardLogin';
import { type LoginOutcome, tryAgain } from './loginOutcome';
import { cleanPassword, foldDigits, parseLoginMessage } from './signInInput';
import type { StoredAccount } from './storedAccount';

type Send = (phone: string, password: string, options: LoginOptions) => Promise<LoginOutcome>;

export interface LoginFormPorts {
  /** `migrate` turns the session of an older build into a card session. */
  mode?: 'normal' | 'migrate';
  submit: Send;
  migrate?: Send;
  /**
   * Goes on with a sign-in that was held back by the question, so the form passes no password.
   */
  confirmMigrationSwitch?(): Promise<LoginOutcome>;
  /** Whose data is on the phone. */
  storedAccount?(): StoredAccount | null;
  samePhone?(typed: string, stored: string): boolean;
  /** After a sign-in that is complete. */
  onSignedIn?(account: { phone: string; password: string; employeeId: string }): unknown;
  isOnline?(): boolean;
  /** What has led to this screen. */
  initialSignedOut?: SignedOut | null;
  languagePickedInitially?: boolean;
}

interface Fields {
  readonly mode: 'normal' | 'migrate';
  readonly phone: string;
  readonly password: string;
  readonly busy: boolean;
  readonly outcome: LoginOutcome | null;
  readonly online: boolean;
  /** Seconds until the next try. */
  readonly retryAfterS: number | null;
  readonly error: 'bad_credentials' | 'try_again' | null;
  /** The question before somebody else's data leaves the phone, with the number of their changes that would be lost. */
  readonly switchConfirm: { readonly firstName: string; readonly unsent: number } | null;
  readonly signedOut: SignedOutCopy | null;
  /** The password has to be changed before an older session can be replaced. */
  readonly needsChange: boolean;
}

export interface LoginFormState extends Fields {
  /** Key of the text that says why nobody can sign in now. */
  readonly disabledReason: TextKey | null;
  readonly canSubmit: boolean;
}

function derive(fields: Fields): LoginFormState {
  const { online, retryAfterS, busy, phone, password } = fields;
  const throttled = retryAfterS ? 'login.too_many_attempts_try_again_in' : null;
  // Being offline is named first; a throttle that still runs shows again once the phone is online.
  const disabledReason = online ? throttled : 'login.youre_offline_signing_in_needs_an';
  return {
    ...fields,
    disabledReason,
    canSubmit: !disabledReason && !busy && phone.trim() !== '' && password !== '',
  };
}

/** What an outcome does to the form. */
function effectOf(outcome: LoginOutcome): Partial<Fields> {
  if (outcome.ok) return { password: '', error: null, switchConfirm: null, signedOut: null };
  switch (outcome.reason) {
    case 'bad_credentials':
      return { error: 'bad_credentials' };
    case 'throttled':
      return { retryAfterS: outcome.retryAfterS, error: null };
    case 'offline':
      // Stays so until setOnline reports the network back.
      return { online: false };
    case 'refused':
      return { password: '', error: null, signedOut: signedOutCopy(outcome.signedOut) };
    case 'confirm_switch': {
      const { firstName: name, unsent, held } = outcome;
      // A held sign-in keeps its own copy of the password, so the form can drop it; otherwise it
      // stays, because confirming sends it again.
      return { switchConfirm: { firstName: name, unsent }, ...(held ? { password: '' } : {}) };
    }
    case 'must_change':
      return { password: '', needsChange: true };
    default:
      return { error: 'try_again' };
  }
}

const NOTHING_SAID = { outcome: null, error: null } as const;

/** The behaviour of the sign-in screen, without the screen. */
export function createLoginForm(ports: LoginFormPorts) {
  const { mode = 'normal', samePhone = (typed, stored) => typed === stored } = ports;
  let listeners = createEmitter();
  let languagePicked = ports.languagePickedInitially === true;
  /** Holds for the phone number that was on the screen. */
  let switchConfirmed = false;
  let state = derive({
    mode,
    phone: '',
    password: '',
    busy: false,
    outcome: null,
    online: ports.isOnline?.() ?? true,
    retryAfterS: null,
    error: null,
    switchConfirm: null,
    signedOut: signedOutCopy(ports.initialSignedOut ?? null),
    needsChange: false,
  });

  function set(change: Partial<Fields>): void {
    // The derived fields are computed from the merged ones each time, so a change cannot set
    // canSubmit or disabledReason itself, and listeners already find the new state.
    state = derive({ ...state, ...change });
    listeners.emit();
  }

  function setPhone(phone: string, more: Partial<Fields> = {}): void {
    // Consent was given for the number shown then; another number may belong to somebody else and
    // needs its own question.
    switchConfirmed = false;
    set({ ...NOTHING_SAID, ...more, phone });
  }

  /** A field that grows by more than one character was pasted into. */
  const pastedMessage = (text: string, before: string) =>
    text.length > before.length + 1 ? parseLoginMessage(text) : null;

  // Marks the form busy, waits, then applies the outcome. Busy is set before the first wait, so a
  // second tap in between finds it. A rejection becomes try_again, so busy is lifted then too.
  async function settle(work: () => Promise<LoginOutcome>): Promise<LoginOutcome> {
    set({ ...NOTHING_SAID, busy: true });
    const outcome = await work().catch(() => tryAgain('exception'));
    set({ ...effectOf(outcome), busy: false, outcome });
    return outcome;
  }

  async function signIn(extra: LoginOptions): Promise<LoginOutcome> {
    // Read before the wait: the fields may change or be emptied while the request runs, and
    // onSignedIn must get what was sent.
    const { phone, password } = state;
    const send = (mode === 'migrate' && ports.migrate) || ports.submit;
    const outcome = await send(phone, password, { languagePicked, confirmedSwitch: switchConfirmed, ...extra });
    // A password that must be changed is not handed on, nor is one from a migration.
    if (outcome.ok && !outcome.mustChangePassword && mode === 'normal') {
      const account = { phone, password, employeeId: outcome.employeeId };
      // The async wrapper turns a direct throw into a rejection too, and both are swallowed, so
      // the callback cannot fail the sign-in.
      void (async () => ports.onSignedIn?.(account))().catch(() => undefined);
    }
    return outcome;
  }

  async function submit(extra: LoginOptions = {}): Promise<LoginOutcome | null> {
    if (state.busy || !state.online || state.retryAfterS) return null;
    // Only a normal sign-in without consent is compared here; a migration raises the question
    // itself.
    const stored = mode === 'normal' && !switchConfirmed ? ports.storedAccount?.() : null;
    if (!stored || samePhone(state.phone, stored.phone)) return settle(() => signIn(extra));
    set({ switchConfirm: { firstName: firstName(stored.fullName), unsent: stored.unsent } });
    return null;
  }

  return {
    getState: (): LoginFormState => state,
    subscribe: (listener: () => void): (() => void) => listeners.on(listener),
    setPhone: (phone: string): void => setPhone(phone),
    /** Answers whether it was the message in which HR sends phone number and password. */
    setPhoneText(text: string): boolean {
      const message = pastedMessage(text, state.phone);
      // A message without a number leaves the phone as it is but still replaces the password.
      if (message) setPhone(message.phone ? foldDigits(message.phone) : state.phone, { password: message.password });
      else setPhone(foldDigits(text));
      return message !== null;
    },
    setPassword(text: string): void {
      const message = pastedMessage(text, state.password);
      const password = message?.password ?? cleanPassword(state.password, text);
      // A number already typed wins over the one in the message.
      if (message?.phone && !state.phone.trim()) setPhone(foldDigits(message.phone), { password });
      else set({ ...NOTHING_SAID, password });
    },
    setOnline: (online: boolean): void => set({ online }),
    languagePicked(): void {
      languagePicked = true;
    },
    blur: (): void => set({ password: '' }),
    unmount(): void {
      // The old listeners are gone before the state changes, so an unmounted screen hears nothing
      // of it.
      listeners = createEmitter();
      set({ password: '' });
    },
    fill: (phone: string, password: string): void => setPhone(foldDigits(phone), { password }),
    submit,
    /** For a saved account. `confirmed` when nothing unsent would be lost. */
    submitChosen(confirmed: boolean): Promise<LoginOutcome | null> {
      if (confirmed && mode !== 'migrate') switchConfirmed = true;
      return submit();
    },
    async confirmSwitch(): Promise<LoginOutcome | null> {
      if (state.busy) return null;
      const { outcome } = state;
      switchConfirmed = true;
      set({ switchConfirm: null });
      const isHeld = outcome?.ok === false && outcome.reason === 'confirm_switch' && outcome.held;
      // The last outcome tells where the question came from. When held, a migration waits with its
      // own password and is continued; a question raised by submit itself leads to a fresh signIn
      // that carries the consent.
      const goOn = mode === 'migrate' && isHeld ? ports.confirmMigrationSwitch : undefined;
      return settle(goOn ?? (() => signIn({})));
    },
    cancelSwitch(): void {
      switchConfirmed = false;
      set({ switchConfirm: null });
    },
    tick(seconds: number): void {
      // From 900 seconds, 899 leave 1; 5 more would go below zero, stop at 0 and become null,
      // which ends the throttle.
      if (state.retryAfterS !== null) set({ retryAfterS: Math.max(0, state.retryAfterS - seconds) || null });
    },
  };
}

export type LoginForm = ReturnType<typeof createLoginForm>;

/** Whole minutes to wait. */
export const throttleMinutes = (seconds: number | null): number => Math.ceil(Math.max(0, seconds ?? 0) / 60);
