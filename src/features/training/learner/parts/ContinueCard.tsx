/*
 * Draws the banner that takes the learner back to a lesson. Two gradients are laid over the
 * banner's base colour, then come the texts, and at the bottom a progress bar beside the button.
 * Only the button reacts to a press, handing the view model's target to `onOpen`.
 */
import { StyleSheet, View } from 'react-native';

import { isRtl } from '@/core/format/direction';
import { Press } from '@/ui/button/Press';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { GradientFill } from '@/ui/theme/Gradient';
import { tokens } from '@/ui/theme/tokens';

import { Bar } from '../../kit/Bar';
import { TrainingIcon } from '../../kit/TrainingIcon';
import type { Continue } from '../model/homeVM';
import type { Open } from './pieces';

/** The lesson where the learner stopped. */
export function ContinueCard({ vm, onOpen }: { vm: Continue; onOpen: Open }) {
  const { kicker, title, meta, fill, cta, target } = vm;
  // Relies on `idBanner.body` holding three colours in order; the last one is also the banner's
  // plain background.
  const [start, middle, end] = idBanner.body;
  const body = [
    { offset: 0, color: start },
    { offset: 0.6, color: middle },
    { offset: 1, color: end },
  ];
  // The glow fades from 0.4 to fully clear at the halfway point, so it must be drawn after the
  // body gradient to show on top of it.
  const glow = [
    { offset: 0, color: idBanner.glow, opacity: 0.4 },
    { offset: 0.5, color: idBanner.glow, opacity: 0 },
  ];
  // For right-to-left layouts the angles are mirrored as 360 minus the value: 155 becomes 205 and
  // 135 becomes 225. The bar's wrapper stays even when `fill` is null, as its flexible width keeps
  // the button at the end.
  return (
    <View style={styles.banner}>
      <GradientFill angle={isRtl() ? 205 : 155} radius={24} stops={body} />
      <GradientFill angle={isRtl() ? 225 : 135} radius={24} stops={glow} />
      <Text variant="caption" style={{ color: idBanner.muted }}>
        {kicker}
      </Text>
      <Text variant="heading" accessibilityRole="header" style={styles.bannerTitle}>
        {title}
      </Text>
      {meta ? (
        <Text variant="note" style={{ color: 'rgba(255,255,255,0.78)' }}>
          {meta}
        </Text>
      ) : null}
      <View style={styles.bannerEnd}>
        <View style={styles.space}>
          {fill !== null && <Bar fill={fill} track="rgba(255,255,255,0.16)" colors={['#FF5A5F', tokens.brand.red]} />}
        </View>
        <Press dim={0.8} accessibilityLabel={joinA11y(cta, title)} onPress={() => onOpen(target)} style={styles.cta}>
          <TrainingIcon name="play" size={18} color={textColors.primary} filled />
          <Text variant="label" weight="bold" style={{ color: textColors.primary }}>
            {cta}
          </Text>
        </Press>
      </View>
    </View>
  );
}

const { textColors, surfaces, flatShadow, idBanner } = tokens;
const row = { flexDirection: 'row', alignItems: 'center', gap: 12 } as const;
/**
 * `cta` spreads `row` first and then narrows the gap from 12 to 8, so the spread has to stay in
 * front.
 */
const styles = StyleSheet.create({
  space: { flex: 1 },
  banner: { gap: 6, padding: 18, borderRadius: 24, backgroundColor: idBanner.body[2], boxShadow: flatShadow.idBanner },
  bannerTitle: { fontSize: 20, lineHeight: 30, color: textColors.onFill },
  bannerEnd: { ...row, marginTop: 8 },
  cta: { ...row, gap: 8, minHeight: 44, paddingHorizontal: 16, borderRadius: 22, backgroundColor: surfaces.card },
});
