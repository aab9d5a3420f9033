/*
 * Holds the parts that explain a figure: a pressable wrapper, a small mark that hints at it, and
 * the sheet with the explanation. They do not know of each other; the parent keeps the chosen
 * info, sets it from the wrapper's onPress and clears it in onClose. Info that is not null opens
 * the sheet, and null closes it.
 */
import type { PropsWithChildren } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { useT } from '@/core/lang/useT';
import { Press } from '@/ui/button/Press';
import { useWhileLeaving } from '@/ui/looks/me/useWhileLeaving';
import { PulseSheet } from '@/ui/sheet/PulseSheet';
import { SheetBody } from '@/ui/sheet/SheetBody';
import { Text } from '@/ui/text/Text';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

import type { InfoLine, ReportInfo } from '../../copy/figures';
import { useBoardCopy } from '../../copy/useBoardCopy';
import { Icon } from '../../kit/Icon';

/** What a figure means. */
export function InfoSheet({ info, onClose }: { info: ReportInfo | null; onClose: () => void }) {
  const { t, r } = useBoardCopy();
  // Visibility follows info itself, while the words are drawn from this value, so the sheet need
  // not go blank while it is leaving after info has become null.
  const shown = useWhileLeaving(info !== null, info);
  // Also the spoken name of the sheet, so an empty title is replaced by general words. The lines
  // below are keyed by their text and label together, and two lines of one sheet must differ in at
  // least one of them.
  const title = r(shown?.title) || t('founders.tap_for_info');
  return (
    <PulseSheet scroll visible={info !== null} accessibilityLabel={title} onClose={onClose}>
      <SheetBody>
        <Text variant="sheetTitle" accessibilityRole="header" style={styles.ink}>
          {title}
        </Text>
        {shown?.lines.map((line) => (
          <Line key={r(line.text) + r(line.label)} {...line} />
        ))}
      </SheetBody>
    </PulseSheet>
  );
}

/**
 * The upper row appears if there is a label or a value, and the text stands below it in any case.
 * With a value alone, the row holds just that.
 */
function Line({ label, value, text }: InfoLine) {
  const { r } = useBoardCopy();
  return (
    <View style={styles.line}>
      {(label || value) && (
        <View style={styles.head}>
          {label && (
            <Text variant="label" weight="bold" numberOfLines={2} style={styles.label}>
              {r(label)}
            </Text>
          )}
          <Text variant="bodyLarge" weight="bold" numberOfLines={1} style={styles.value}>
            {r(value)}
          </Text>
        </View>
      )}
      <Text variant="caption" weight="regular" style={styles.text}>
        {r(text)}
      </Text>
    </View>
  );
}

/** Marks a card that explains itself when it is pressed. */
export const InfoDot = () => (
  <View {...hidden()}>
    <Icon name="info" size={16} color={tokens.textColors.tertiary} />
  </View>
);

/**
 * The label is required because it is what a screen reader says for the whole area, whatever is
 * drawn inside it.
 */
interface PressProps {
  label: string;
  onPress: () => void;
  /**
   * Optional, and comes after 350 ms of holding.
   */
  onLongPress?: () => void;
  style?: StyleProp<ViewStyle>;
}

/** Around a figure that opens its explanation. */
export function InfoPress({ children, label, onPress, onLongPress, style }: PropsWithChildren<PressProps>) {
  // Supplies the spoken hint that a press explains the figure, so callers put just the figure into
  // the label.
  const t = useT();
  return (
    <Press
      accessibilityLabel={label}
      accessibilityHint={t('founders.tap_for_info')}
      hitSlop={8}
      dim={0.8}
      delayLongPress={350}
      onPress={onPress}
      onLongPress={onLongPress}
      style={style}
    >
      {children}
    </Press>
  );
}

const { textColors } = tokens;
/**
 * In the upper row the label gives way and the value keeps its width, so a long label wraps to two
 * lines before the figure is squeezed.
 */
const styles = StyleSheet.create({
  ink: { color: textColors.primary },
  line: { gap: 2, paddingVertical: 6 },
  head: { flexDirection: 'row', alignItems: 'baseline', gap: 10 },
  label: { flex: 1, minWidth: 0, color: textColors.primary },
  value: { flexShrink: 0, fontVariant: ['tabular-nums'], color: textColors.primary },
  text: { color: textColors.secondary },
});
