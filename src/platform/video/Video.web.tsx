import type { VideoProps } from './port';

/** Fills its parent, and plays as soon as it is there. */
export function Video({ uri, poster, accessibilityLabel, onProgress, onFail }: VideoProps) {
  return (
    <video
      aria-label={accessibilityLabel}
      src={uri}
      poster={poster}
      autoPlay
      controls
      playsInline
      onTimeUpdate={({ currentTarget: { currentTime, duration } }) =>
        duration > 0 && onProgress(currentTime / duration)
      }
      onError={onFail}
      style={{ width: '100%', height: '100%', objectFit: 'contain' }}
    />
  );
}
