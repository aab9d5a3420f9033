/*
 * Lists pharmacies under a row of status chips. The chosen chip is local state that steers a paged
 * read, and the rows are built from a view model of its data, not from the answer itself. While
 * there is more to load, a last row offers it, or an error row that tries again when `failed` is
 * set.
 */
import { useMemo, useState } from 'react';
import { View } from 'react-native';

import { oneOf } from '@/core/feature/parse';
import { GhostButton } from '@/ui/button/GhostButton';
import type { PharmacyStatus } from '@/ui/chart/chartColors';
import { items } from '@/ui/read/cells/items';
import { Chips } from '@/ui/read/Chips';
import { PharmacySplitCard } from '@/ui/read/sales/PharmacySplitCard';

import { BiList } from '../../bi/BiList';
import { type BiRow, cardRow, errorRow, noteRow, sectionRows, titleRow } from '../../bi/biRows';
import { usePharmacyPages } from '../data/usePharmacyPages';
import { pharmaciesVM, PHARMACY_STATUSES, statusLabel } from '../model/pharmacyVMs';
import { pharmacyRows, titled } from '../parts/channelRows';
import type { TabProps } from './tabProps';

export function PharmaciesTab({ base, header, initialStatus }: TabProps & { initialStatus: string | null }) {
  const { ctx, nav, s, figures } = base;
  // The status handed in counts on the first mount only, and one that `oneOf` turns down becomes
  // 'all'. A later change of the prop does not move the chip.
  const [status, setStatus] = useState<PharmacyStatus | 'all'>(oneOf(initialStatus, PHARMACY_STATUSES) ?? 'all');
  // 'all' exists for the chips only; the read is given null in its place.
  const { read, more, busy, failed } = usePharmacyPages(s, status === 'all' ? null : status);
  const { data } = read;
  // A flip of `busy` alone reuses the model, as it is built again only when the context, the data
  // or the figures change.
  const vm = useMemo(() => data && pharmaciesVM(ctx, data, figures), [ctx, data, figures]);
  const chips = (['all', ...PHARMACY_STATUSES] as const).map((key) => ({
    key,
    label: key === 'all' ? ctx.t('sales.all') : statusLabel(ctx, key),
    selected: key === status,
  }));
  // The read keeps its own status while the view model takes the place of its data. The note needs
  // both lists empty: with 0 worth a call and 3 active the sum is 3, and it stays away.
  const rows = sectionRows(ctx, 'ph', { ...read, data: vm }, 'list', ({ big, bigNote, split, worth, active }) =>
    items<BiRow>(
      split.length > 0 && cardRow('ph:split', () => <PharmacySplitCard big={big} note={bigNote} split={split} />),
      titled(titleRow('ph:worth', ctx.t('sales.bi_worth_a_call')), pharmacyRows('ph:worth', worth, nav.open)),
      titled(titleRow('ph:active', ctx.t('sales.bi_active_pharmacies')), pharmacyRows('ph:active', active, nav.open)),
      worth.length + active.length === 0 && noteRow('ph:none', ctx.t('sales.mrd_empty_rows')),
      more &&
        (failed
          ? errorRow(ctx, 'ph:more', () => void more())
          : cardRow('ph:more', () => (
              <GhostButton label={ctx.t('sales.bi_show_more')} disabled={busy} onPress={() => void more()} />
            ))),
    ),
  );
  return (
    <BiList
      base={base}
      rows={rows}
      reads={[read]}
      header={
        <>
          {header}
          <View style={{ marginBottom: 12 }}>
            <Chips chips={chips} onSelect={setStatus} />
          </View>
        </>
      }
    />
  );
}
