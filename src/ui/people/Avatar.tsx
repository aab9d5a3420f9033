import { StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text/Text';
import { GradientFill } from '@/ui/theme/Gradient';
import { tokens } from '@/ui/theme/tokens';

import { lettersApart } from './lettersApart';
import { PhotoImage } from './PhotoImage';
import type { PersonPhotoRef } from './photoSources';
import { usePhotoFallback } from './usePhotoFallback';
import { usePersonPhotoSources } from './usePhotoSources';

interface Props {
  /** Addresses of older records. */
  uris?: readonly (string | null | undefined)[];
  person?: PersonPhotoRef | null;
  initials: string;
  size: number;
  radius: number;
  /** What it is called where no name stands beside it. */
  a11y?: string | null;
  ring?: boolean;
}

/** A person of a list. The initials stay until the server's photo is there, and when it does not come. */
export function Avatar({ uris, person, initials, size, radius, a11y = null, ring = true }: Props) {
  const { src, failed } = usePhotoFallback(usePersonPhotoSources(person, uris));
  const square = { width: size, height: size };
  const fontSize = Math.round(0.3 * size);
  const role = src ? ('image' as const) : undefined;
  const spoken = a11y ? { accessible: true, accessibilityLabel: a11y, accessibilityRole: role } : undefined;
  const fills = src && !src.headers;
  return (
    <View {...spoken} style={[styles.box, square, { borderRadius: radius }, ring && styles.ring]}>
      {!fills && (
        <>
          <GradientFill stops={WARM} angle={160} />
          <Text fixed weight="semibold" style={[styles.initials, { fontSize, lineHeight: Math.round(1.5 * fontSize) }]}>
            {lettersApart(initials)}
          </Text>
        </>
      )}
      {src && <PhotoImage src={src} onError={failed} style={[square, !fills && styles.over]} />}
    </View>
  );
}

const WARM = [
  { offset: 0, color: '#FBF7F0' },
  { offset: 1, color: '#EADFCD' },
];
const styles = StyleSheet.create({
  box: {
    flexShrink: 0,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    backgroundColor: '#F2EADD',
  },
  ring: { boxShadow: `0 0 0 2px ${tokens.surfaces.card}, 0 4px 10px -5px rgba(64,44,20,0.45)` },
  initials: { color: tokens.textColors.stoneInk, textAlign: 'center' },
  over: { position: 'absolute', top: 0, start: 0 },
});
