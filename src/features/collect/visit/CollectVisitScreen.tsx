import { Redirect } from 'expo-router';

import { sumOf } from '@/core/format/sumOf';
import { CardRow } from '@/ui/looks/collect/CardRow';
import { fmt } from '@/ui/looks/collect/collectText';
import { KV } from '@/ui/looks/collect/KV';

import { useAccountMore, useCollectAccount } from '../data/accountReads';
import { pickedTotal, visitInvoices } from '../data/money';
import { Meta, Title } from '../kit/captions';
import { Page } from '../kit/Page';
import { Paged } from '../kit/Paged';
import { useCollect } from '../kit/useCollect';
import { useSheet } from '../kit/useSheet';
import { collectAccountPath } from '../links';
import { PharmacyContacts } from '../sheets/PharmacyContacts';
import { ReportSheet } from '../sheets/ReportSheet';
import { CollectSheet } from './CollectSheet';
import { EndSheet } from './EndSheet';
import { useCollecting } from './useCollecting';
import { usePicks } from './usePicks';
import { VisitFooter } from './VisitFooter';
import { VisitInvoice } from './VisitInvoice';

/** Takes money from one account: on a visit to a pharmacy, or as a payment of any other customer. */
export function CollectVisitScreen({ acc, mode = 'visit' }: { acc: string; mode?: 'visit' | 'pay' }) {
  const { t } = useCollect();
  const query = useCollectAccount(acc);
  const receipts = useAccountMore(acc).data?.receipts ?? [];
  const picks = usePicks();
  const offered = visitInvoices(query.data?.invoices ?? []);
  const { lines, error, collectedNow, draft, open, sheet } = useCollecting(acc, offered, picks);
  const claimed = sumOf(query.data?.invoices ?? [], ({ claim_iqd }) => claim_iqd);
  const report = useSheet<string>();
  const end = useSheet<'end'>();
  const isVisit = mode === 'visit';
  if (query.data && ((query.data.kind === 'pharmacy') !== isVisit || !query.data.can_collect))
    return <Redirect href={collectAccountPath(acc)} />;

  const footer = () => (
    <VisitFooter
      total={pickedTotal(lines)}
      n={lines.length}
      collectedNow={sumOf(receipts, ({ id, received_iqd }) => (collectedNow.includes(id) ? received_iqd : 0))}
      error={error}
      onCollect={open}
      onEnd={isVisit ? () => end.open('end') : undefined}
    />
  );
  return (
    <>
      <Page
        title={t(isVisit ? 'collect.visit_title' : 'collect.pay_title')}
        back={collectAccountPath(acc)}
        query={query}
        footer={footer}
      >
        {({ account }) => (
          <>
            <CardRow>
              <Title text={account.name} />
              <KV k={t('collect.open_amount')} v={fmt(account.open_iqd)} strong />
              {claimed > 0 && <KV k={t('collect.claims')} v={fmt(claimed)} />}
            </CardRow>
            {isVisit && <PharmacyContacts acc={acc} canEdit />}
            <Meta text={t(offered.length > 0 ? 'collect.visit_pick' : 'collect.visit_nothing')} />
            <Paged items={offered}>
              {(invoice) => (
                <VisitInvoice
                  key={invoice.key}
                  invoice={invoice}
                  picks={picks}
                  onReport={() => report.open(invoice.key)}
                />
              )}
            </Paged>
          </>
        )}
      </Page>
      {draft && <CollectSheet key={`collect-${draft.n}`} {...sheet} acc={acc} lines={draft.lines} />}
      {report.which && <ReportSheet key={report.key} {...report.props} invKey={report.which} />}
      {end.which && <EndSheet {...end.props} acc={acc} />}
    </>
  );
}
