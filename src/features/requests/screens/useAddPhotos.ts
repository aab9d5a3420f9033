/*
 * Lets the user add photos later to a leave that already exists. A screen calls `ask` with the
 * number that still fits, which opens the source sheet; the chosen source goes to `pick`, which
 * takes at most that many and hands them to the outbox. `problem` and the haptic tell how it went.
 */
import { useState } from 'react';

import { useHaptic } from '@/core/feature/useHaptic';
import type { TextKey } from '@/core/lang/i18n';
import { realPhotoPorts } from '@/ui/pick/attachPorts';
import type { PhotoSourceKey } from '@/ui/pick/PhotoSourceSheet';
import { pickActivityPhotos } from '@/ui/pick/pickActivityPhotos';

import { sendActivityPhotos } from '../data/activityPhotos';
import type { ServicesView } from '../useServices';

/** Adds photos to a leave that was sent without them. */
export function useAddPhotos(leaveId: string, { outbox, inert }: ServicesView) {
  const play = useHaptic(inert);
  /** How many more the leave can get; 0 while nobody asks. */
  const [max, setMax] = useState(0);
  const [visible, setVisible] = useState(false);
  const [busy, setBusy] = useState(false);
  /** Why a photo was not taken. */
  const [problem, setProblem] = useState<TextKey | null>(null);

  async function pick(source: PhotoSourceKey): Promise<void> {
    // Nothing is picked until `ask` has set a limit above 0.
    if (inert || max <= 0) return;
    setBusy(true);
    try {
      const { files, skipped } = await pickActivityPhotos(source, max, realPhotoPorts);
      setProblem(skipped > 0 ? 'news.photos_skipped' : null);
      // With no files in hand nothing is sent and nothing is played.
      if (files.length > 0) play(sendActivityPhotos(outbox, leaveId, files).ok ? 'success' : 'warning');
    } catch {
      setProblem('services.error_file_unreadable');
      play('warning');
    }
    // Also reached after a failure, since the catch does not rethrow.
    setBusy(false);
  }

  return {
    visible,
    busy,
    problem,
    pick,
    ask(upTo: number): void {
      if (inert) return;
      setMax(upTo);
      setVisible(true);
    },
    close: (): void => setVisible(false),
  };
}
