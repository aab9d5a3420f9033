import type { Ask } from '../../area';
import { sum } from '../../company/by';
import { type Line, total } from '../../company/ledger';
import { erpTargetsOf } from '../../company/targets';
import type { Person } from '../../people';
import { biBlocks, type Figures, inMoney, iqd, percent } from '../blocks';
import { actionListOf } from '../rights';
import { linesOfSlice, previousOf, readSlice, type Slice } from '../slice';

/** Under an action list, only its products. */
export function readErpSlice(ask: Pick<Ask, 'state' | 'query'>, person: Person): Slice {
  const [slice, list] = [readSlice(ask, person), actionListOf(person)];
  return list ? { ...slice, skus: list.skus.filter((sku) => slice.skus?.includes(sku) ?? true) } : slice;
}

export const erpLines = (slice: Slice): readonly Line[] => linesOfSlice(slice, { source: 'erp' });

/** One for each month. Targets go by brand and product, so a province or a store has none. */
export function erpTargets({ state, months, brands, skus, provinces, store }: Slice): readonly Figures[] {
  return months.map((month) => {
    const all = provinces || store ? [] : erpTargetsOf(state, month);
    const own = all.filter(({ brand, sku }) => brands.includes(brand) && (skus?.includes(sku) ?? true));
    return { net: sum(own, ({ value }) => value), pieces: sum(own, ({ pieces }) => pieces) };
  });
}

/** What was sold, against its targets where there are any. Those without money get the pieces under further names. */
export function standing(slice: Slice, { net, pieces }: Figures, targets: readonly Figures[] = []) {
  const target = { net: sum(targets, (each) => each.net), pieces: sum(targets, (each) => each.pieces) };
  const pieces_pct = percent(pieces, target.pieces);
  return {
    pieces,
    pieces_pct,
    target_pieces: target.pieces || null,
    ...inMoney(slice, {
      sales: iqd(net),
      target: target.net ? iqd(target.net) : null,
      achievement_pct: percent(net, target.net),
    }),
    ...(!slice.money && { achieved_pieces: pieces, pieces_achievement_pct: pieces_pct }),
  };
}

export function scopeOf({ person, year, months }: Slice) {
  const list = actionListOf(person);
  if (!list) return {};
  const lists = months.map((month) => ({ year, quarter: Math.ceil(Number(month.slice(5)) / 3) }));
  const scope = { kind: 'action_list', brand_id: list.brand, lists, sku_count: list.skus.length };
  return { alpha_scopes: [scope], alpha_hidden: ['customers', 'budget'] };
}

/** The totals of a slice, and with `bi` its blocks. */
export function headOf(slice: Slice, lines: readonly Line[]) {
  const [now, targets] = [total(lines), erpTargets(slice)];
  const totals = standing(slice, now, targets);
  if (!slice.bi) return { ...scopeOf(slice), totals };
  const blocks = biBlocks(slice, {
    now,
    before: total(erpLines(previousOf(slice))),
    targets,
    isEmpty: lines.length === 0,
  });
  return { ...scopeOf(slice), ...blocks, totals: { ...totals, target: blocks.target } };
}
