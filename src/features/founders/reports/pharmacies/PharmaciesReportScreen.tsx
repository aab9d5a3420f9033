/*
 * Shows the pharmacies report: a monthly chart, provinces by rank and the pharmacies that stopped
 * ordering. The screen takes its state from useReportState and hands it to ReportFrame, which
 * calls back with the report and a row menu. pharmaciesVM then turns the report into texts for
 * Ordering and Stopped. Whether the stopped list is open is held by the screen itself, outside
 * that callback, and goes down as a flag and a handler.
 */
import { useState } from 'react';

import { useNav } from '@/core/feature/useNav';
import { formatNumber } from '@/core/format/numbers';

import { LineChart } from '../../charts/LineChart';
import { joinCopy, msg, SEP } from '../../copy/copy';
import { useBoardCopy } from '../../copy/useBoardCopy';
import { Card } from '../../kit/Card';
import { Lbl } from '../../kit/FieldLabel';
import { FoundersList } from '../../kit/FoundersList';
import { FoundersSection } from '../../kit/FoundersSection';
import { IconTile } from '../../kit/IconTile';
import { REPORT_COLORS } from '../../kit/palette';
import { Quiet } from '../../kit/Quiet';
import { Row } from '../../kit/Row';
import { drillScreenPath } from '../../report-wire/drillPaths';
import { echoCopy } from '../../report-wire/reportCopy';
import { ReportFrame } from '../frame/ReportFrame';
import type { RowMenu } from '../frame/rowMenu';
import { useReportState } from '../frame/useReportState';
import { RankedList } from '../parts/RankedList';
import { pharmacies } from './pharmaciesReport';
import { type PharmaciesVM, pharmaciesVM } from './view';

/**
 * How many stopped pharmacies are listed before the list is opened.
 */
const FIRST = 5;

/** Which pharmacies order, where they are, and which have stopped. */
export function PharmaciesReportScreen() {
  const { lang, r } = useBoardCopy();
  const state = useReportState(pharmacies);
  // stays on while the screen lives, also for another period
  const [isWhole, setWhole] = useState(false);
  // The period that the answer itself names comes first. The text for the last 90 days stands in
  // only while no period is chosen; with a chosen period that the answer does not name, the span
  // stays null and the source is told alone.
  const span = echoCopy(state.q.data?.period ?? null, lang) ?? (state.period ? null : msg('period_last_90_days'));
  return (
    <ReportFrame kind={pharmacies} state={state} sub={r(joinCopy([msg('src_vendaro'), span]))}>
      {(report, menu) => {
        // The view is built anew on each call of this function, so it follows the report and the
        // language and needs no state of its own.
        const view = pharmaciesVM(report, lang);
        return (
          <>
            <Ordering view={view} menu={menu} />
            <Stopped list={view.stoppedList} menu={menu} isWhole={isWhole} onWhole={() => setWhole(true)} />
          </>
        );
      }}
    </ReportFrame>
  );
}

/**
 * The chart card is left out when there is no trend, but the title of the provinces stays and a
 * quiet line takes the place of an empty list.
 */
function Ordering({ view: { trend, provinces }, menu }: { view: PharmaciesVM; menu: RowMenu }) {
  const { t } = useBoardCopy();
  const title = t('founders.ordering_each_month');
  const rows = provinces.map(({ name, ...province }) => {
    // The value and the change are joined for the long-press menu; filter drops a missing change,
    // so no separator is left hanging.
    const sub = [province.value, province.delta?.text].filter(Boolean).join(SEP);
    return { ...province, title: name, onLongPress: menu(name, sub) };
  });
  return (
    <>
      {trend && (
        <Card style={CHART}>
          <Lbl text={title} />
          <LineChart {...trend} color={REPORT_COLORS.trust} height={120} label={title} />
        </Card>
      )}
      <FoundersSection title={t('founders.by_province')} />
      {rows.length > 0 ? (
        <RankedList rows={rows} barColor={REPORT_COLORS.trust} />
      ) : (
        <Quiet text={t('founders.no_provinces')} />
      )}
    </>
  );
}

interface StoppedProps {
  list: PharmaciesVM['stoppedList'];
  menu: RowMenu;
  isWhole: boolean;
  onWhole: () => void;
}

/**
 * Draws the first five rows or the whole list, as the flag says. Opening goes one way here: the
 * link calls onWhole and is gone once isWhole is true.
 */
function Stopped({ list: { total: sent, rows }, menu, isWhole, onWhole }: StoppedProps) {
  const { t, r, lang } = useBoardCopy();
  const { open } = useNav();
  // The server's own total wins, as the rows may be fewer; without it the rows are counted.
  const total = sent ?? rows.length;
  // Both counts must pass five. With a total of 40 but 5 rows sent there is no link, since opening
  // the list would show nothing more.
  const hasMore = !isWhole && total > FIRST && rows.length > FIRST;
  const link = { label: t('founders.all_n', { count: formatNumber(total, lang) }), onPress: onWhole };
  return (
    <>
      <FoundersSection title={t('founders.stopped_ordering')} link={hasMore ? link : undefined} />
      {rows.length === 0 && <Quiet text={t('founders.no_stopped')} />}
      {rows.length > 0 && (
        <FoundersList>
          {(isWhole ? rows : rows.slice(0, FIRST)).map(({ key, pharmacyKey, title, sub }) => {
            // Without a key there is no page to open: the row then gets no press handler, and the
            // same undefined keeps the order history out of what the menu is given.
            const show = pharmacyKey ? () => open(drillScreenPath('pharmacy_orders', pharmacyKey, title)) : undefined;
            return (
              <Row
                key={key}
                lead={<IconTile icon="store" tone="info" />}
                title={title}
                sub={r(sub)}
                onPress={show}
                onLongPress={menu(title, r(sub), show && { open: show, openLabel: t('founders.lp_order_history') })}
              />
            );
          })}
        </FoundersList>
      )}
    </>
  );
}

const CHART = { marginTop: 10, gap: 6 };
