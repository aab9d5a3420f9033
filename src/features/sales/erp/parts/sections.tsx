/*
 * Turns the reads of the ERP's BI into rows for its lists. The overview combines two reads, and
 * the other tabs have one section function each, found through a table by tab name. A section gets
 * the body and a place, which holds the texts, the context and the way to open a peek. The view
 * models do the figures, and this code decides what is listed, in which order and with which note
 * when something is withheld.
 */
import type { ReadState } from '@/core/feature/usePathRead';
import { Tiles } from '@/ui/chart/Tiles';

import { isHiddenForRole, valueHidden } from '../../actionList';
import { barsVM } from '../../bi/barsVM';
import {
  type BiRow,
  cardRow,
  emptyRows,
  notAvailableRows,
  noteRow,
  sectionRows,
  shareRows,
  titleRow,
} from '../../bi/biRows';
import { HeroCard } from '../../bi/HeroCard';
import { heroFromErp, heroVM } from '../../bi/heroVM';
import { periodYoy } from '../../bi/monthRows';
import { MonthsCard } from '../../bi/MonthsCard';
import type { PeekView } from '../../bi/peekOf';
import { SubLine } from '../../bi/SubLine';
import type { BiBase } from '../../bi/useBiBase';
import { type FigureContext, figureContext } from '../../figureContext';
import { piecesMarker, withMarker } from '../../rights/piecesMode';
import type { ErpOverview, TabBody } from '../data/erpSchemas';
import { customerRowsVM, provinceRowsVM, returnRowsVM, salesmanRowsVM, skuRowsVM } from '../model/rankedRows';
import { returnsHeroVM } from '../model/returnsHeroVM';
import { stockVM } from '../model/stockVM';
import { tilesVM } from '../model/tilesVM';
import { ReturnsCard } from './ReturnsCard';
import { BandLegend, StockCard } from './StockCard';
import { StockProductCard } from './StockProductCard';

// The sections of the ERP's BI, for its tabs and its drills alike. One that has nothing to list gives no rows.

export interface Place {
  /**
   * Carries the switches that the sections read, such as money, the period and whether a scope is
   * on.
   */
  readonly base: BiBase;
  /**
   * The context that belongs to the read behind the section. It can differ from the one in the
   * base, so figures in the product and province lists are made with this one.
   */
  readonly ctx: FigureContext;
  readonly title: string;
  readonly sub?: string | null;
  /**
   * Only the product section reads this. The others list what they get.
   */
  readonly limit?: number;
  /**
   * Null closes the peek.
   */
  readonly onPeek: (peek: PeekView | null) => void;
}

export function overviewRows(
  base: BiBase,
  erp: ReadState<ErpOverview>,
  monthly: ReadState<TabBody<'monthly'>>,
): readonly BiRow[] {
  const { ctx, s, figures } = base;
  const { period } = s;
  // The hero needs only the ERP's answer. The monthly read adds the comparison with last year when
  // it is there, so a slow or failed one does not hold the hero back.
  const hero = sectionRows(ctx, 'hero', erp, 'hero', (data, own) => {
    if (data.empty_reason) return emptyRows(base, 'hero', data.empty_reason);
    const totals = heroFromErp(data);
    // Money needs both the switch and a sales total. If the total is null, the hero falls back to
    // pieces, and the comparison below gets the same flag so that both speak of one unit.
    const money = figures.money && totals.sales !== null;
    // A dimmed monthly read is not used, so the hero does not set a new total beside an old
    // comparison. The context is built from the monthly read because the figures come from there.
    const yoy =
      monthly.data && !monthly.dimmed ? periodYoy(figureContext(ctx, monthly), monthly.data.rows, period, money) : null;
    const vm = withMarker(heroVM(own, { ...totals, period, money, yoy }), piecesMarker(ctx, data));
    return [cardRow('hero', () => <HeroCard vm={vm} />)];
  });
  // With a reason for being empty, the hero already says why, so the bars and tiles are left out.
  if (erp.data?.empty_reason) return hero;
  // The bars stand on the monthly read alone and show their own loading or failure. Without any
  // bar there is no card.
  const bars = sectionRows(ctx, 'bars', monthly, 'bars', ({ rows }, own) => {
    const vm = barsVM(own, { rows, period, money: figures.money });
    return vm.bars.length > 0 ? [cardRow('bars', () => <MonthsCard vm={vm} />)] : [];
  });
  const tiles = sectionRows(ctx, 'tiles', erp, 'tiles', (data, own) => [
    cardRow('tiles', () => <Tiles tiles={tilesVM(own, data, period)} />),
  ]);
  // the hero's retry brings the tiles too
  return [...hero, ...bars, ...tiles.filter(({ key }) => key !== 'tiles:err')];
}

