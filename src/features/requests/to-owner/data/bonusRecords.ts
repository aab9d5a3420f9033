/*
 * Turns server answers about a bonus change into typed records: the request, its paper and what
 * the change would cost. Each parser takes an unknown body and reads it field by field, so the
 * screens need not handle raw JSON. The paper reads its request with the same parser as the
 * detail, and the channels share their figures with the total. The exported types are derived from
 * the parsers, so a field added there is in its type at once.
 */
import { type JsonRecord, listOf, oneOf, recordOf } from '@/core/feature/parse';

import { BONUS_ROWS, parseBonusV2 } from '../../data/bonusV2';
import { num, numOrNull, objectOrNull, readHead, readPaper, text, textOrNull } from '../../data/readers';

/** A request to change the free goods that come with an order. */
export function parseBonusDetail(body: unknown) {
  const request = recordOf(body);
  return {
    ...readHead(request),
    item: text(request['item']),
    sku_id: textOrNull(request['sku_id']),
    applies_on: textOrNull(request['applies_on']),
    starts_on: textOrNull(request['starts_on']),
    reason: textOrNull(request['reason']),
    current_pct: num(request['current_pct']),
    proposed_pct: num(request['proposed_pct']),
    approved_pct: numOrNull(request['approved_pct']),
    v2: parseBonusV2(request['v2']),
  };
}

export function parseBonusPaper(body: unknown) {
  const paper = recordOf(body);
  // A requester whose name comes out empty is dropped below, so whoever shows the paper finds
  // either a named one or null.
  const requester = objectOrNull(paper['requester'], ({ name, title }) => ({
    name: text(name),
    title: textOrNull(title),
  }));
  return {
    ...readPaper(paper),
    request: parseBonusDetail(paper['request']),
    requester: requester?.name ? requester : null,
    approver_full: textOrNull(paper['approver_full']),
    stamp: textOrNull(paper['stamp']),
  };
}

/**
 * Anything but a string becomes an empty one, so a number in a date's place is not shown as if it
 * were a date.
 */
const word = (value: unknown): string => (typeof value === 'string' ? value : '');

/** Pairs are the value before and after the change. */
const readFigures = (figures: JsonRecord) => ({
  paid: num(figures['paid']),
  sales: num(figures['sales']),
  free_now: num(figures['free_now']),
  free_after: num(figures['free_after']),
  cogs_now: num(figures['cogs_now']),
  cogs_after: num(figures['cogs_after']),
  gp_now: num(figures['gp_now']),
  gp_after: num(figures['gp_after']),
  breakeven_pct: numOrNull(figures['breakeven_pct']),
});

function readChannel(entry: unknown) {
  const channel = recordOf(entry);
  // A channel is built only for a key listed in `BONUS_ROWS`. For any other, the empty result of
  // `oneOf` is returned in place of a record.
  const key = oneOf(channel['key'], BONUS_ROWS);
  return (
    key && {
      ...readFigures(channel),
      key,
      current_pct: num(channel['current_pct']),
      proposed_pct: num(channel['proposed_pct']),
      free_cost_now: num(channel['free_cost_now']),
      free_cost_after: num(channel['free_cost_after']),
    }
  );
}

/**
 * A verdict outside these three becomes `none`, so a screen has exactly four cases to handle.
 */
const VERDICTS = ['green', 'amber', 'red'] as const;

/** What a bonus change would cost. */
export function parseBonusImpact(body: unknown) {
  const impact = recordOf(body);
  return {
    basis_from: word(impact['basis_from']),
    basis_to: word(impact['basis_to']),
    period_from: word(impact['period_from']),
    period_to: word(impact['period_to']),
    months: num(impact['months']),
    channels: listOf(impact['channels'], readChannel),
    total: readFigures(recordOf(impact['total'])),
    monthly_change: num(impact['monthly_change']),
    period_cost: num(impact['period_cost']),
    share_pct: numOrNull(impact['share_pct']),
    verdict: oneOf(impact['verdict'], VERDICTS) ?? ('none' as const),
  };
}

export type BonusDetail = ReturnType<typeof parseBonusDetail>;
export type BonusPaper = ReturnType<typeof parseBonusPaper>;
export type BonusImpact = ReturnType<typeof parseBonusImpact>;
export type ImpactChannel = BonusImpact['channels'][number];
