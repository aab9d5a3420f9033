import { registerPulseCardTarget } from '@/core/launch/launch';
import type { CardTarget } from '@/core/launch/launchMachine';
import { launchMetrics } from '@/core/launch/launchMetrics';
import { markTodayFirstFrame } from '@/core/nav/signals';
import { frames } from '@/platform/frames/frames';

interface MountPorts {
  /** Where the launch animation may end; null when there is no such place. */
  registerCard(place: CardTarget | null): void;
  markFirstFrame(): void;
  scheduleIdle(): void;
}

export const realMountPorts: MountPorts = {
  registerCard: registerPulseCardTarget,
  markFirstFrame: markTodayFirstFrame,
  scheduleIdle: () => frames.idle(() => launchMetrics.todayIdle()),
};

/** A preview is not the screen that the launch waits for. */
export const SILENT_MOUNT_PORTS: MountPorts = {
  registerCard: () => undefined,
  markFirstFrame: () => undefined,
  scheduleIdle: () => undefined,
};

/** Tells the launch once that Today is drawn, and once where its red card is. */
export function createTodayMount({ registerCard, markFirstFrame, scheduleIdle }: MountPorts) {
  const told = { firstFrame: false, card: false };
  function tellCard(place: CardTarget | null): void {
    if (told.card) return;
    told.card = true;
    registerCard(place);
  }
  return {
    /** The first layout decides: a card that comes later is no place to end on. */
    onScreenLayout(hasCard: boolean): void {
      if (!hasCard) tellCard(null);
      if (told.firstFrame) return;
      told.firstFrame = true;
      markFirstFrame();
      scheduleIdle();
    },
    onCardMeasured: (place: CardTarget): void => tellCard(place),
    reported: (): Readonly<typeof told> => ({ ...told }),
  };
}
