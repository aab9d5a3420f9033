/*
 * Draws one pharmacy of the ranked list as a pressable row with a bar, and unfolds a panel beneath
 * it. The row brings texts that are mostly formatted already, so the work here is choosing and
 * joining them. Whether the panel is open is kept in each row, so several can be open together. A
 * short press turns that state over, while a long press goes to the row menu. The props not named
 * here pass on to the order lines, which are mounted only while the panel is open.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useNav } from '@/core/feature/useNav';
import { Press } from '@/ui/button/Press';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { Meter } from '../../charts/Meter';
import { joinCopy, msg, text } from '../../copy/copy';
import { useBoardCopy } from '../../copy/useBoardCopy';
import { hairline } from '../../kit/FoundersList';
import { REPORT_COLORS } from '../../kit/palette';
import { WordButton } from '../../kit/WordButton';
import { drillScreenPath } from '../../report-wire/drillPaths';
import { useReportRowMenu } from '../frame/rowMenu';
import { Lines, type LinesProps } from './Lines';

interface Props extends LinesProps {
  /**
   * The first row draws no hairline, for the line stands above a row and not below it.
   */
  first: boolean;
  /** In place of the orders, which say little of one brand. */
  units: boolean;
  /** Of its bar. */
  pct: number;
  /** The days of the report: the pharmacy's page takes no rule. */
  days: { readonly from?: string | null; readonly to?: string | null };
}

/** One pharmacy of the list. It opens to what it ordered. */
export function PharmacyRow({ row, first, units, pct, days, ...lines }: Props) {
  const { t, r } = useBoardCopy();
  const { open } = useNav();
  const menu = useReportRowMenu();
  const [isOpen, setOpen] = useState(false);
  const { rank, title, place, amount, value, reps, cancelled, pharmacyKey } = row;
  // A brand report shows "units", anything else the counted orders. Both were formatted by the
  // view, so nothing is rounded here.
  const size = units ? msg('drill_units_n', { n: row.units }) : row.ordersCopy;
  const sub = r(joinCopy([place ? text(place) : null, size]));
  // With neither reps nor a cancelled amount this comes out as the empty string, which the panel
  // tests before it draws the line.
  const more = r(joinCopy([reps ? text(reps) : null, cancelled ? msg('vt_cancelled_n', { amount: cancelled }) : null]));
  // Without a key there is no page to open, so the undefined value takes away both the menu entry
  // and the link in the panel. The path gets titlePlain, the name before isolateRuns has worked on
  // it for display.
  const history = pharmacyKey
    ? () => open(drillScreenPath('pharmacy_orders', pharmacyKey, row.titlePlain, days))
    : undefined;
  const openLabel = t('founders.lp_order_history');
  return (
    <View style={!first && hairline}>
      <Press
        accessibilityLabel={joinA11y(rank, title, sub, value)}
        accessibilityHint={t('founders.lp_hint')}
        aria-expanded={isOpen}
        dim={0.8}
        delayLongPress={350}
        onPress={() => setOpen(!isOpen)}
        onLongPress={menu(title, r(joinCopy([text(sub), text(value)])), history && { open: history, openLabel })}
        style={styles.row}
      >
        <Text variant="caption" weight="regular" style={styles.rank}>
          {rank}
        </Text>
        <View style={styles.words}>
          <Text variant="label" numberOfLines={isOpen ? undefined : 1} style={styles.title}>
            {title}
          </Text>
          <Text variant="caption" weight="regular" numberOfLines={isOpen ? undefined : 1} style={styles.quiet}>
            {sub}
          </Text>
          <Meter fill={pct} color={REPORT_COLORS.ink} height={4} />
        </View>
        <Text variant="label" numberOfLines={1} style={styles.value}>
          {amount}
        </Text>
      </Press>
      {isOpen && (
        <View style={styles.panel}>
          {more !== '' && (
            <Text variant="caption" weight="regular" style={styles.quiet}>
              {more}
            </Text>
          )}
          <Lines row={row} {...lines} />
          {history && <WordButton role="link" label={openLabel} onPress={history} />}
        </View>
      )}
    </View>
  );
}

/**
 * The head of the list takes this width for its "#" cell too, so that the labels stay above their
 * columns.
 */
export const RANK_WIDTH = 22;

const { textColors, surfaces } = tokens;
/**
 * In "words", minWidth 0 lets the column shrink below the width of its text; a long name is then
 * cut to its line and does not push the amount out of the row. The tabular figures keep the digits
 * of the amounts equally wide from row to row.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 52, paddingVertical: 9, userSelect: 'none' },
  rank: { width: RANK_WIDTH, fontSize: 11.5, color: textColors.tertiary },
  words: { flex: 1, minWidth: 0, gap: 3 },
  title: { fontSize: 13.5, color: textColors.primary },
  quiet: { color: textColors.secondary },
  value: { fontSize: 13.5, fontVariant: ['tabular-nums'], color: textColors.primary },
  panel: {
    gap: 6,
    marginBottom: 12,
    paddingVertical: 10,
    paddingHorizontal: 12,
    borderRadius: 12,
    backgroundColor: surfaces.neutralFill,
  },
});
