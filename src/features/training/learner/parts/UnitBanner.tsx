/*
 * Draws the headings that divide a course path, either as a plain line of text or as a coloured
 * banner with a progress bar. UnitBanner turns to UnitTitle when a unit has neither cover nor
 * theme, and the path screen also uses UnitTitle directly for its simple headings. The layers of
 * the banner follow their order in the markup: photo, veil, then texts and bar.
 */
import { StyleSheet, View } from 'react-native';

import { isRtl } from '@/core/format/direction';
import { Photo } from '@/platform/photo/Photo';
import { Text } from '@/ui/text/Text';
import { GradientFill } from '@/ui/theme/Gradient';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

import { Bar } from '../../kit/Bar';
import type { Unit } from '../model/pathVM';

/** A heading with a line behind it. */
export const UnitTitle = ({ title, sub }: { title: string; sub?: string | null }) => (
  <View style={styles.line}>
    <Text variant="body" weight="bold" accessibilityRole="header" style={styles.heading}>
      {title}
    </Text>
    {sub ? (
      <Text variant="caption" numberOfLines={1} style={styles.sub}>
        {sub}
      </Text>
    ) : null}
    <View style={styles.rule} />
  </View>
);

/** Where a unit of the course begins. */
export function UnitBanner({ vm: { number, kicker, title, meta, fill, cover, theme } }: { vm: Unit }) {
  // With kicker "Unit 2" and title "Storage" the line reads "Unit 2", then "Storage", and meta is
  // left out. Without a kicker the title leads and meta follows. Number and fill appear only in
  // the banner.
  if (!cover && !theme) return <UnitTitle title={kicker ?? title} sub={kicker ? title : meta} />;
  // A cover may come without a theme; the dark greys then stand in for both colours.
  const [ground, deep] = [theme?.to ?? '#2A2B30', theme?.deep ?? '#0E0F11'];
  // The veil is nearly solid where the text starts and almost clear at the far end, so the white
  // text keeps its contrast and the photo shows beside it. The angle below turns from 90 to 270 in
  // a right-to-left layout, to keep the solid end under the start of the text.
  const veil = [
    { offset: 0, color: ground, opacity: 0.94 },
    { offset: 0.55, color: ground, opacity: 0.6 },
    { offset: 1, color: deep, opacity: 0.08 },
  ];
  // The outer view carries the shadow and the inner one clips photo and veil to the same radius of
  // 26, so the clipping is kept apart from the shadow.
  return (
    <View style={[styles.lift, { backgroundColor: ground, boxShadow: `0 14px 26px -18px ${deep}` }]}>
      <View style={styles.banner}>
        {cover ? <Photo uri={cover} fadeMs={160} style={StyleSheet.absoluteFill} /> : null}
        <GradientFill angle={isRtl() ? 270 : 90} stops={veil} />
        <Text fixed {...hidden()} style={styles.number}>
          {number}
        </Text>
        <Text variant="body" weight="bold" accessibilityRole="header" numberOfLines={2} style={styles.title}>
          {title}
        </Text>
        {meta ? (
          <Text variant="caption" style={{ color: 'rgba(255,255,255,0.92)' }}>
            {meta}
          </Text>
        ) : null}
        <View style={styles.bar}>
          <Bar fill={fill} height={5} track="rgba(255,255,255,0.28)" colors={['#FFFFFF', '#FFFFFF']} />
        </View>
      </View>
    </View>
  );
}

const { textColors } = tokens;
/**
 * The automatic bottom margin of number takes up the free height: the number stays at the top, the
 * title, meta and bar at the bottom. In the plain heading, sub shrinks at twice the rate of the
 * title, and the rule keeps at least 12 of width.
 */
const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 10, paddingTop: 10 },
  heading: { flexShrink: 1, color: textColors.primary },
  sub: { flexShrink: 2, color: textColors.secondary },
  rule: { flexGrow: 1, minWidth: 12, height: 1, backgroundColor: '#E4E4DF' },
  lift: { borderRadius: 26 },
  banner: { minHeight: 156, justifyContent: 'flex-end', gap: 4, padding: 18, borderRadius: 26, overflow: 'hidden' },
  number: {
    fontSize: 52,
    lineHeight: 60,
    fontWeight: '900',
    letterSpacing: -1,
    color: 'rgba(255,255,255,0.92)',
    marginBottom: 'auto',
  },
  title: { fontSize: 21, lineHeight: 31, color: textColors.onFill },
  bar: { width: '58%', marginTop: 4 },
});
