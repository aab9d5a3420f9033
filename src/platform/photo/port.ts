import type { ImageStyle, StyleProp } from 'react-native';

export interface PhotoProps {
  readonly uri: string;
  /** For the request, such as the one with the access token. */
  readonly headers?: Readonly<Record<string, string>>;
  /** What the picture is kept under, in place of its address. */
  readonly cacheKey?: string;
  /** `contain` shows all of it; without, it fills its box and is cropped. */
  readonly fit?: 'cover' | 'contain';
  /** It fades in over so many milliseconds. */
  readonly fadeMs?: number;
  readonly style?: StyleProp<ImageStyle>;
  readonly onError?: () => void;
}
