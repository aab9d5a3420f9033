import { StyleSheet, View } from 'react-native';

import { GradientFill } from '@/ui/pulse/Gradient';
import { LeaveIcon } from '@/ui/shared/LeaveIcon';
import { Text } from '@/ui/text/Text';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

import type { BannerModel } from '../model/hubVM';
import { PillButton } from './PillButton';

interface Props {
  vm: BannerModel;
  onOpen: (target: string) => void;
}

/** What should not be overlooked, above everything else. */
export function Banner({ vm: { icon, title, body, cta, target }, onOpen }: Props) {
  return (
    <View style={styles.card}>
      <GradientFill stops={STOPS} angle={135} radius={RADIUS} />
      <View {...hidden()} style={styles.drawing}>
        <LeaveIcon name={icon} size={150} strokeWidth={1.2} color={tokens.tone.green.fg} />
      </View>
      <View style={styles.words}>
        <Text variant="heading" accessibilityRole="header" style={styles.title}>
          {title}
        </Text>
        {body && (
          <Text variant="meta" style={styles.body}>
            {body}
          </Text>
        )}
      </View>
      <PillButton label={cta} onPress={() => onOpen(target)} />
    </View>
  );
}

const RADIUS = 28;
const [light, dark] = tokens.flat.banner;
const STOPS = [
  { offset: 0, color: light },
  { offset: 1, color: dark },
];
const { textColors } = tokens;
const styles = StyleSheet.create({
  card: {
    minHeight: 176,
    marginTop: 20,
    padding: 18,
    gap: 16,
    alignItems: 'flex-start',
    justifyContent: 'space-between',
    borderRadius: RADIUS,
    overflow: 'hidden',
    backgroundColor: dark,
  },
  drawing: { position: 'absolute', top: -18, end: -30, opacity: 0.12, pointerEvents: 'none' },
  words: { alignItems: 'flex-start', gap: 6, paddingEnd: 64 },
  title: { color: textColors.primary },
  body: { color: textColors.secondary },
});
