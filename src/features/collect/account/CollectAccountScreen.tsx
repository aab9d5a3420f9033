/*
 * Shows the statement of one account, from its open amount and invoices down to receipts, claims
 * and reminders. The page is driven by the account query, which feeds both the footer and the
 * body, while a second read fills in the later sections when it arrives. What the user may do
 * depends on the account's collecting right, its kind and its blacklist state. Actions either
 * navigate to another screen or open a sheet over this one.
 */
import { isolate } from '@/core/format/bidi';
import { baghdadDay, dmy } from '@/core/format/days';
import { joined } from '@/core/format/joined';
import { useEntitlement } from '@/core/session/entitlements';
import { VendaroOrdersCard } from '@/features/field/VendaroOrdersCard';
import { PulseCta } from '@/ui/button/PulseCta';
import { CardRow } from '@/ui/looks/collect/CardRow';
import { Pill } from '@/ui/looks/collect/Pill';
import { SectionHead } from '@/ui/looks/collect/SectionHead';
import { Strip } from '@/ui/looks/collect/Strip';

import { type AccountData, useAccountMore, useCollectAccount } from '../data/accountReads';
import { worstExpiry } from '../data/expiry';
import { bucketShares, byDateAndNo } from '../data/money';
import { RatingPill } from '../kit/AccountCard';
import { AmountRow } from '../kit/AmountRow';
import { Amount, Meta, Title } from '../kit/captions';
import { ExpiryPill } from '../kit/expiryPills';
import { Across, Grow, Wrap } from '../kit/layout';
import { Page } from '../kit/Page';
import { Paged } from '../kit/Paged';
import { useCollect } from '../kit/useCollect';
import { useSheet } from '../kit/useSheet';
import {
  collectAccountsPath,
  collectPayPath,
  collectReceiptPath,
  collectReturnsHistoryPath,
  collectVisitPath,
} from '../links';
import { BlacklistSheet } from '../sheets/BlacklistSheet';
import { PharmacyContacts } from '../sheets/PharmacyContacts';
import { AccountActions } from './AccountActions';
import { Entries } from './Entries';
import { InvoiceCard } from './InvoiceCard';
import { ListRow } from './ListRow';

/**
 * Hands the query to the page together with two functions of its data, so neither the footer nor
 * the body has to deal with an account that is not there yet.
 */
export function CollectAccountScreen({ acc }: { acc: string }) {
  const { t, nav } = useCollect();
  const query = useCollectAccount(acc);
  // A pharmacy gets the visit button even with no open invoices; any other kind gets the payment
  // button, and only when there is something to pay. With zero invoices, a pharmacy still shows
  // the visit and the others show nothing. Without the right to collect there is no button at all.
  function footer({ kind, can_collect, invoices }: AccountData) {
    const isVisit = kind === 'pharmacy';
    if (!can_collect || (!isVisit && invoices.length === 0)) return null;
    return (
      <PulseCta
        icon="cash"
        label={t(isVisit ? 'collect.visit_start' : 'collect.pay_title')}
        onPress={() => nav.open((isVisit ? collectVisitPath : collectPayPath)(acc))}
      />
    );
  }
  // The statement is dated by the day its data was fetched, not by the current day, so figures
  // that have been on screen since yesterday do not pass for today's.
  return (
    <Page title={t('collect.statement')} back={collectAccountsPath()} query={query} footer={footer}>
      {(data) => <Account data={data} acc={acc} asOf={baghdadDay(query.dataUpdatedAt)} />}
    </Page>
  );
}

/**
 * Lays out the loaded account; asOf is only passed on to the statement exports.
 */
function Account({ data, acc, asOf }: { data: AccountData; acc: string; asOf: string }) {
  const { t, nav } = useCollect();
  const { account, invoices, can_collect } = data;
  // Undefined until the second read has an answer. The receipts, claims and reminders below
  // therefore use optional access and stay out, while the rest of the screen does not wait for
  // them.
  const more = useAccountMore(acc).data;
  // The orders card needs both this entitlement and a client id on the account.
  const hasClients = useEntitlement('crm');
  // There is a single sheet to open here, so true is the only value it needs.
  const blacklist = useSheet<true>();
  // Invoices are sorted into a new array, because the list belongs to the query's data and must
  // not be reordered in place. A listed account shows the blacklist pill in place of its rating; a
  // proposed one keeps its rating and gets an amber pill beside it. Proposing is offered only
  // while the blacklist field is empty, so neither state can be proposed again. Reverted receipts
  // stay in the list, marked as such.
  return (
    <>
      <CardRow>
        <Title text={account.name} />
        <Meta
          text={joined(
            isolate(account.cust_acc),
            account.province && isolate(account.province),
            t('collect.acc_invoices', { count: invoices.length }),
          )}
        />
        <Across>
          <Grow>
            <Meta text={t('collect.open_amount')} />
          </Grow>
          <Amount big value={account.open_iqd} />
        </Across>
        <Strip shares={bucketShares(invoices)} />
        <Wrap>
          <RatingPill level={account.blacklist === 'listed' ? 'blacklist' : account.rating?.level} />
          {account.blacklist === 'proposed' && <Pill tone="amber" text={t('collect.blacklist_proposed')} />}
          <ExpiryPill level={worstExpiry(invoices)?.level} />
        </Wrap>
      </CardRow>
      <AccountActions data={data} asOf={asOf} />
      <PharmacyContacts acc={acc} canEdit={can_collect} />
      <SectionHead title={t('collect.open_invoices')} />
      {invoices.length === 0 && <Meta text={t('collect.visit_nothing')} />}
      <Paged items={invoices.toSorted(byDateAndNo)}>
        {(invoice) => <InvoiceCard key={invoice.key} invoice={invoice} />}
      </Paged>
      {more?.receipts.length ? <SectionHead title={t('collect.receipts')} /> : null}
      {more?.receipts.map(({ id, pay_no, at, received_iqd, status }) => (
        <AmountRow
          key={id}
          title={pay_no}
          meta={joined(isolate(dmy(at)), status === 'reverted' ? t('collect.att_reverted') : null) ?? ''}
          danger={status === 'reverted'}
          amount={received_iqd}
          path={collectReceiptPath(id)}
        />
      ))}
      <Entries title="collect.claims" entries={more?.claims} />
      <Entries title="collect.reminders" entries={more?.reminders} />
      <CardRow>
        <ListRow
          icon="undo"
          label={t('collect.hist_title')}
          onPress={() => nav.open(collectReturnsHistoryPath({ acc }))}
        />
        {can_collect && !account.blacklist && (
          <ListRow danger icon="alert" label={t('collect.blacklist_propose')} onPress={() => blacklist.open(true)} />
        )}
      </CardRow>
      {hasClients && account.client_id && <VendaroOrdersCard clientId={account.client_id} />}
      {blacklist.which && <BlacklistSheet key={blacklist.key} {...blacklist.props} custAcc={acc} />}
    </>
  );
}
