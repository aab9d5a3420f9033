/*
 * Shows our share in each class of the market as cards, and below them who is moving.
 * useReportState holds the filters, the period and the query; useMarketFilters works on that same
 * state and gives the chips and the sheet. ReportFrame passes the loaded report to Body together
 * with a maker of long-press menus, and a press on a card opens the page of its class.
 */
import { useNav } from '@/core/feature/useNav';
import { withQuery } from '@/core/net/paths';

import { useBoardCopy } from '../../copy/useBoardCopy';
import { FoundersList } from '../../kit/FoundersList';
import { FoundersSection } from '../../kit/FoundersSection';
import { IconNote } from '../../kit/IconNote';
import { IconTile } from '../../kit/IconTile';
import { Quiet } from '../../kit/Quiet';
import { Row } from '../../kit/Row';
import { marketClassRoute } from '../../report-wire/reportKeys';
import { routeParams } from '../../report-wire/reportPaths';
import { ReportFrame } from '../frame/ReportFrame';
import type { RowMenu } from '../frame/rowMenu';
import { useReportState } from '../frame/useReportState';
import { ClassCard } from './ClassCard';
import { market } from './marketReport';
import { useMarketFilters } from './useMarketFilters';
import { type MarketVM, marketVM } from './view';

/** Our share of each class of the market, and who is gaining. */
export function MarketReportScreen() {
  const { lang, r } = useBoardCopy();
  // Shared by the filters, the frame and openClass, so a changed filter reaches the query, the
  // chips and the opened page alike.
  const state = useReportState(market);
  const { chips, sheet } = useMarketFilters(state);
  const { open } = useNav();
  const { q, filters, period } = state;
  // with the same filters, so that the page shows the shares of the card
  const openClass = (code: string) => open(withQuery(marketClassRoute(code), routeParams('market', filters, period)));
  // The sub line stands outside the loaded part, so it has to cope with data that is not there
  // yet. Body gets its view from the report that the frame hands over, which is present by then.
  return (
    <ReportFrame kind={market} state={state} sub={r(q.data && marketVM(q.data, lang).sub)} chips={chips} top={sheet}>
      {(report, menu) => <Body view={marketVM(report, lang)} menu={menu} onClass={openClass} />}
    </ReportFrame>
  );
}

interface BodyProps {
  view: MarketVM;
  /**
   * Called during render with a title and a line of text; what it returns is used as the
   * long-press handler.
   */
  menu: RowMenu;
  onClass: (code: string) => void;
}

/**
 * The menu of a card gets the sub line and the large figure joined by a dot. Empty parts are
 * filtered out first, so a class without a figure leaves no loose dot behind. The section of
 * movers disappears with its heading when there are none, while an empty list of classes is told
 * in words. Mover rows have a menu but open nothing.
 */
function Body({ view: { linkNote, rows, movers }, menu, onClass }: BodyProps) {
  const { t, r } = useBoardCopy();
  return (
    <>
      {linkNote && <IconNote icon="info" text={r(linkNote)} />}
      {rows.length === 0 && <Quiet text={t('founders.no_market_rows')} />}
      {rows.map((row) => (
        <ClassCard
          key={row.code}
          row={row}
          onPress={() => onClass(row.code)}
          onLongPress={menu(row.title, [r(row.sub), row.big].filter(Boolean).join(' · '))}
        />
      ))}
      {movers.length > 0 && (
        <>
          <FoundersSection title={t('founders.who_is_moving')} />
          <FoundersList>
            {movers.map(({ key, title, sub, tone }) => (
              <Row
                key={key}
                lead={<IconTile icon="chart" tone={tone} />}
                title={r(title)}
                sub={r(sub)}
                onLongPress={menu(r(title), r(sub))}
              />
            ))}
          </FoundersList>
        </>
      )}
    </>
  );
}
