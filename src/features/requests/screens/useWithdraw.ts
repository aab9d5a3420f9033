import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { useHaptic } from '@/core/feature/useHaptic';
import { clock } from '@/platform/clock/clock';

import { withdraw } from '../data/requestSender';
import type { RequestDetailVM } from '../model/requestViews';
import type { OutboxPorts } from '../servicesEnv';

/** A sheet that never reports that it is gone is not waited for any longer. */
const SETTLE_MS = 1500;

interface Pending {
  readonly id: string;
  readonly type: string;
  readonly offer: NonNullable<RequestDetailVM['withdraw']>;
}

/** Asks before a request is taken back, and does it once the sheet is gone, or when the screen is left before that. */
export function useWithdraw(outbox: OutboxPorts, inert: boolean) {
  const [pending, setPending] = useState<Pending | null>(null);
  const [visible, setVisible] = useState(false);
  const [failed, setFailed] = useState(false);
  const play = useHaptic(inert);
  const confirmed = useRef<Pending | null>(null);
  const stopTimer = useRef<() => void>(() => undefined);

  function settle(): void {
    stopTimer.current();
    const request = confirmed.current;
    confirmed.current = null;
    if (!request || inert) return;
    if (withdraw(outbox, request.id, request.offer.expectedVersion, request.type).ok) return;
    play('warning');
    setFailed(true);
  }
  const settleOnLeave = useEffectEvent(settle);
  useEffect(() => () => settleOnLeave(), []);

  return {
    sheet: pending?.offer.sheet ?? null,
    visible,
    /** The phone could not store the withdrawal. */
    failed,
    ask({ id, type, withdraw: offer }: RequestDetailVM): void {
      if (!offer) return;
      setPending({ id, type, offer });
      setFailed(false);
      setVisible(true);
    },
    confirm(): void {
      confirmed.current = pending;
      setVisible(false);
      stopTimer.current = clock.after(SETTLE_MS, settle);
    },
    close: (): void => setVisible(false),
    closed(): void {
      settle();
      setPending(null);
    },
  };
}
