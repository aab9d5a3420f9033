/*
 * Draws small coloured pills for an expiry level, a dated expiry and a held quantity, or nothing
 * where there is nothing to tell. Words come through useCollect, so they follow the view context
 * it supplies.
 */
import { dmy } from '@/core/format/days';
import { serverText } from '@/core/format/viewContext';
import { fmt } from '@/ui/looks/collect/collectText';
import { Pill } from '@/ui/looks/collect/Pill';

import { expiryKey, expiryTone, lineExpiryKey } from '../data/expiry';
import { useCollect } from './useCollect';

export function ExpiryPill({ level }: { level: string | null | undefined }) {
  const { ctx } = useCollect();
  // A level that has no text in the lookup is shown as the bare word rather than dropped.
  return level ? <Pill tone={expiryTone(level)} text={serverText(ctx, expiryKey(level)) ?? level} /> : null;
}

export function LineExpiryPill({ level, date }: { level: string | null; date: string | null }) {
  const { t } = useCollect();
  return level && date ? (
    <Pill tone={expiryTone(level)} text={t(`collect.${lineExpiryKey(level)}`, { date: dmy(date) })} />
  ) : null;
}

export function VendaroHolds({ qty = 0 }: { qty: number | undefined }) {
  const { t } = useCollect();
  return qty > 0 ? <Pill tone="blue" text={t('collect.exp_vdro_holds', { n: fmt(qty) })} /> : null;
}
