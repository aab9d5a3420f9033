import { useEffect, useRef, useState } from 'react';

import { ask } from '@/core/feature/ask';
import { lookUp } from '@/core/feature/lookUp';
import type { TextKey } from '@/core/lang/i18n';
import { useT } from '@/core/lang/useT';
import { messageOf } from '@/core/report/errorText';
import { haptics } from '@/platform/haptics/haptics';

import { useAppActive } from '../../base/useAppActive';
import {
  checkFieldReadiness,
  fixReadiness,
  type ReadinessCheck,
  type ReadinessKey,
  readyToStart,
} from '../day/readiness';
import { useCurrentShift, useEndShift, useStartShift } from '../shifts';

const REASONS: Readonly<Record<string, TextKey>> = {
  view_only: 'workDay.error.view_only',
  'not_entitled:crm': 'workDay.error.not_entitled',
  not_authenticated: 'workDay.error.session',
  session_changed: 'workDay.error.session',
};

/** While the app may not use the place at all, how precisely is no question yet. */
function unmetOf(checks: readonly ReadinessCheck[]): ReadinessKey[] {
  const keys = checks.filter(({ ok }) => !ok).map(({ key }) => key);
  return keys.includes('location_allowed') ? keys.filter((key) => key !== 'location_precise') : keys;
}

/** The day, what keeps it from starting, and the bar's three actions. */
export function useWorkDayControl(endTitle: TextKey) {
  const t = useT();
  const { data: day } = useCurrentShift();
  const starting = useStartShift();
  const ending = useEndShift();
  const [unmet, setUnmet] = useState<readonly ReadinessKey[]>([]);
  const isAsking = useRef(false);
  const isActive = useAppActive();
  const hasUnmet = unmet.length > 0;

  // back from the phone's settings
  useEffect(() => {
    if (isActive && hasUnmet) void checkFieldReadiness().then((checks) => setUnmet(unmetOf(checks)));
  }, [isActive, hasUnmet]);

  const tellFailure = (title: TextKey) => (error: unknown) => {
    const code = messageOf(error);
    const body = t(lookUp(REASONS, code) ?? 'workDay.error.other', { code });
    void ask({ title: t(title), body, buttons: [{ key: 'ok', label: t('workDay.ok') }] });
  };

  /** A second press while the first waits for the phone or the employee does nothing. */
  async function alone(work: () => Promise<void>): Promise<void> {
    if (isAsking.current) return;
    isAsking.current = true;
    await work().finally(() => (isAsking.current = false));
  }

  async function start(): Promise<void> {
    const checks = await checkFieldReadiness();
    setUnmet(unmetOf(checks));
    if (!readyToStart(checks)) return;
    haptics.play('medium');
    await starting.mutateAsync().catch(tellFailure('workDay.startFailed'));
  }

  async function end(): Promise<void> {
    if (!day) return;
    const answer = await ask({
      title: t(endTitle),
      body: t('workDay.endBody'),
      buttons: [
        { key: 'cancel', label: t('common.cancel'), style: 'cancel' },
        { key: 'end', label: t('workDay.end'), style: 'destructive' },
      ],
    });
    // not awaited: the route's points go on being sent when the day is over, and a new one may start meanwhile
    if (answer === 'end') ending.mutate({ shiftId: day.id }, { onError: tellFailure('workDay.endFailed') });
  }

  return {
    day,
    unmet: day ? [] : unmet,
    isBusy: starting.isPending || (ending.isPending && ending.variables.shiftId === day?.id),
    toggle: () => void alone(day ? end : start),
    async fix(key: ReadinessKey): Promise<void> {
      await fixReadiness(key);
      setUnmet(unmetOf(await checkFieldReadiness()));
    },
  };
}
