import { Image } from 'expo-image';

import type { PhotoProps } from './port';

/** A picture in a box. It is kept in memory and on disk. */
export function Photo({ uri, headers, cacheKey, fit = 'cover', fadeMs, style, onError }: PhotoProps) {
  return (
    <Image
      source={{ uri, headers, cacheKey }}
      recyclingKey={cacheKey ?? uri}
      cachePolicy="memory-disk"
      contentFit={fit}
      transition={fadeMs}
      accessibilityIgnoresInvertColors
      onError={onError && (() => onError())}
      style={style}
    />
  );
}
