/*
 * Shows an open invoice as a card that leads to its own screen, with pills for claims, expiry and
 * reports. The claim and expiry pills are a separate component, so the invoice screen can show the
 * same ones.
 */
import { CardRow } from '@/ui/looks/collect/CardRow';
import { fmt } from '@/ui/looks/collect/collectText';
import { Pill } from '@/ui/looks/collect/Pill';
import { ReportPills } from '@/ui/looks/collect/ReportPills';

import type { Invoice } from '../data/accountReads';
import { ExpiryPill, VendaroHolds } from '../kit/expiryPills';
import { InvoiceLine } from '../kit/InvoiceLine';
import { Across, Wrap } from '../kit/layout';
import { useCollect } from '../kit/useCollect';
import { collectInvoicePath } from '../links';

/**
 * The amount on the card is what remains to be paid, not the invoice's full amount.
 */
export function InvoiceCard({ invoice }: { invoice: Invoice }) {
  const { ctx, nav } = useCollect();
  return (
    <CardRow onPress={() => nav.open(collectInvoicePath(invoice.key))}>
      <Across>
        <InvoiceLine invoice={invoice} amount={invoice.remaining_iqd} />
      </Across>
      <InvoicePills invoice={invoice} />
      <ReportPills ctx={ctx} r={invoice.report} />
    </CardRow>
  );
}

export function InvoicePills({ invoice: { expiry, claim_iqd } }: { invoice: Invoice }) {
  const { t } = useCollect();
  // Avoids an empty wrapping row. Either reason is enough: a claim of 5,000 without expiry data
  // shows the claim pill, and expiry data with a claim of 0 shows no claim pill.
  if (!expiry && claim_iqd <= 0) return null;
  return (
    <Wrap>
      {claim_iqd > 0 && <Pill tone="blue" text={t('collect.inv_claimed', { amount: fmt(claim_iqd) })} />}
      <ExpiryPill level={expiry?.level} />
      <VendaroHolds qty={expiry?.vendaro_qty} />
    </Wrap>
  );
}
