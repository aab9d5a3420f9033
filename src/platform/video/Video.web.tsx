import { useEffect, useRef } from 'react';

import type { VideoProps } from './port';

/** Fills its parent, and plays as soon as it is there. */
export function Video({ uri, poster, accessibilityLabel, startAt = 0, paused, controls = true, ...on }: VideoProps) {
  const video = useRef<HTMLVideoElement>(null);
  useEffect(() => {
    if (paused) video.current?.pause();
    // a browser may refuse to play before the first click; a broken file is told by `onError`
    else if (paused === false) video.current?.play().catch(() => undefined);
  }, [paused]);
  return (
    <video
      ref={video}
      aria-label={accessibilityLabel}
      src={uri}
      poster={poster}
      autoPlay={!paused}
      controls={controls}
      playsInline
      onLoadedMetadata={({ currentTarget }) => {
        if (startAt > 0) currentTarget.currentTime = startAt;
      }}
      onTimeUpdate={({ currentTarget: { currentTime, duration } }) => {
        // a recording without a head is endless to a browser
        const length = duration > 0 && Number.isFinite(duration) ? duration : 0;
        on.onPosition?.(currentTime, length);
        if (length > 0) on.onProgress?.(currentTime / length);
      }}
      onEnded={() => on.onEnd?.()}
      onError={() => on.onFail()}
      style={{ width: '100%', height: '100%', objectFit: 'contain' }}
    />
  );
}
