import { reportError } from '@/core/report/report';
import type { KvStore } from '@/core/storage/memoryKv';
import type { Clock } from '@/platform/clock/clock';
import type { Network } from '@/platform/network/port';

import { guidePlayPath } from '../links';

/** The video that everybody is shown once. */
const GUIDE_POPUP_N = 27;
const GUIDE_POPUP_KEY = 'tarvo-guide-popup-27';
const GUIDE_POPUP_SHOWN = '1';
export const GUIDE_POPUP_DELAY_MS = 1200;

const guidePopupDue = (stored: string | null | undefined): boolean => stored !== GUIDE_POPUP_SHOWN;

interface Ports {
  clock: Pick<Clock, 'after'>;
  network: Pick<Network, 'refresh'>;
  kv: Pick<KvStore, 'getString' | 'set'>;
  open(path: string): void;
}

/** Opens the video in a moment, if the phone has not shown it yet. Returns the function that calls it off. */
export function armGuidePopup({ clock, network, kv, open }: Ports): () => void {
  let isWanted = true;

  async function openOnce(): Promise<void> {
    const { connected, type } = await network.refresh();
    const isOffline = !connected && type !== 'unknown';
    if (!isWanted || isOffline || !guidePopupDue(kv.getString(GUIDE_POPUP_KEY))) return;
    open(guidePlayPath(GUIDE_POPUP_N));
    kv.set(GUIDE_POPUP_KEY, GUIDE_POPUP_SHOWN);
  }
  const cancel = clock.after(GUIDE_POPUP_DELAY_MS, () => {
    openOnce().catch((error: unknown) => reportError(error, { where: 'guide_once_popup' }));
  });
  return () => {
    isWanted = false;
    cancel();
  };
}
