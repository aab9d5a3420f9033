/*
 * Shows one invoice with its amounts, dates, lines and history, and offers the actions its state
 * allows. The screen component owns the query and the sheet state; the body gets the loaded data
 * and a function to open a sheet by name. Claiming starts from the footer, reminders and reports
 * from rows in the body, and all three sheets are rendered beside the page. A shared test of
 * whether money is still owed decides on the claim, reminder and report actions.
 */
import { joined } from '@/core/format/joined';
import { PulseCta } from '@/ui/button/PulseCta';
import { CardRow } from '@/ui/looks/collect/CardRow';
import { fmt } from '@/ui/looks/collect/collectText';
import { ReportPills } from '@/ui/looks/collect/ReportPills';
import { SoldBy } from '@/ui/looks/collect/SoldBy';

import { type Invoice, type InvoiceData, useCollectInvoice } from '../data/accountReads';
import { collectable, compareText } from '../data/money';
import { reportActive } from '../data/reports';
import { lineId } from '../data/returns';
import type { Say } from '../data/sayer';
import { Amount, Meta, Title } from '../kit/captions';
import { LineExpiryPill } from '../kit/expiryPills';
import { lineMeta } from '../kit/InvoiceLine';
import { Across, Grow } from '../kit/layout';
import { Page } from '../kit/Page';
import { RedBox, RedFace } from '../kit/RedBox';
import { useCollect } from '../kit/useCollect';
import { useSheet } from '../kit/useSheet';
import { collectAccountPath, collectAccountsPath, collectInvoicePaperPath, collectReturnFormPath } from '../links';
import { ClaimSheet } from '../sheets/ClaimSheet';
import { ReminderSheet } from '../sheets/ReminderSheet';
import { ReportSheet } from '../sheets/ReportSheet';
import { Entries } from './Entries';
import { InvoicePills } from './InvoiceCard';
import { ListRow } from './ListRow';
import { Timeline, type TimelineItem } from './Timeline';

/**
 * The names passed between the body's rows, the footer and the sheet state; each one needs its
 * branch in the screen below.
 */
type SheetName = 'claim' | 'remind' | 'report';

/**
 * Builds the timeline from the invoice date, today and the last day, if there is one. With today
 * at 2026-02-01, an invoice of 2026-01-10 due on 2026-02-20 reads date, today, last day; had it
 * been due on 2026-01-25, the last day would come before today and be marked done.
 */
function stepsOf(t: Say, { date, end_date }: Invoice, today: string): TimelineItem[] {
  // Days are compared as text, which follows the calendar only for dates written year first with
  // padded parts. A day equal to today already counts as done.
  const step = (key: 'date' | 'last_day', day: string): TimelineItem => ({
    key,
    date: day,
    label: t(`collect.inv_${key}`),
    tone: day <= today ? 'done' : 'next',
  });
  // Today has its own tone, so it stands out from the steps whether they are past or coming.
  const now: TimelineItem = { key: 'today', date: today, label: t('collect.tc_today'), tone: 'today' };
  // An invoice without an end date gets two points instead of three. Sorting is what moves today
  // to its place, since the list is built in a fixed order.
  return [step('date', date), now, ...(end_date ? [step('last_day', end_date)] : [])].toSorted((a, b) =>
    compareText(a.date, b.date),
  );
}

/**
 * Both conditions are needed: an invoice marked as paid is not owed even if an amount remains, and
 * one not marked is not owed once its remainder is 0.
 */
const isOwed = ({ is_paid, remaining_iqd }: Invoice) => !is_paid && remaining_iqd > 0;

/**
 * Keeps the sheets outside the page, so their state lives here and the body only asks for one by
 * name.
 */
