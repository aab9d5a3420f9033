import { useNav } from '@/core/feature/useNav';
import { dmy } from '@/core/format/days';
import { CardRow } from '@/ui/looks/collect/CardRow';
import { SectionHead } from '@/ui/looks/collect/SectionHead';

import { daysLeftOn } from '../data/daysPill';
import { redCount, sortExpiry } from '../data/expiry';
import { type ExpiryInvoice, useCollectExpiry } from '../data/homeReads';
import { COLLECT_EXPIRY_PATH, collectInvoicePath } from '../links';
import { Amount, Meta, Title } from './captions';
import { ExpiryPill, VendaroHolds } from './expiryPills';
import { Across, Grow, Wrap } from './layout';
import { useCollect } from './useCollect';

export function ExpiryRow({ r }: { r: ExpiryInvoice }) {
  const { t, nav, today } = useCollect();
  const isLate = (daysLeftOn(today, r) ?? 0) < 0;
  return (
    <CardRow onPress={() => nav.open(collectInvoicePath(r.key))}>
      <Across>
        <Grow>
          <Title text={r.name ?? r.cust_acc} lines={1} />
        </Grow>
        <Amount value={r.remaining_iqd} />
      </Across>
      <Wrap>
        <ExpiryPill level={r.level} />
        <VendaroHolds qty={r.vendaro_qty} />
      </Wrap>
      <Meta text={t('collect.exp_row_meta', { no: r.no, lines: r.lines, date: dmy(r.soonest) })} />
      <Meta
        text={r.end_date && t(isLate ? 'collect.exp_row_overdue' : 'collect.exp_row_due', { date: dmy(r.end_date) })}
        ink={isLate ? 'dangerInk' : 'secondary'}
      />
    </CardRow>
  );
}

function ToExpiry({ text, ink }: { text: string; ink: 'redInk' | 'primary' }) {
  const nav = useNav();
  return (
    <CardRow label={text} onPress={() => nav.open(COLLECT_EXPIRY_PATH)}>
      <Title text={text} ink={ink} />
    </CardRow>
  );
}

export function ExpiryCheckCard({ max = 4 }: { max?: number }) {
  const { t } = useCollect();
  const invoices = sortExpiry(useCollectExpiry().data?.invoices ?? []);
  if (invoices.length === 0) return null;
  return (
    <>
      <SectionHead title={t('collect.exp_check_title')} />
      <Meta text={t('collect.exp_check_sub')} ink={redCount(invoices) > 0 ? 'redInk' : 'secondary'} />
      {invoices.slice(0, max).map((r) => (
        <ExpiryRow key={r.key} r={r} />
      ))}
      {invoices.length > max && <ToExpiry text={t('collect.exp_see_all', { n: invoices.length })} ink="primary" />}
    </>
  );
}

export function ExpiryLinkCard() {
  const { t } = useCollect();
  const invoices = useCollectExpiry().data?.invoices ?? [];
  if (invoices.length === 0) return null;
  return (
    <ToExpiry
      text={t('collect.exp_link', { n: invoices.length })}
      ink={redCount(invoices) > 0 ? 'redInk' : 'primary'}
    />
  );
}
