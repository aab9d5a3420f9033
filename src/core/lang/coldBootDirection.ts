import type { Language } from './i18n';

/** That a restart was tried to mirror the layout for `lang`, and whether that proved impossible. */
export interface DirectionState {
  lang: Language;
  unfixable: boolean;
}

/** When a restart was begun, and whether it never ended. */
export interface ReloadMark {
  at: number;
  open: boolean;
}

/** A layout that is still wrong this soon after a restart would be wrong after the next one too. */
export const RELOAD_LOOP_WINDOW_MS = 60_000;

export const directionCalls = (wantRTL: boolean) => ({ allowRTL: wantRTL, forceRTL: wantRTL });

export function parseDirectionState(text: string | null | undefined): DirectionState | null {
  try {
    const state = JSON.parse(text || 'null') as { lang?: unknown; unfixable?: unknown } | null;
    return typeof state?.lang === 'string'
      ? { lang: state.lang as Language, unfixable: state.unfixable === true }
      : null;
  } catch {
    return null;
  }
}

const OPEN = 'open:';

export const formatReloadMark = (at: number, open: boolean): string => `${open ? OPEN : ''}${at}`;

export function parseReloadMark(text: string | null | undefined): ReloadMark | null {
  if (!text) return null;
  const open = text.startsWith(OPEN);
  const at = Number(open ? text.slice(OPEN.length) : text);
  return Number.isFinite(at) && at > 0 ? { at, open } : null;
}

export interface ColdBootFacts {
  isRTL: boolean;
  wantRTL: boolean;
  lang: Language;
  reloadMarkAt: number | null;
  reloadMarkOpen: boolean;
  now: number;
  state: DirectionState | null;
  /** Whether the phone's own language writes right to left. */
  deviceRTL: boolean;
}

interface ColdBootDecision {
  decision: 'none' | 'reload' | 'skip_loop' | 'skip_unfixable';
  /** Null clears what is stored; absent leaves it. */
  nextState?: DirectionState | null;
  newlyUnfixable: boolean;
}

/** Whether a restart would put the layout right. It must never be tried for ever. */
export function decideColdBootDirection(facts: ColdBootFacts): ColdBootDecision {
  const { isRTL, wantRTL, lang, reloadMarkAt, reloadMarkOpen, now, state, deviceRTL } = facts;
  const age = reloadMarkAt === null ? -1 : now - reloadMarkAt;
  const loop = reloadMarkAt !== null && (reloadMarkOpen || (age >= 0 && age < RELOAD_LOOP_WINDOW_MS));
  const tried = state?.lang === lang;

  if (isRTL === wantRTL) {
    return { decision: 'none', newlyUnfixable: false, ...(loop || !state ? {} : { nextState: null }) };
  }
  if (loop) return { decision: 'skip_loop', newlyUnfixable: false };
  if (tried && state.unfixable) return { decision: 'skip_unfixable', newlyUnfixable: false };
  // some phones keep their own direction whatever the app asks for
  if (tried || (!wantRTL && deviceRTL)) {
    return { decision: 'skip_unfixable', newlyUnfixable: true, nextState: { lang, unfixable: true } };
  }
  return { decision: 'reload', newlyUnfixable: false, nextState: { lang, unfixable: false } };
}