export function CollectInvoiceScreen({ invKey }: { invKey: string }) {
  const { t } = useCollect();
  const query = useCollectInvoice(invKey);
  const { which, key, props, open } = useSheet<SheetName>();
  // Undefined until the query has data. The title is then empty, and the sheets below have to cope
  // with a missing invoice.
  const invoice = query.data?.invoice;
  // The claim button appears only for a user who may collect and an invoice that is still owed.
  const footer = (data: InvoiceData) =>
    data.can_collect &&
    isOwed(data.invoice) && <PulseCta icon="wallet" label={t('collect.claim_button')} onPress={() => open('claim')} />;
  // The claim sheet is given the collectable amount rather than the plain remainder, and 0 while
  // there is no invoice.
  return (
    <>
      <Page
        title={invoice ? t('collect.invoice_title', { no: invoice.no }) : ''}
        back={collectAccountsPath()}
        query={query}
        footer={footer}
      >
        {(data) => <InvoiceBody data={data} openSheet={open} />}
      </Page>
      {which === 'claim' && (
        <ClaimSheet key={key} {...props} invKey={invKey} remaining={invoice ? collectable(invoice) : 0} />
      )}
      {which === 'remind' && <ReminderSheet key={key} {...props} invKey={invKey} custAcc={invoice?.cust_acc} />}
      {which === 'report' && <ReportSheet key={key} {...props} invKey={invKey} />}
    </>
  );
}

/**
 * Renders the loaded invoice; it holds no state of its own and reports sheet requests through
 * openSheet.
 */
function InvoiceBody({ data, openSheet }: { data: InvoiceData; openSheet: (name: SheetName) => void }) {
  const { ctx, t, nav, today } = useCollect();
  const { invoice, can_collect } = data;
  // Reminding and reporting need an open debt, whereas a return needs only the right to collect,
  // so a paid invoice can still start one. Reporting is also hidden while a report is active.
  const mayChase = can_collect && isOwed(invoice);
  // The pieces of a line include its bonus: 10 sold and 2 free read as 12. The value is the one
  // stored on the line and is not recomputed from that count.
  return (
    <>
      <RedFace>
        <RedBox label={t('collect.inv_amount')} value={invoice.amount_iqd} />
        <RedBox label={t('collect.inv_paid')} value={invoice.paid_iqd} />
        <RedBox label={t('collect.inv_remaining')} value={invoice.remaining_iqd} lit />
      </RedFace>
      <CardRow>
        <Title text={invoice.name} />
        <SoldBy ctx={ctx} driver={invoice.driver} />
        <Timeline items={stepsOf(t, invoice, today)} />
        <InvoicePills invoice={invoice} />
        <ReportPills ctx={ctx} r={invoice.report} />
      </CardRow>
      <CardRow>
        <ListRow
          icon="doc"
          label={t('collect.inv_paper')}
          onPress={() => nav.open(collectInvoicePaperPath(invoice.key))}
        />
        <ListRow
          icon="store"
          label={t('collect.statement')}
          onPress={() => nav.open(collectAccountPath(invoice.cust_acc))}
        />
        {mayChase && <ListRow icon="bell" label={t('collect.remind_title')} onPress={() => openSheet('remind')} />}
        {can_collect && (
          <ListRow
            icon="undo"
            label={t('collect.ret_title')}
            onPress={() => nav.open(collectReturnFormPath(invoice.key))}
          />
        )}
        {mayChase && !reportActive(invoice.report) && (
          <ListRow danger icon="alert" label={t('collect.rep_button')} onPress={() => openSheet('report')} />
        )}
      </CardRow>
      {data.lines.map((line) => (
        <CardRow key={lineId(line)}>
          <Across>
            <Grow>
              <Title text={line.item} />
            </Grow>
            <Amount value={line.value_iqd} />
          </Across>
          <Meta text={joined(t('collect.ret_pieces_n', { n: fmt(line.qty + line.bonus) }), lineMeta(t, line))} />
          <LineExpiryPill level={line.level} date={line.expiry} />
        </CardRow>
      ))}
      <Entries title="collect.payments" entries={data.payments} />
      <Entries title="collect.claims" entries={data.claims} />
      <Entries title="collect.reminders" entries={data.reminders} />
      <Entries title="collect.rets_title" entries={data.returns} />
    </>
  );
}
