import type { ImageStyle, StyleProp } from 'react-native';

import { Photo } from '@/platform/photo/Photo';

import { photoCacheKey, type PhotoSource } from './photoSources';

interface Props {
  src: PhotoSource;
  style?: StyleProp<ImageStyle>;
  onError?: () => void;
}

/** One photo of a person, cropped to its box. */
export function PhotoImage({ src: { uri, headers }, style, onError }: Props) {
  return (
    <Photo uri={uri} headers={headers} cacheKey={photoCacheKey(uri) ?? undefined} style={style} onError={onError} />
  );
}
