/*
 * Lists dated entries with their note and amount under a heading, and serves several kinds of
 * history with the same layout. Cancelled entries are dropped before the emptiness check, so a
 * list of nothing but cancelled ones leaves no bare heading.
 */
import { isolate } from '@/core/format/bidi';
import { dmy } from '@/core/format/days';
import { joined } from '@/core/format/joined';
import type { TextKey } from '@/core/lang/i18n';
import { CardRow } from '@/ui/looks/collect/CardRow';
import { fmt } from '@/ui/looks/collect/collectText';
import { KV } from '@/ui/looks/collect/KV';
import { SectionHead } from '@/ui/looks/collect/SectionHead';

import type { AccountEntry } from '../data/accountReads';
import { isolateWritten } from '../data/sayer';
import { useCollect } from '../kit/useCollect';

/** Payments, claims, reminders or returns under a heading; nothing when there are none. */
export function Entries({ title, entries }: { title: TextKey; entries: readonly AccountEntry[] | undefined }) {
  const { t } = useCollect();
  // Entries that have not loaded yet are treated like an empty list.
  const live = entries?.filter(({ status }) => status !== 'cancelled') ?? [];
  if (live.length === 0) return null;
  // A null amount leaves the value blank, while an amount of 0 is still printed, so the two can be
  // told apart.
  return (
    <>
      <SectionHead title={t(title)} />
      <CardRow>
        {live.map(({ id, at, note, amount_iqd }) => (
          <KV
            key={id}
            k={joined(isolate(dmy(at)), note && isolateWritten(note)) ?? ''}
            v={amount_iqd === null ? '' : fmt(amount_iqd)}
          />
        ))}
      </CardRow>
    </>
  );
}
