/*
 * Shows the debts report from top to bottom: the age of one store's debts, whom to chase first, a
 * note on old debts and the customers who stopped buying. `ReportFrame` calls back with the parsed
 * report and a menu for the rows, and `Body` derives its view model from that report and the
 * chosen store. Choosing another store sets local state and works on the report already at hand.
 */
import { useState } from 'react';

import { useNav } from '@/core/feature/useNav';
import { joinA11y } from '@/ui/text/joinA11y';

import { useBoardCopy } from '../../copy/useBoardCopy';
import type { Store } from '../../data/readers';
import { FoundersList } from '../../kit/FoundersList';
import { FoundersSection } from '../../kit/FoundersSection';
import { IconNote } from '../../kit/IconNote';
import { Pill } from '../../kit/Pill';
import { Quiet } from '../../kit/Quiet';
import { Row } from '../../kit/Row';
import { drillScreenPath } from '../../report-wire/drillPaths';
import { ReportFrame } from '../frame/ReportFrame';
import { type RowMenu, useReportRowMenu } from '../frame/rowMenu';
import { useReportState } from '../frame/useReportState';
import { ShowAll } from '../parts/RankedList';
import { AgingCard } from './AgingCard';
import { debts } from './debtsReport';
import type { DebtsReport } from './parse';
import { type DebtsVM, debtsVM } from './view';

/** Who owes the company, how late it is, and who buys no more. */
export function DebtsReportScreen() {
  const { t } = useBoardCopy();
  const state = useReportState(debts);
  return (
    <ReportFrame kind={debts} state={state} sub={t('founders.period_today')}>
      {(report, menu) => <Body report={report} menu={menu} />}
    </ReportFrame>
  );
}

function Body({ report, menu }: { report: DebtsReport; menu: RowMenu }) {
  const { t, r, lang } = useBoardCopy();
  const { open } = useNav();
  // Null until somebody chooses; `debtsVM` then takes the first store that has aging figures.
  const [store, setStore] = useState<Store | null>(null);
  // Only `aging` follows the chosen store. The other parts cover both stores whatever is selected.
  const { stores, aging, chase, old, stopped } = debtsVM(report, lang, store);
  return (
    <>
      {aging && (
        <>
          <FoundersSection title={t('founders.how_old')} />
          <AgingCard aging={aging} stores={stores} onStore={setStore} />
        </>
      )}
      <FoundersSection title={t('founders.chase_first')} />
      {chase.length === 0 && <Quiet text={t('founders.no_chase')} />}
      {chase.length > 0 && (
        <FoundersList>
          {chase.map(({ key, acc, title, sub, amount, tone, store: at }) => {
            // Without an account there is nothing to drill into, so `show` stays undefined for the
            // press and the menu alike. `at` is the debt's own store, not the one chosen above.
            const show = acc ? () => open(drillScreenPath('debt_invoices', acc, title, { store: at })) : undefined;
            return (
              <Row
                key={key}
                title={title}
                sub={r(sub)}
                end={<Pill label={r(amount)} tone={tone} />}
                accessibilityLabel={joinA11y(title, r(sub), r(amount))}
                onPress={show}
                onLongPress={menu(title, r(sub), { open: show, openLabel: t('founders.drill_title_debt') })}
              />
            );
          })}
        </FoundersList>
      )}
      {old && <IconNote icon="info" text={r(old)} />}
      {stopped && <Stopped stopped={stopped} />}
    </>
  );
}

const FIRST = 5;

/**
 * The rows lead to no other screen, so their menu gets a title and a subtitle but no way to open.
 * The list can be empty while the title still gives the server's count.
 */
function Stopped({ stopped: { title, sub, rows } }: { stopped: NonNullable<DebtsVM['stopped']> }) {
  const { t, r } = useBoardCopy();
  const menu = useReportRowMenu();
  // Goes one way: nothing folds the list again while this stays mounted.
  const [isWhole, setWhole] = useState(false);
  // With 7 rows, 5 are shown and the button offers all 7. With 5 or fewer, the slice is already
  // the whole list and the button stays away.
  const shown = isWhole ? rows : rows.slice(0, FIRST);
  return (
    <>
      <FoundersSection title={r(title)} />
      {sub && <Quiet text={r(sub)} />}
      {shown.length > 0 && (
        <FoundersList>
          {shown.map((row) => (
            <Row key={row.key} title={row.title} sub={r(row.sub)} onLongPress={menu(row.title, r(row.sub))} />
          ))}
          {shown.length < rows.length && (
            <ShowAll label={t('founders.all_n', { count: String(rows.length) })} onPress={() => setWhole(true)} />
          )}
        </FoundersList>
      )}
    </>
  );
}
