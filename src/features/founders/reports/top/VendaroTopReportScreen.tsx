/*
 * Shows the report of the top pharmacies inside the common report frame. One state object, made
 * for the vendaroTop kind, feeds the filter chips, the frame and the list, so they work from the
 * same filters and the same answer. The frame calls its child with a report, and Body turns that
 * into view rows and bar lengths, which are paired by their index.
 */
import { StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { barPcts } from '../../copy/figures';
import { useBoardCopy } from '../../copy/useBoardCopy';
import { Card } from '../../kit/Card';
import { Quiet } from '../../kit/Quiet';
import { WordButton } from '../../kit/WordButton';
import { periodWords } from '../frame/headline';
import { ReportFrame } from '../frame/ReportFrame';
import { type ReportState, useReportState } from '../frame/useReportState';
import type { VendaroTopReport } from './parse';
import { PharmacyRow, RANK_WIDTH } from './PharmacyRow';
import { vendaroTop } from './topReport';
import { useTopFilters } from './useTopFilters';
import { vendaroTopVM } from './view';

/** The pharmacies that order the most in the channel. */
export function VendaroTopReportScreen() {
  const { t, r, lang } = useBoardCopy();
  const state = useReportState(vendaroTop);
  // The same "open" serves the chips and the brand button in the list, so both lead to one sheet.
  // The name 'brand' given to it below must stay the filter's name in useTopFilters.
  const { chips, sheets, open } = useTopFilters(state);
  return (
    <ReportFrame
      kind={vendaroTop}
      state={state}
      sub={r(periodWords(state.q.data?.period ?? null, lang))}
      chips={chips}
      top={sheets}
      empty={t('founders.vt_empty')}
    >
      {(report) => <Body report={report} state={state} onBrand={() => open('brand')} />}
    </ReportFrame>
  );
}

interface BodyProps {
  report: VendaroTopReport;
  state: ReportState<VendaroTopReport>;
  onBrand: () => void;
}

function Body({ report, state: { filters, period }, onBrand }: BodyProps) {
  const { t, r, lang } = useBoardCopy();
  const { rows, more } = vendaroTopVM(report, lang);
  // The bars are measured from the raw numbers, because the view rows hold only formatted texts.
  // Both lists keep the order of report.rows, so pcts[at] belongs to rows[at]; sorting or
  // filtering one alone would give pharmacies the wrong bars.
  const pcts = barPcts(report.rows.map(({ value_iqd: value }) => value));
  // A report without a period gives two undefined days, which the row accepts.
  const days = { from: report.period?.from, to: report.period?.to };
  return (
    <View style={styles.body}>
      {filters['brand'] && <WordButton label={t('founders.vt_change_brand')} onPress={onBrand} />}
      <Card>
        <View style={styles.head}>
          <Text variant="caption" style={[styles.label, styles.rank]}>
            #
          </Text>
          <Text variant="caption" style={[styles.label, styles.name]}>
            {t('founders.col_pharmacy')}
          </Text>
          <Text variant="caption" style={styles.label}>
            {t('founders.vt_value_iqd')}
          </Text>
        </View>
        {rows.map((row, at) => (
          <PharmacyRow
            key={row.key}
            row={row}
            first={at === 0}
            units={report.brand !== null}
            inline={report.lines_inline}
            filters={filters}
            period={period}
            pct={pcts[at] ?? 0}
            days={days}
          />
        ))}
        {more && <Quiet text={r(more)} />}
      </Card>
    </View>
  );
}

/**
 * The head repeats the gap of 8 and the rank width of a PharmacyRow; change them together or the
 * labels drift from the columns.
 */
const styles = StyleSheet.create({
  body: { gap: 8, marginTop: 10 },
  head: { flexDirection: 'row', gap: 8, paddingBottom: 6 },
  label: { fontSize: 11, color: tokens.textColors.tertiary },
  rank: { width: RANK_WIDTH },
  name: { flex: 1 },
});
