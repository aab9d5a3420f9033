import { useEffect } from 'react';

import { employeeTurn, useEmployeeTurn } from '@/core/feature/perOwner';
import { useIsLocked } from '@/core/feature/useIsLocked';
import { whenTodayFirstFrame } from '@/core/nav/signals';
import { useAuthStore } from '@/core/session/sessionStore';
import { appState } from '@/platform/app-state/appState';
import { clock } from '@/platform/clock/clock';

import { poReason } from './failure';
import { poApi } from './poApi';
import { isFresh } from './readMemo';
import { type PoHomeCache, poSession } from './session';

const NEVER_ASKED = new Set([
  'rep',
  'read_only',
  'medical_rep',
  'senior_medical_rep',
  'pharmacy_line_rep',
  'sales_rep',
  'team_leader',
  'supervisor',
]);

export const poEligible = (role: string | null | undefined, override = false): boolean =>
  override || (Boolean(role) && !NEVER_ASKED.has(role ?? ''));

const shouldRefreshHome = (cache: PoHomeCache | null, now: number, lastAttemptAt: number): boolean =>
  !isFresh(lastAttemptAt, now, 60_000) && !isFresh(cache?.at ?? 0, now, 300_000);

/** Only the server's word that the account is not linked closes the area; any other failure leaves it usable offline. */
export function refreshPoHome(force = false): Promise<void> {
  const session = poSession();
  const { cache } = session.state();
  if (session.homeRequest) return session.homeRequest;
  if (!force && !shouldRefreshHome(cache, clock.now(), session.homeAskedAt)) return Promise.resolve();
  session.homeAskedAt = clock.now();
  session.set({ homeFailure: null });
  const failed = (error?: unknown) => {
    if (poReason(error) !== 'app_not_linked') session.set({ homeFailure: { error } });
    // asked before a link that has succeeded since
    else if (session.state().cache === cache) session.rememberHome(null);
  };
  session.homeRequest = poApi
    .home()
    .then((home) => (home ? session.rememberHome(home) : failed()), failed)
    .finally(() => (session.homeRequest = null));
  return session.homeRequest;
}

/** Keeps the home fresh for an eligible employee, and tells whether this is one. */
export function usePoHomeSync(): boolean {
  const isEligible = poEligible(useAuthStore(({ user }) => user?.role));
  const isOn = !useIsLocked() && isEligible;
  const turn = useEmployeeTurn();
  useEffect(() => {
    if (!isOn) return undefined;
    let isWanted = true;
    void whenTodayFirstFrame().then(() => (isWanted && turn === employeeTurn() ? refreshPoHome() : undefined));
    const stop = appState.subscribe((status) => {
      if (status === 'active') void refreshPoHome();
    });
    return () => {
      isWanted = false;
      stop();
    };
  }, [isOn, turn]);
  return isEligible;
}
