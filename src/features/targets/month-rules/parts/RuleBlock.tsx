/*
 * Shows one rule in full: its label and pill, the figure beside its limit, an optional bar, notes,
 * and the dates concerned. The content is built once and then wrapped in a press area when onOpen
 * is given, or in a plain accessible view when it is not, so the two differ in looks only by the
 * chevron. Colours follow from the rule's tone through the maps in ruleTones.
 */
import { StyleSheet, View } from 'react-native';

import { Press } from '@/ui/button/Press';
import { Chevron } from '@/ui/list/Chevron';
import { Pill } from '@/ui/status/Pill';
import { Figure } from '@/ui/text/Figure';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { KpiBar } from '../../kpi/KpiBar';
import type { MetricView } from '../model/metricVM';
import { DOT, PILL_TONE, toneInk } from '../ruleTones';
import { DateChips } from './DateChips';

interface Props {
  rule: MetricView;
  /** To what lies behind the figure. */
  onOpen?: () => void;
  /**
   * Used only together with onOpen; the plain view has no hint.
   */
  openHint?: string;
}

/** A rule that applies, with the figure that broke it. */
export function RuleBlock({ rule, onOpen, openHint }: Props) {
  const { label, value, limit, pill, tone, bar, projected, skipNote, dates } = rule;
  // Either wrapper is read as a single element, so this label has to carry the block's words; a
  // text added to the content below belongs here too.
  const accessibilityLabel = joinA11y(label, value, limit, pill, projected, skipNote);
  // Parts without a value drop out, and the figures row stays as long as value or limit is there.
  // The bar's colour comes after the spread, so it wins over one in bar itself. For an info tone
  // the bar turns grey while the pill stays blue and the figure keeps the primary text colour.
  const content = (
    <>
      <View style={styles.head}>
        <Text variant="body" weight="bold" style={styles.label}>
          {label}
        </Text>
        <Pill pill={{ tone: PILL_TONE[tone], label: pill }} />
        {onOpen && <Chevron />}
      </View>
      {(value || limit) && (
        <View style={styles.figures}>
          {value && (
            <Figure size={24} color={toneInk(tone)}>
              {value}
            </Figure>
          )}
          {limit && (
            <Text variant="meta" style={styles.quiet}>
              {limit}
            </Text>
          )}
        </View>
      )}
      {bar && <KpiBar {...bar} color={DOT[tone === 'info' ? 'grey' : tone]} />}
      {projected && (
        <Text variant="caption" style={styles.quiet}>
          {projected}
        </Text>
      )}
      {skipNote && (
        <Text variant="caption" style={styles.info}>
          {skipNote}
        </Text>
      )}
    </>
  );
  // The date chips stand outside the press area, so tapping a day opens nothing.
  return (
    <View style={styles.block}>
      {onOpen ? (
        <Press
          accessibilityLabel={accessibilityLabel}
          accessibilityHint={openHint}
          dim={0.7}
          onPress={onOpen}
          style={styles.part}
        >
          {content}
        </Press>
      ) : (
        <View accessible accessibilityLabel={accessibilityLabel} style={styles.part}>
          {content}
        </View>
      )}
      {/* beside it, since each day is read by itself */}
      <DateChips dates={dates} />
    </View>
  );
}

const { textColors, status } = tokens;
/**
 * Baseline alignment sets the small limit on the same line of writing as the large figure; when
 * both do not fit, the limit wraps below it.
 */
const styles = StyleSheet.create({
  block: { gap: 8, paddingVertical: 12 },
  part: { gap: 6 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  label: { flex: 1, color: textColors.primary },
  figures: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 8 },
  quiet: { color: textColors.secondary },
  info: { color: status.info.ink },
});
