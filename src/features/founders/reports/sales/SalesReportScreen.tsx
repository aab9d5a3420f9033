/*
 * Shows the sales report: a card per store, the company target, the brands of one store and the
 * figures of the ordering channel. The screen hands its state to ReportFrame, and Body turns the
 * report into a view with salesVM and lays out the parts that are there. Taps on cards, brands and
 * figures end in one shared info sheet in Body. The brand section reaches further: it changes the
 * store filter in the report's state or opens another screen.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useNav } from '@/core/feature/useNav';
import { joinA11y } from '@/ui/text/joinA11y';

import { joinCopy, msg } from '../../copy/copy';
import type { ReportInfo } from '../../copy/figures';
import { periodParams } from '../../copy/period';
import { useBoardCopy } from '../../copy/useBoardCopy';
import { FoundersSection } from '../../kit/FoundersSection';
import { Quiet } from '../../kit/Quiet';
import { StatCard, Two } from '../../kit/StatCard';
import { drillScreenPath } from '../../report-wire/drillPaths';
import { periodWords } from '../frame/headline';
import { ReportFrame } from '../frame/ReportFrame';
import { type ReportState, useReportState } from '../frame/useReportState';
import { CompanyTarget } from '../parts/CompanyTarget';
import { InfoDot, InfoPress, InfoSheet } from '../parts/InfoSheet';
import type { SalesReport } from './parse';
import { SalesBrandRows } from './SalesBrandRows';
import { sales } from './salesReport';
import { StoreCard } from './StoreCard';
import { type ChannelFigureVM, salesSub, type SalesVM, salesVM } from './view';

/** What both stores have sold, and what pharmacies order. */
export function SalesReportScreen() {
  const { lang, r } = useBoardCopy();
  const state = useReportState(sales);
  return (
    <ReportFrame kind={sales} state={state} sub={r(salesSub(state.q.data, lang))}>
      {(report) => <Body report={report} state={state} />}
    </ReportFrame>
  );
}

/**
 * Each block depends on its own part of the view, so a report without brands or targets still
 * shows the rest. The note on the two stores comes only when both are there.
 */
function Body({ report, state }: { report: SalesReport; state: ReportState<SalesReport> }) {
  const { t, r, lang } = useBoardCopy();
  // One sheet serves the whole page: whatever was tapped puts its info here, and closing sets it
  // back to null. A second tap replaces the first info.
  const [info, setInfo] = useState<ReportInfo | null>(null);
  const { stores, target, brands, growthNote, vendaro } = salesVM(report, lang);
  // The period is taken from the report and not from the state, so the title names the days that
  // these figures belong to.
  const channel = joinCopy([msg('src_vendaro'), periodWords(report.period, lang)]);
  return (
    <>
      {stores.length === 0 && <Quiet text={t('founders.no_sales')} />}
      {stores.map((store) => (
        <StoreCard key={store.store} store={store} onInfo={setInfo} />
      ))}
      {target && <CompanyTarget title={r(target.title)} target={target} sub={target.pace} onInfo={setInfo} />}
      {brands && <Brands brands={brands} note={r(growthNote)} state={state} onInfo={setInfo} />}
      {vendaro && (
        <>
          <FoundersSection title={r(channel)} />
          <Two>
            {[vendaro.orders, vendaro.avg].map((figure) => (
              <ChannelFigure key={r(figure.label)} figure={figure} onInfo={setInfo} />
            ))}
          </Two>
        </>
      )}
      {stores.length === 2 && <Quiet text={t('founders.stores_note')} />}
      <InfoSheet info={info} onClose={() => setInfo(null)} />
    </>
  );
}

interface BrandsProps {
  brands: NonNullable<SalesVM['brands']>;
  /**
   * An empty string means no note; the wrapper is then left out too, as its margin would leave a
   * gap.
   */
  note: string;
  state: ReportState<SalesReport>;
  onInfo: (info: ReportInfo) => void;
}

function Brands({ brands: { title, store, other, rows }, note, state, onInfo }: BrandsProps) {
  const { t, r } = useBoardCopy();
  const { open } = useNav();
  // Leads to the other store's brands and is missing when the view names no other. The text key is
  // built from the store's id, so a further store needs a text of its own.
  const link = other && {
    label: t(`founders.store_${other}`),
    // Sets a filter in the shared report state, with no copy of the choice kept here.
    onPress: () => state.setFilter('store', other),
  };
  // The store goes along because the rows are that store's sales; without it the products page
  // would not be told which store was meant. The period comes from the state, so the page is asked
  // with the chosen one.
  const openProducts = (brandId: string, name: string) =>
    open(drillScreenPath('brand_products', brandId, name, { store, ...periodParams(state.period) }));
  return (
    <>
      <FoundersSection title={r(title)} link={link ?? undefined} />
      {note !== '' && (
        <View style={styles.note}>
          <Quiet text={note} />
        </View>
      )}
      {rows.length === 0 && <Quiet text={t('founders.no_brands')} />}
      {rows.length > 0 && <SalesBrandRows rows={rows} onInfo={onInfo} onProducts={openProducts} />}
    </>
  );
}

/**
 * One half of the pair below the channel title. Its label doubles as the React key in Body, so the
 * labels of orders and average must differ in every language.
 */
function ChannelFigure({ figure, onInfo }: { figure: ChannelFigureVM; onInfo: (info: ReportInfo) => void }) {
  const { r } = useBoardCopy();
  const { label, value, vs, delta, info } = figure;
  // The spoken label joins name, value and comparison, so the whole card is read as one button.
  return (
    <InfoPress label={joinA11y(r(label), r(value), r(vs))} onPress={() => onInfo(info)} style={styles.half}>
      <StatCard label={r(label)} value={r(value)} sub={r(vs)} subTone={delta?.tone} size="mid" end={<InfoDot />} />
    </InfoPress>
  );
}

const styles = StyleSheet.create({ half: { flex: 1 }, note: { marginBottom: 8 } });
