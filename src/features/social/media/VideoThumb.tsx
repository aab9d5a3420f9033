/*
 * Asks the media port for one frame of a video and shows it, discarding the frame's file when the
 * inputs change or the component goes away.
 */
import { useEffect, useState } from 'react';

import { Photo } from '@/platform/photo/Photo';

import { look } from '../kit/look';
import { useSocialMedia } from './socialPorts';

const MAX_WIDTH = 400;

/** A frame of a video on the phone, or nothing where it cannot be read. */
export function VideoThumb({ uri, seconds = 0 }: { uri: string; seconds?: number }) {
  const port = useSocialMedia();
  const [frame, setFrame] = useState<string | null>(null);
  useEffect(() => {
    let isShown = true;
    // A failure becomes null here, so neither `then` below has a rejection to handle.
    const making = port.frame(uri, seconds, MAX_WIDTH).catch(() => null);
    void making.then((made) => isShown && setFrame(made?.uri ?? null));
    return () => {
      isShown = false;
      // Waits for the frame, so one finished after unmounting is discarded too.
      void making.then((made) => made && port.discard(made.uri));
    };
  }, [port, uri, seconds]);
  return frame ? <Photo uri={frame} style={look.picture} /> : null;
}
