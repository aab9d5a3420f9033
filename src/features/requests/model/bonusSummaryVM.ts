import { dayOf, isRecord, type JsonRecord, numberOf, oneOf, textOf, trimmedOf, wordsOf } from '@/core/feature/parse';
import { isolate } from '@/core/format/bidi';
import { monthKey } from '@/core/format/calendarKeys';
import { joined } from '@/core/format/joined';
import { type BilingualName, run } from '@/core/format/names';
import { dayParts } from '@/core/format/periods';
import { tx, type ViewContext } from '@/core/format/viewContext';
import type { KeyAfter } from '@/core/lang/i18n';

import { type BonusDraft, bonusFromBody, percentValue } from '../data/bonusChange';
import type { LocalRequestRow } from '../data/localRequests';
import type { OwnRequestDetail } from '../ownRequests';
import { brandOptions, type ServicesBootstrap } from '../requestsBootstrap';
import type { BonusSummaryVM, LabelledValue } from './requestViews';

/** What a change of a bonus is about. */
interface BonusFacts extends Pick<
  OwnRequestDetail,
  'brand_id' | 'brand_name' | 'current_bonus_pct' | 'proposed_bonus_pct' | 'applies_on' | 'starts_on' | 'body'
> {
  /** Typed on the phone it is the same in both languages. */
  readonly item_name: BilingualName | string | null;
}

type Change = Omit<BonusFacts, 'brand_name' | 'starts_on' | 'body'>;

/** Several brands, items and ways to order in the room of one: the first stands for the others. */
function condensed({ brandIds, scope, items, invoice, vendaro }: BonusDraft): Change {
  const { current, proposed } = invoice.on ? invoice : vendaro;
  const [first, ...more] = scope === 'items' ? items : [];
  return {
    brand_id: brandIds[0] ?? null,
    item_name: first ? first.name + (more.length > 0 ? ` +${more.length}` : '') : null,
    current_bonus_pct: percentValue(current),
    proposed_bonus_pct: percentValue(proposed),
    applies_on: vendaro.on ? (invoice.on ? 'mix' : 'vendaro') : 'invoice',
  };
}

/** A change as older versions of the app asked for it. */
const single = (body: JsonRecord): Change => ({
  brand_id: textOf(body['brand_id']),
  item_name: textOf(body['item_name']),
  current_bonus_pct: numberOf(body['current_bonus_pct']),
  proposed_bonus_pct: numberOf(body['proposed_bonus_pct']),
  applies_on: oneOf(body['applies_on'], ['invoice', 'vendaro', 'mix']),
});

/** The same of a request that is still on the phone; null for any other request. */
export function localBonus({ type, body }: Pick<LocalRequestRow, 'type' | 'body'>): BonusFacts | null {
  if (type !== 'hr_request.create' || body['kind'] !== 'bonus_change') return null;
  return {
    ...(isRecord(body['bonus_v2']) ? condensed(bonusFromBody(body)) : single(body)),
    brand_name: null,
    starts_on: dayOf(body['starts_on']),
    body: textOf(body['body']),
  };
}

/** Two decimals at most, and no zeros at the end. */
const short = (value: number): string => String(Math.round(value * 100) / 100);

export function bonusSummaryVM(
  ctx: ViewContext,
  facts: BonusFacts,
  bootstrap: ServicesBootstrap | null,
): BonusSummaryVM {
  const row = (
    key: string,
    value: string | null | undefined,
    name = key as KeyAfter<'services.bonus_'>,
  ): LabelledValue[] => {
    const label = tx(ctx, `services.bonus_${name}`);
    return label && value ? [{ key, label, value }] : [];
  };
  const percent = (key: 'current' | 'proposed', value: number | null) => {
    const label = tx(ctx, `services.bonus_${key}_short`);
    return label && value !== null ? { label, value: isolate(`${short(value)}%`) } : null;
  };
  const { name, job_title: job } = bootstrap?.employee ?? {};
  const { current_bonus_pct: current, proposed_bonus_pct: proposed, applies_on: on } = facts;
  const brand = facts.brand_name ?? brandOptions(bootstrap).find(({ id }) => id === facts.brand_id)?.name;
  const start = dayParts(facts.starts_on);
  const reasonLabel = tx(ctx, 'services.reason');
  const reason = trimmedOf(facts.body);
  return {
    head: [
      ...row('requester', joined(run(name, ctx.lang), run(job, ctx.lang))),
      ...row('brand', run(brand, ctx.lang)),
      ...row('item', run(wordsOf(facts.item_name), ctx.lang)),
    ],
    current: percent('current', current),
    proposed: percent('proposed', proposed),
    pieces:
      current !== null && proposed !== null
        ? tx(ctx, 'services.bonus_free_pieces_from_to', { from: short(current / 10), to: short(proposed / 10) })
        : null,
    tail: [
      ...row('applies', on && tx(ctx, `services.bonus_applies_${on}`), 'applies_on'),
      ...row(
        'starts',
        start && tx(ctx, 'me.day_month_year', { ...start, month: tx(ctx, monthKey(start.month)) }),
        'starts_on',
      ),
    ],
    reason: reasonLabel && reason ? { label: reasonLabel, text: reason } : null,
  };
}
