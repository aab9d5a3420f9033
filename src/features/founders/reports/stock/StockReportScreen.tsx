import { useState } from 'react';
import { View } from 'react-native';

import { formatNumber } from '@/core/format/numbers';
import { clock } from '@/platform/clock/clock';

import { storeCopy } from '../../copy/amounts';
import { joinCopy, text } from '../../copy/copy';
import { useBoardCopy } from '../../copy/useBoardCopy';
import type { Store } from '../../data/readers';
import { FoundersList } from '../../kit/FoundersList';
import { IconNote } from '../../kit/IconNote';
import { Quiet } from '../../kit/Quiet';
import { Segmented } from '../../kit/Segmented';
import { TableCard } from '../../kit/TableCard';
import { ReportFrame } from '../frame/ReportFrame';
import type { RowMenu } from '../frame/rowMenu';
import { useReportState } from '../frame/useReportState';
import { RunoutRow } from './RunoutRow';
import { stock } from './stockReport';
import { STOCK_SEGMENTS, type StockSegment, type StockVM, stockVM } from './view';

/** What runs out, what has to be sold soon, and what lies too long. */
export function StockReportScreen() {
  const { t, lang } = useBoardCopy();
  const state = useReportState(stock);
  const [segment, setSegment] = useState<StockSegment>('runout');
  const { data, isError } = state.q;
  const view = data && !isError ? stockVM(data, lang, clock.now()) : null;
  const options = STOCK_SEGMENTS.map((key) => {
    const label = t(`founders.seg_${key}_label`);
    return { key, label: view ? `${label} ${formatNumber(view.counts[key], lang)}` : label };
  });
  return (
    <ReportFrame
      kind={stock}
      state={state}
      sub={t('founders.stock_sub')}
      top={
        <View style={SEGMENTS}>
          <Segmented options={options} value={segment} onChange={setSegment} />
        </View>
      }
    >
      {(_, menu) => view && <Body segment={segment} view={view} menu={menu} />}
    </ReportFrame>
  );
}

const SEGMENTS = { marginVertical: 10 };

function Body({ segment, view, menu }: { segment: StockSegment; view: StockVM; menu: RowMenu }) {
  const { t, r } = useBoardCopy();
  if (view[segment].length === 0) return <Quiet text={t(`founders.no_${segment}`)} />;
  if (segment === 'runout') {
    return (
      <FoundersList>
        {view.runout.map((row) => (
          <RunoutRow key={row.key} row={row} menu={menu} />
        ))}
      </FoundersList>
    );
  }
  const where = ({ name, store }: { name: string; store: Store }) => r(joinCopy([text(name), storeCopy(store)]));
  if (segment === 'overstock') {
    return (
      <TableCard
        head={[t('founders.col_item'), t('founders.col_on_hand'), t('founders.col_days_cover')]}
        rows={view.overstock.map((row) => ({
          key: row.key,
          cells: [{ text: where(row), bold: true }, { text: row.onHand }, { text: r(row.cover) }],
        }))}
      />
    );
  }
  return (
    <>
      <TableCard
        head={[t('founders.col_batch'), t('founders.col_left'), t('founders.col_sell_by')]}
        rows={view.expiry.map((row) => ({
          key: row.key,
          cells: [
            { text: where(row), bold: true },
            { text: row.qty },
            row.soon ? { text: row.sellBy, bold: true, tone: 'warn' } : { text: row.sellBy },
          ],
        }))}
      />
      <IconNote icon="info" text={t('founders.sell_by_note')} />
    </>
  );
}
