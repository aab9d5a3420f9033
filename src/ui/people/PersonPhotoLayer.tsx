import { PhotoImage } from './PhotoImage';
import type { PersonPhotoRef } from './photoSources';
import { usePhotoFallback } from './usePhotoFallback';
import { usePersonPhotoSources } from './usePhotoSources';

interface Props {
  person: PersonPhotoRef | null;
  size: number;
  radius?: number;
}

/** Lies over an avatar of initials, which stay visible until the photo is there, or when there is none. */
export function PersonPhotoLayer({ person, size, radius = size / 2 }: Props) {
  const { src, failed } = usePhotoFallback(usePersonPhotoSources(person));
  if (!src) return null;
  const place = { position: 'absolute', top: 0, start: 0, width: size, height: size, borderRadius: radius } as const;
  return <PhotoImage src={src} onError={failed} style={place} />;
}
