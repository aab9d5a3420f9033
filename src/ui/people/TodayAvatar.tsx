import { StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text/Text';
import { GradientFill } from '@/ui/theme/Gradient';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

import { lettersApart } from './lettersApart';
import { PhotoImage } from './PhotoImage';
import type { PhotoSource } from './photoSources';
import { usePhotoFallback } from './usePhotoFallback';

const { brand, surfaces, textColors } = tokens;

/** From light to dark. */
export const AVATAR_STOPS = {
  trust: ['#5FA3C1', brand.trust],
  stone: [brand.stone, brand.stoneDeep],
  red: [brand.red, brand.redDeep],
} as const;
export type AvatarTone = keyof typeof AVATAR_STOPS;

interface Props {
  initials: string;
  tone: AvatarTone;
  size?: number;
  /** The width of the ring around it. */
  ring?: number;
  /** The green dot of the signed-in employee. */
  dot?: boolean;
  photos?: readonly PhotoSource[];
}

const NO_PHOTOS: readonly PhotoSource[] = [];

/** A coloured circle with a photo or initials. A name stands beside it, so screen readers pass it by. */
export function TodayAvatar({ initials, tone, size = 46, ring = 2.5, dot = true, photos = NO_PHOTOS }: Props) {
  const { src, failed } = usePhotoFallback(photos);
  const [light, dark] = AVATAR_STOPS[tone];
  const stops = [
    { offset: 0, color: light },
    { offset: 1, color: dark },
  ];
  const circle = { width: size, height: size, borderRadius: size / 2 };
  const boxShadow = `0 0 0 ${ring}px ${surfaces.canvas}, 0 4px 10px -4px rgba(90,76,56,0.5)`;
  const fontSize = 0.3 * size;
  return (
    <View {...hidden()} style={{ width: size, height: size }}>
      <View style={[styles.circle, circle, { backgroundColor: dark, boxShadow }]}>
        <GradientFill stops={stops} angle={155} radius={size / 2} />
        {src ? (
          <PhotoImage src={src} onError={failed} style={[styles.photo, circle]} />
        ) : (
          <Text fixed weight="semibold" style={[styles.initials, { fontSize, lineHeight: Math.round(1.5 * fontSize) }]}>
            {lettersApart(initials)}
          </Text>
        )}
      </View>
      {dot && <View style={styles.dot} />}
    </View>
  );
}

const styles = StyleSheet.create({
  circle: { alignItems: 'center', justifyContent: 'center' },
  photo: { position: 'absolute', top: 0, start: 0 },
  initials: { color: textColors.onFill, textAlign: 'center' },
  dot: {
    position: 'absolute',
    bottom: -1,
    end: -1,
    width: 13,
    height: 13,
    borderRadius: 6.5,
    borderWidth: 2,
    borderColor: surfaces.canvas,
    backgroundColor: brand.onlineDot,
  },
});
