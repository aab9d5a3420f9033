/*
 * Gives a form one start function for picking media. Videos open their picker at once, while for
 * images a sheet first asks whether to use the library or the camera. The picking logic lives in
 * an object made once per form, and the limit and the receiver are handed into it as they change.
 */
import { useCallback, useLayoutEffect, useState } from 'react';

import type { ViewContext } from '@/core/format/viewContext';
import { clock } from '@/platform/clock/clock';
import { createPickGuard } from '@/ui/pick/pickGuard';
import { useBeginPick } from '@/ui/pick/runningPicks';
import { ChooserSheet } from '@/ui/sheet/ChooserSheet';

import type { MediaKind, PickedMedia, SocialMediaPort } from '../data/mediaPorts';
import { useSocialMedia } from './socialPorts';

type OnPicked = (files: readonly PickedMedia[]) => void;
const ignore = () => undefined;

function createChooser(port: SocialMediaPort, begin: () => () => void) {
  let onPicked: OnPicked = ignore;
  let room = 1;
  const guard = createPickGuard<'library' | 'camera'>({
    open: async (from) => onPicked(await (from === 'camera' ? port.camera() : port.pick('image', room))),
    onError: ignore,
    begin,
    setTimer: clock.after,
  });
  return {
    guard,
    // `end` is called whether the pick succeeds or fails. The receiver is looked up when the files
    // arrive, so a video chosen after the form has gone ends in `ignore`.
    pickVideo(): void {
      const end = begin();
      void port
        .pick('video', 1)
        .then((files) => onPicked(files), ignore)
        .finally(end);
    },
    allow: (limit: number) => void (room = limit),
    follow: (next: OnPicked) => void (onPicked = next),
  };
}

/** Asks where photos come from, then opens that picker. The caller places `sheet` once. */
export function useMediaChooser({ t }: ViewContext, onPicked: OnPicked) {
  const port = useSocialMedia();
  const beginPick = useBeginPick();
  // The port and beginPick of the first render are kept, since a state initialiser does not run
  // again on later renders.
  const [{ guard, pickVideo, allow, follow }] = useState(() => createChooser(port, beginPick));
  const [visible, setVisible] = useState(false);
  useLayoutEffect(() => {
    follow(onPicked);
    // a picker can outlast its form
    return () => follow(ignore);
  }, [follow, onPicked]);

  const start = useCallback(
    (kind: MediaKind, limit: number) => {
      // With no room left, neither the sheet nor a picker opens.
      if (limit <= 0) return;
      allow(limit);
      if (kind === 'video') pickVideo();
      else setVisible(true);
    },
    [allow, pickVideo],
  );
  const sheet = (
    <ChooserSheet
      visible={visible}
      title={t('events.photos')}
      choices={[
        { key: 'library', icon: 'image', label: t('services.choose_a_photo') },
        { key: 'camera', icon: 'camera', label: t('services.take_a_photo') },
      ]}
      onChoose={(from) => {
        guard.choose(from);
        setVisible(false);
      }}
      onClose={() => setVisible(false)}
      onClosed={guard.sheetClosed}
    />
  );
  return { start, sheet };
}
