import { Image } from 'expo-image';

import type { PhotoProps } from './port';

/** A picture that fills its box, cropped where it has to be. It is kept in memory and on disk. */
export function Photo({ uri, headers, cacheKey, style, onError }: PhotoProps) {
  return (
    <Image
      source={{ uri, headers, cacheKey }}
      recyclingKey={cacheKey ?? uri}
      cachePolicy="memory-disk"
      contentFit="cover"
      accessibilityIgnoresInvertColors
      onError={onError && (() => onError())}
      style={style}
    />
  );
}