/**
 * The title comes only with rows, so an empty section leaves no heading behind. A caller can then
 * tell from the length whether there was anything to list.
 */
const titled = (key: string, { title, sub }: Place, rows: readonly BiRow[]): BiRow[] =>
  rows.length > 0 ? [titleRow(`${key}:h`, title, sub), ...rows] : [];

function skuSection(body: TabBody<'sku'>, place: Place): BiRow[] {
  const { ctx, base } = place;
  const { s, figures, scopeOn } = base;
  // Scopes count only if they are switched on and the body names at least one.
  const scoped = scopeOn && body.alpha_scopes.length > 0;
  const options = {
    money: figures.money,
    period: s.period,
    drill: true,
    scoped,
    expected: body.range?.expected_pct,
    limit: place.limit,
  };
  return titled(
    'sku',
    place,
    shareRows('sku', skuRowsVM(ctx, body.rows, options), ({ peek }) => place.onPeek(peek)),
  );
}

function provinceSection(body: TabBody<'province'>, place: Place): BiRow[] {
  const { ctx, base } = place;
  const { s, figures } = base;
  const rows = provinceRowsVM(ctx, body.rows, { money: figures.money, period: s.period, drill: true });
  return titled(
    'province',
    place,
    shareRows('province', rows, ({ peek }) => place.onPeek(peek)),
  );
}

function salesmenSection(body: TabBody<'salesmen'>, place: Place): BiRow[] {
  const { ctx, figures, scopeOn } = place.base;
  if (isHiddenForRole(body)) return [];
  // The salesmen stay listed when values are withheld, and the note is added after them. With no
  // rows and nothing marked as hidden there is no note either, so the section stays empty and the
  // tab can show its own empty text.
  const note =
    valueHidden(scopeOn, body, 'customers') && (body.hidden || body.rows.length > 0)
      ? notAvailableRows(ctx, 'rep')
      : [];
  return titled('rep', place, [...shareRows('rep', salesmanRowsVM(ctx, body.rows, figures)), ...note]);
}

function customersSection(body: TabBody<'customers'>, place: Place): BiRow[] {
  const { ctx, figures, scopeOn } = place.base;
  if (isHiddenForRole(body)) return [];
  // Unlike with the salesmen, the note here takes the place of the list, so no customer row is
  // built from a body whose values are withheld.
  const isHidden = valueHidden(scopeOn, body, 'customers');
  return titled(
    'cust',
    place,
    isHidden ? notAvailableRows(ctx, 'cust') : shareRows('cust', customerRowsVM(ctx, body.rows, figures)),
  );
}

function returnsSection({ totals, rows }: TabBody<'returns'>, place: Place): BiRow[] {
  const { ctx, figures } = place.base;
  const vm = returnsHeroVM(ctx, totals, figures.money);
  const products = titled('returns', place, shareRows('returns', returnRowsVM(ctx, rows)));
  // The card row is added even without a rate, and ReturnsCard then draws nothing. The section
  // therefore always gives rows: a titled list of products, or the note that there were no
  // returns.
  return [
    cardRow('returns', () => <ReturnsCard vm={vm} />),
    ...(rows.length > 0 ? products : [noteRow('returns:none', ctx.t('sales.bi_no_returns'))]),
  ];
}

function stockSection(body: TabBody<'stock'>, place: Place): BiRow[] {
  const { ctx } = place.base;
  // This check comes first, so a stock without products shows one note instead of a card full of
  // zeros.
  if (body.rows.length === 0) return [noteRow('stock:none', ctx.t('sales.bi_no_stock'))];
  const vm = stockVM(ctx, body);
  // The order matters to the reader: total, title, legend of the colours, products, then the rule.
  // The title leaves out the period's name, as the stock tab has no period to choose. The product
  // code is part of the row key, so it must be unique in the body.
  return [
    cardRow('stock', () => <StockCard vm={vm} />),
    titleRow('stock:h', place.title),
    cardRow('stock:bands', () => <BandLegend bands={vm.bands} />),
    ...vm.products.map((p) =>
      cardRow(`stock:p:${p.key}`, () => <StockProductCard p={p} onPress={() => place.onPeek(p.peek)} />),
    ),
    cardRow('stock:rule', () => <SubLine text={vm.rule} />),
  ];
}

export type ListTab = 'sku' | 'province' | 'returns' | 'salesmen' | 'customers' | 'stock';

/**
 * The mapped type ties each tab to the body of its own schema, so a section under the wrong tab
 * does not compile. A new list tab needs an entry here as well as in the type above.
 */
export const SECTIONS: { readonly [Tab in ListTab]: (body: TabBody<Tab>, place: Place) => BiRow[] } = {
  sku: skuSection,
  province: provinceSection,
  returns: returnsSection,
  salesmen: salesmenSection,
  customers: customersSection,
  stock: stockSection,
};
