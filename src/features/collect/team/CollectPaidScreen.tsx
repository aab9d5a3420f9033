import { Fragment, useMemo, useState } from 'react';

import { isolate } from '@/core/format/bidi';
import { joined } from '@/core/format/joined';
import { GhostButton } from '@/ui/button/GhostButton';
import { CardRow } from '@/ui/looks/collect/CardRow';
import { isNotForMe } from '@/ui/looks/collect/CollectPage';
import { fmt, iqd, loadMessage } from '@/ui/looks/collect/collectText';
import { KV } from '@/ui/looks/collect/KV';
import { Loading } from '@/ui/looks/collect/Loading';
import { MessageCard } from '@/ui/looks/collect/MessageCard';
import { SectionHead } from '@/ui/looks/collect/SectionHead';
import { LeaveHome } from '@/ui/page/guard/LeaveHome';
import { baghdadNow } from '@/ui/paper/baghdadNow';
import { StampedPaper } from '@/ui/paper/StampedPaper';

import { daysText, periodRange, startPeriod } from '../data/ranges';
import { type PaidData, usePaidStatement } from '../data/teamReads';
import { Amount, Meta, Title } from '../kit/captions';
import { Across, Grow } from '../kit/layout';
import { ALWAYS_READY, Page } from '../kit/Page';
import { Paged } from '../kit/Paged';
import { useCollect, usePaperUser } from '../kit/useCollect';
import { viewerLabels } from '../kit/useExport';
import { collectAccountPath } from '../links';
import { type PaidClient, paidFileName, paidModel, paidPdfHtml, sharePaidPdf } from '../papers/paidPaper';
import { PeriodChips } from './PeriodChips';

/** What was collected in a period, by one salesman or by all whom the user may see. */
export function CollectPaidScreen({ from, to, salesman }: { from: string; to: string; salesman: number | null }) {
  const { ctx, t, today: now } = useCollect();
  const [today] = useState(now);
  const [choice, setChoice] = useState(() => startPeriod(from, to, today));
  const days = periodRange(choice.period, today, choice.picked);
  const { data, isError, error, isRefetching, refetch } = usePaidStatement(days.from, days.to, salesman);
  if (data === undefined && isError && isNotForMe(error)) return <LeaveHome />;
  // the chips stay while a period loads: the first tap of a range is a new read too, and would close the calendar
  return (
    <Page title={t('collect.paid_title')} query={{ ...ALWAYS_READY, isRefetching, refetch }}>
      {() => (
        <>
          <PeriodChips label={t('collect.paid_title')} value={choice} onChange={setChoice} />
          {data && <Paid key={`${data.from} ${data.to}`} data={data} />}
          {!data &&
            (isError ? (
              <MessageCard
                icon="alert"
                body={loadMessage(ctx, error)}
                action={t('collect.try_again')}
                onAction={() => void refetch()}
              />
            ) : (
              <Loading />
            ))}
        </>
      )}
    </Page>
  );
}

function Paid({ data }: { data: PaidData }) {
  const { ctx, t } = useCollect();
  const user = usePaperUser();
  const [showsPaper, showPaper] = useState(false);
  const model = useMemo(() => paidModel(data, baghdadNow(), user), [data, user]);
  const printed = (now: string) => paidModel(data, now, user);
  return (
    <>
      <CardRow>
        <Meta text={daysText(data)} />
        <KV k={t('collect.money_received')} v={iqd(ctx, model.total)} strong />
        {model.discount > 0 && <KV k={t('collect.money_discount')} v={fmt(model.discount)} />}
        <KV k={t('collect.paid_clients')} v={fmt(model.clients)} />
      </CardRow>
      {model.count > 0 ? (
        <GhostButton icon="doc" label={t('collect.pdf')} onPress={() => showPaper(true)} />
      ) : (
        <Meta text={t('collect.paid_empty')} />
      )}
      {model.groups.map(({ salesmanNo, salesman, clients, total }) => (
        <Fragment key={salesmanNo}>
          <SectionHead title={`${isolate(salesman || salesmanNo)} · ${isolate(fmt(total))}`} />
          <Paged items={clients}>{(client) => <ClientCard key={client.acc} client={client} />}</Paged>
        </Fragment>
      ))}
      {showsPaper && (
        <StampedPaper
          html={(now) => paidPdfHtml(printed(now))}
          share={(now) => sharePaidPdf(printed(now), paidFileName(data))}
          labels={viewerLabels(t)}
          onClose={() => showPaper(false)}
        />
      )}
    </>
  );
}

function ClientCard({ client }: { client: PaidClient }) {
  const { t, nav } = useCollect();
  return (
    <CardRow onPress={client.acc ? () => nav.open(collectAccountPath(client.acc)) : undefined}>
      <Across>
        <Grow>
          <Title text={client.name || client.acc} lines={1} />
        </Grow>
        <Amount value={client.total} />
      </Across>
      {client.rows.map(({ line, no, day, payNo, amount }) => (
        <KV
          key={`${line.at} ${payNo} ${no}`}
          k={joined(isolate(day), t('collect.invoice_title', { no }), payNo && isolate(payNo)) ?? ''}
          v={fmt(amount)}
        />
      ))}
    </CardRow>
  );
}
