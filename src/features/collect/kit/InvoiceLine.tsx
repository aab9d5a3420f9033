import { isolate } from '@/core/format/bidi';
import { dmy } from '@/core/format/days';
import { joined } from '@/core/format/joined';
import { SoldBy } from '@/ui/looks/collect/SoldBy';

import type { Invoice } from '../data/accountReads';
import { daysLeftOn, daysPill } from '../data/daysPill';
import type { Say } from '../data/sayer';
import { Amount, Meta, Title } from './captions';
import { Grow } from './layout';
import { useCollect } from './useCollect';

/** What a row says of an invoice. */
export function InvoiceLine({ invoice, amount }: { invoice: Invoice; amount: number }) {
  const { ctx, t, today } = useCollect();
  const pill = daysPill(daysLeftOn(today, invoice));
  return (
    <>
      <Grow>
        <Title text={t('collect.invoice_title', { no: invoice.no })} />
        <Meta text={isolate(dmy(invoice.date))} />
        <SoldBy ctx={ctx} driver={invoice.driver} />
        {pill && (
          <Meta
            text={t(`collect.${pill.key}`, { days: pill.days })}
            ink={pill.tone === 'red' ? 'redInk' : 'secondary'}
          />
        )}
      </Grow>
      <Amount value={amount} />
    </>
  );
}

export const lineMeta = (t: Say, { batch, expiry }: { batch: string | null; expiry: string | null }): string | null =>
  joined(batch && t('collect.line_batch', { batch }), expiry && t('collect.line_expiry', { date: dmy(expiry) }));
