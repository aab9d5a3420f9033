import { StyleSheet, View } from 'react-native';

import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { Text } from '@/ui/text/Text';
import { GradientFill } from '@/ui/theme/Gradient';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

import type { BannerSlide } from '../model/bannerSlides';
import { PillButton } from './PillButton';
import { stopsOf } from './stopsOf';

interface Props {
  slide: BannerSlide;
  onOpen: (target: string) => void;
}

/** Only its button takes a touch: the rest is there to be swiped. */
export function Slide({ slide: { icon, badge, title, body, cta, target, a11y }, onOpen }: Props) {
  return (
    <View style={styles.card}>
      <GradientFill stops={stopsOf(flat.banner)} angle={135} />
      <View {...hidden()} style={styles.drawing}>
        <LeaveIcon name={icon} size={150} strokeWidth={1.2} color={tokens.tone.green.fg} />
      </View>
      <View style={styles.words}>
        {badge && (
          <View style={styles.badge}>
            <Text variant="micro" style={styles.badgeText}>
              {badge}
            </Text>
          </View>
        )}
        <Text variant="heading" accessibilityRole="header" accessibilityLabel={a11y} style={styles.title}>
          {title}
        </Text>
        {body && (
          <Text variant="meta" style={styles.body}>
            {body}
          </Text>
        )}
      </View>
      <PillButton label={cta} onward onPress={() => onOpen(target)} />
    </View>
  );
}

const { textColors, surfaces, flat } = tokens;
const styles = StyleSheet.create({
  card: {
    flexGrow: 1,
    minHeight: 176,
    padding: 18,
    gap: 14,
    alignItems: 'flex-start',
    justifyContent: 'space-between',
    borderRadius: 28,
    overflow: 'hidden',
  },
  drawing: { position: 'absolute', top: -18, end: -30, opacity: 0.12, pointerEvents: 'none' },
  words: { alignSelf: 'stretch', alignItems: 'flex-start', gap: 6, paddingEnd: 64 },
  badge: { paddingHorizontal: 10, paddingVertical: 3, borderRadius: 99, backgroundColor: surfaces.card },
  badgeText: { color: textColors.successInk },
  title: { color: textColors.primary },
  body: { color: textColors.secondary },
});
