/*
 * Shows the sales of a scope as one large amount, with pills for the comparisons, a bar for each
 * period and a foot. OwnerSales passes the view model through, and Amount alone measures itself to
 * choose its type size. The bars arrive as fractions, so their common scale is set before they get
 * here. The link in the foot needs both its text and a handler.
 */
import { Pressable, StyleSheet, View } from 'react-native';

import { fitSize } from '@/ui/chart/labelRoom';
import { Track } from '@/ui/chart/Track';
import { useWidth } from '@/ui/chart/useWidth';
import { PulseCard } from '@/ui/list/PulseCard';
import { Pill } from '@/ui/status/Pill';
import { Figure } from '@/ui/text/Figure';
import { Text } from '@/ui/text/Text';
import { pressDim } from '@/ui/theme/pressDim';
import { tokens } from '@/ui/theme/tokens';

import type { OwnerSalesVM } from '../model/ownerSalesVM';

/**
 * Read by the style sheet while the module loads, so it has to stand above it.
 */
const { textColors } = tokens;

/**
 * Without onDetails the foot shows its text alone, even if the view model has a text for the link.
 */
interface Props {
  vm: OwnerSalesVM;
  onDetails?: () => void;
}

/** What the company has sold this month, against last year. */
export const OwnerSales = ({ vm, onDetails }: Props) => (
  <PulseCard style={styles.card}>
    <Text variant="meta" style={styles.quiet}>
      {vm.scope}
    </Text>
    <Amount {...vm} />
    {vm.compare.length > 0 && (
      <View style={styles.compare}>
        {vm.compare.map(({ text, up }) => (
          <Pill key={text} pill={{ tone: up ? 'green' : 'amber', label: text }} />
        ))}
      </View>
    )}
    {vm.bars.map(({ key, label, value, fraction }) => (
      <View key={key} style={styles.bar}>
        <Text narrow variant="meta" style={styles.year}>
          {label}
        </Text>
        <View style={styles.track}>
          <Track
            height={10}
            fill={Math.round(100 * fraction)}
            color={key === 'now' ? tokens.brand.trust : tokens.brand.stone}
          />
        </View>
        <View style={styles.value}>
          <Text fixed variant="meta" weight="bold" numberOfLines={1} style={styles.ink}>
            {value}
          </Text>
        </View>
      </View>
    ))}
    <View style={styles.foot}>
      <Text variant="caption" weight="regular" style={[styles.quiet, styles.words]}>
        {vm.foot}
      </Text>
      {vm.details && onDetails && (
        <Pressable
          accessibilityRole="link"
          accessibilityLabel={vm.details}
          hitSlop={10}
          onPress={onDetails}
          style={link}
        >
          <Text variant="label" style={styles.link}>
            {vm.details}
          </Text>
        </Pressable>
      )}
    </View>
  </PulseCard>
);

/** From the edge of the screen to the content of the card. */
const MARGIN = 34;

/** The full amount, as large as the phone is wide. */
function Amount({ figure, unit }: Pick<OwnerSalesVM, 'figure' | 'unit'>) {
  // The width comes from the layout of the View below, so the size can change once that has been
  // measured. MARGIN goes in as the space that is not the card's content.
  const [width, onLayout] = useWidth(MARGIN);
  // The amount stays on one line and gets its size from fitSize, by its text and the width. The
  // unit may wrap below it, so a long amount does not have to shrink to make room for it.
  return (
    <View onLayout={onLayout} style={styles.figure}>
      <Figure fixed size={fitSize(figure, width, 32)} color={textColors.primary} numberOfLines={1}>
        {figure}
      </Figure>
      {unit && (
        <Text variant="body" weight="semibold" style={styles.quiet}>
          {unit}
        </Text>
      )}
    </View>
  );
}

/**
 * The style of the Pressable, with no base style to dim. The colour of its text is styles.link, a
 * different thing.
 */
const link = pressDim(0.6, null);
/**
 * Year and value both have a fixed width, and the track takes what is left, so it is equally long
 * in each row and 50% means the same length everywhere. A fraction of 0.756 is rounded to a fill
 * of 76.
 */
const styles = StyleSheet.create({
  card: { gap: 10, padding: 18 },
  // equal for all, or the bars would not compare
  value: { width: 112, alignItems: 'flex-end' },
  ink: { color: textColors.primary },
  quiet: { color: textColors.secondary },
  figure: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 8 },
  compare: { alignItems: 'flex-start', gap: 6 },
  bar: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  year: { width: 40, color: textColors.secondary },
  track: { flex: 1 },
  foot: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingTop: 10,
    borderTopWidth: 1,
    borderTopColor: tokens.line.hair,
  },
  words: { flex: 1 },
  link: { color: textColors.redInk },
});
