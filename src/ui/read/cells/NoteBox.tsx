import { StyleSheet, View } from 'react-native';

import type { IconName } from '@/ui/icon/glyphs';
import { PulseIcon } from '@/ui/icon/PulseIcon';
import { Text } from '@/ui/text/Text';
import { useFinish } from '@/ui/theme/finish';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  icon: IconName | 'scope';
  text: string;
  /** Under `text`, which is then the heading. */
  sub?: string | null;
}

const { tone, surfaces, textColors } = tokens;
const STONE = { fill: surfaces.offlineFill, ink: textColors.stoneInk };

function lookOf(icon: Props['icon'], flat: boolean) {
  const calm = icon === 'users' || icon === 'scope';
  if (flat) {
    const { bg, ink } = calm ? tone.sky : tone.stone;
    return { fill: bg, ink };
  }
  return icon === 'scope' ? { fill: tone.sky.bg, ink: textColors.blueInk } : STONE;
}

/** What the figures cover, or why some are missing. */
export function NoteBox({ icon, text, sub }: Props) {
  const { flat } = useFinish();
  const { fill, ink } = lookOf(icon, flat);
  const color = { color: ink };
  return (
    <View style={[styles.box, flat && styles.flat, { backgroundColor: fill }]}>
      <PulseIcon name={icon === 'scope' ? 'check' : icon === 'users' ? 'person' : icon} size={18} color={ink} />
      <View style={styles.texts}>
        <Text variant="meta" weight={sub ? 'semibold' : 'regular'} style={color}>
          {text}
        </Text>
        {sub ? (
          <Text variant="meta" style={color}>
            {sub}
          </Text>
        ) : null}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  box: { flexDirection: 'row', gap: 10, paddingVertical: 12, paddingHorizontal: 14, borderRadius: 14 },
  flat: { borderRadius: 16 },
  texts: { flex: 1, gap: 3 },
});
