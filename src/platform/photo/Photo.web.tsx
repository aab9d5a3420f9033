import { useEffect, useEffectEvent, useState } from 'react';
import { Image } from 'react-native';

import { keptPhotos } from './keptPhotos';
import type { PhotoProps } from './port';

async function fetchPhoto(uri: string, headers: Record<string, string>): Promise<string> {
  if (!headers['Authorization']) throw new Error('No token yet'); // it is asked for again with one
  const answer = await fetch(uri, { headers });
  if (!answer.ok) throw new Error(`No picture: ${answer.status}`);
  return URL.createObjectURL(await answer.blob());
}

/** A browser's pictures take no headers, so one that needs them is fetched first. */
export function Photo({ uri, headers, cacheKey = uri, fit = 'cover', fadeMs, style, onError }: PhotoProps) {
  const request = headers ? JSON.stringify(headers) : null;
  const [, setFetched] = useState<string | null>(null);
  const [loaded, setLoaded] = useState<string | null>(null);
  const address = request ? keptPhotos.get(cacheKey) : uri;
  const fail = useEffectEvent(() => onError?.());

  useEffect(() => {
    if (!request || keptPhotos.has(cacheKey)) return undefined;
    let wanted = true;
    const keep = (fetched: string) => {
      keptPhotos.set(cacheKey, fetched);
      if (wanted) setFetched(fetched);
    };
    fetchPhoto(uri, JSON.parse(request) as Record<string, string>).then(keep, () => wanted && fail());
    return () => {
      wanted = false;
    };
  }, [uri, request, cacheKey]);

  if (!address) return null;
  if (!fadeMs) return <Image source={{ uri: address }} resizeMode={fit} onError={onError} style={style} />;
  const fade = {
    opacity: loaded === address ? 1 : 0,
    transitionProperty: 'opacity',
    transitionDuration: `${fadeMs}ms`,
  };
  return (
    <Image
      source={{ uri: address }}
      resizeMode={fit}
      onLoad={() => setLoaded(address)}
      onError={onError}
      style={[style, fade]}
    />
  );
}
