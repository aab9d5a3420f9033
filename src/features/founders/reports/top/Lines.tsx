import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { useBoardCopy } from '../../copy/useBoardCopy';
import { OF_TODAY, useLive } from '../../data/get';
import { foundersKeys } from '../../data/keys';
import { hairline } from '../../kit/FoundersList';
import { Quiet } from '../../kit/Quiet';
import { vendaroLinesPath } from '../../report-wire/reportPaths';
import type { ReportQuery } from '../frame/useReport';
import { parseVendaroLines } from './parse';
import { type OrderLineVM, vendaroLinesVM, type VendaroTopRowVM } from './view';

export interface LinesProps extends Pick<ReportQuery, 'filters' | 'period'> {
  row: VendaroTopRowVM;
  /** The report has the lines of all its pharmacies. */
  inline: boolean;
}

/** What one pharmacy ordered. Drawn when it is opened, and only then asked for. */
export function Lines({ row: { customer, lines: own }, inline, filters, period }: LinesProps) {
  const { t, lang } = useBoardCopy();
  const isAsked = !inline && own.length === 0;
  const path = isAsked ? vendaroLinesPath(customer, filters, period) : null;
  const q = useLive(foundersKeys.report('vendaro_top'), path, { parse: parseVendaroLines, ...OF_TODAY });
  if (isAsked && q.isPending) {
    return (
      <ActivityIndicator size="small" accessibilityLabel={t('founders.loading')} color={tokens.textColors.tertiary} />
    );
  }
  if (isAsked && q.isError) return <Quiet text={t('founders.report_error')} />;
  const lines = isAsked ? vendaroLinesVM(q.data ?? [], lang) : own;
  if (lines.length === 0) return <Quiet text={t('founders.vt_no_lines')} />;
  return (
    <View>
      {lines.map((line, at) => (
        <Line key={line.key} line={line} first={at === 0} />
      ))}
    </View>
  );
}

function Line({ line: { headline, meta, total, cancelled }, first }: { line: OrderLineVM; first: boolean }) {
  const ink = cancelled ? styles.cancelled : styles.ink;
  const { t } = useBoardCopy();
  return (
    <View
      accessible
      accessibilityLabel={joinA11y(headline, meta, total, cancelled ? t('founders.vt_cancelled_col') : null)}
      style={[styles.line, !first && hairline]}
    >
      <View style={styles.words}>
        <Text variant="caption" weight="regular" numberOfLines={2} style={ink}>
          {headline}
        </Text>
        <Text variant="caption" weight="regular" numberOfLines={1} style={styles.meta}>
          {meta}
        </Text>
      </View>
      <Text variant="caption" numberOfLines={1} style={[styles.figure, ink]}>
        {total}
      </Text>
    </View>
  );
}

const { textColors } = tokens;
const figure = { fontVariant: ['tabular-nums' as const] };
const styles = StyleSheet.create({
  figure,
  line: { flexDirection: 'row', alignItems: 'center', gap: 10, paddingVertical: 7 },
  words: { flex: 1, minWidth: 0, gap: 1 },
  meta: { ...figure, fontSize: 11.5, color: textColors.tertiary },
  ink: { color: textColors.primary },
  cancelled: { color: textColors.dangerInk, textDecorationLine: 'line-through' },
});
