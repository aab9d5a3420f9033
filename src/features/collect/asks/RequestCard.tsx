/*
 * Gives returns, reports and discounts a common look: a card with name, amount, details and
 * status, and the notes that both sides left. Callers pass texts that are already translated, and
 * put anything specific to their kind of request inside the card as children.
 */
import type { PropsWithChildren } from 'react';

import { useNav } from '@/core/feature/useNav';
import { dmy } from '@/core/format/days';
import { CardRow } from '@/ui/looks/collect/CardRow';
import type { CollectTone } from '@/ui/looks/collect/collectColors';
import { fmt } from '@/ui/looks/collect/collectText';
import { KV } from '@/ui/looks/collect/KV';
import { Pill } from '@/ui/looks/collect/Pill';

import type { DiscountRequest } from '../data/requestReads';
import { Meta, Title } from '../kit/captions';
import { useCollect } from '../kit/useCollect';

interface Props extends PropsWithChildren {
  /**
   * Just the fields that name the customer, so a whole request of any of the three kinds can be
   * passed.
   */
  of: { readonly customer: string | null; readonly cust_acc: string };
  what: string;
  amount: number;
  meta: string | null;
  tone: CollectTone;
  /**
   * The text to display, not the raw status code.
   */
  status: string;
  /** In a list; on its own page the card opens nothing. */
  path?: string;
}

/** A return, a report or a discount at a glance. */
export function RequestCard({ of, what, amount, meta, tone, status, path, children }: Props) {
  const nav = useNav();
  // The account number stands in when the customer has no name on record, that is, when it is
  // null.
  const name = of.customer ?? of.cust_acc;
  return (
    <CardRow onPress={path ? () => nav.open(path) : undefined}>
      <Title text={name} lines={2} />
      <KV k={what} v={fmt(amount)} strong />
      <Meta text={meta} />
      <Pill tone={tone} text={status} />
      {children}
    </CardRow>
  );
}

/** What the two sides wrote. */
export function RequestNotes({
  of,
}: {
  /**
   * Typed after the discount, but reports and returns have the same four fields and are passed
   * too. An absent note or decider reaches `Meta` as the empty value itself, so no sentence is
   * built around a gap.
   */
  of: Pick<DiscountRequest, 'note' | 'decided_by' | 'decided_at' | 'owner_note'>;
}) {
  const { t } = useCollect();
  return (
    <>
      <Meta ink="primary" text={of.note && t('collect.note_line', { note: of.note })} />
      <Meta text={of.decided_by && t('collect.decided_line', { by: of.decided_by, date: dmy(of.decided_at) })} />
      <Meta ink="primary" text={of.owner_note && t('collect.decided_note', { note: of.owner_note })} />
    </>
  );
}
