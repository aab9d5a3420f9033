import { whole } from '@/core/format/figures';
import { joined } from '@/core/format/joined';
import { Bars } from '@/ui/chart/Bars';
import { SearchField } from '@/ui/form/SearchField';
import { items } from '@/ui/read/cells/items';
import { PharmacySplitCard } from '@/ui/read/sales/PharmacySplitCard';
import { RepHeroCard } from '@/ui/read/sales/RepHeroCard';
import type { PillTone } from '@/ui/theme/tones';

import { type BiRow, cardRow, noteRow, shareRows, titleRow } from '../../bi/biRows';
import type { BiBase } from '../../bi/useBiBase';
import { barsA11y } from '../../itemBuilders';
import { vendaroLinks } from '../../links';
import type { RepBiBody } from '../data/channelSchemas';
import {
  areaChip,
  areaName,
  orderRow,
  PHARMACY_SORTS,
  type PharmacySort,
  PRODUCT_SORTS,
  type ProductSort,
  repAreaRowsVM,
  type RepDetailRow,
  repOrderChipsVM,
  repOrderDaysVM,
  repPharmacyChipsVM,
  repPharmacyRowsVM,
  repProductRowsVM,
  searched,
} from '../model/repDetailRows';
import type { RepPageView } from '../model/repPageVM';
import { repHeadlineDelta, repKpisVM, repMovesVM, type RepTab, repTrendVM } from '../model/repSummaryVMs';
import { chipRows, sliceRows, sortChips, sortInForce, titled } from './channelRows';
import { DetailRowCell } from './DetailRowCell';
import { KpiGrid } from './KpiGrid';
import { type MoveLine, MovesCard } from './MovesCard';

export interface RepChoices {
  readonly tab: RepTab;
  readonly pharmacyChip: string;
  readonly pharmacySort: PharmacySort;
  readonly productSort: ProductSort;
  readonly orderChip: string;
  readonly trendMode: 'pieces' | 'value';
}

export const FIRST_CHOICES: RepChoices = {
  tab: 'summary',
  pharmacyChip: 'all',
  pharmacySort: 'pieces',
  productSort: 'pieces',
  orderChip: 'all',
  trendMode: 'pieces',
};

interface RepScene {
  readonly base: BiBase;
  readonly body: RepBiBody;
  readonly page: RepPageView;
  readonly chosen: RepChoices;
  readonly choose: (next: Partial<RepChoices>) => void;
  /** Set, and cleared by every choice of a tab, in the screen. */
  readonly search: { readonly value: string; readonly onChange: (text: string) => void };
  readonly opened: ReadonlySet<string>;
  readonly toggle: (key: string) => void;
}

const showPharmacies = ({ choose }: RepScene, pharmacyChip: string) => choose({ tab: 'pharmacies', pharmacyChip });

const cellOf = (scene: RepScene, row: RepDetailRow, place: { first: boolean; last: boolean }) => (
  <DetailRowCell
    row={row}
    {...place}
    open={scene.opened.has(row.key)}
    onToggle={scene.toggle}
    onArea={(key) => showPharmacies(scene, areaChip(key))}
    onPharmacy={(key, title) => scene.base.nav.open(vendaroLinks.pharmacy(key, title))}
    pharmacyLabel={scene.base.ctx.t('sales.mrd_open_pharmacy')}
  />
);

const detailRows = (scene: RepScene, prefix: string, rows: readonly RepDetailRow[]): BiRow[] =>
  rows.length > 0
    ? sliceRows(prefix, rows, (row, place) => cellOf(scene, row, place))
    : [noteRow(`${prefix}:none`, scene.base.ctx.t('sales.mrd_empty_rows'))];

const heroRow = ({ base, page }: RepScene) =>
  cardRow('rep:hero', () => <RepHeroCard vm={page} paceLabel={base.ctx.t('sales.bi_pace_label')} />);

const splitRows = ({ page: { split } }: RepScene) =>
  split.length > 0 ? [cardRow('rep:split', () => <PharmacySplitCard big={null} note={null} split={split} />)] : [];

function pharmaciesSection(scene: RepScene): BiRow[] {
  const { pharmacies, pharmaciesOrdered, pharmaciesNote: note } = scene.page;
  if (!pharmacies) return [];
  return items<BiRow>(
    titleRow('rep:ph', scene.base.ctx.t('sales.pharmacies'), joined(pharmacies, pharmaciesOrdered)),
    note ? noteRow('rep:phnote', note) : null,
    splitRows(scene),
  );
}

function summaryRows(scene: RepScene): BiRow[] {
  const {
    base: { ctx, figures },
    body,
    chosen,
    choose,
  } = scene;
  const { money } = figures;
  const [kpis, moves, headline] = [
    repKpisVM(ctx, body, figures),
    repMovesVM(body),
    repHeadlineDelta(ctx, body, figures),
  ];
  const note =
    body.prior_summary &&
    joined(ctx.t('sales.mrd_vs_prior'), headline && `${ctx.t('sales.bi_sales')} ${headline.text}`);
  const [bars, trend] = [repTrendVM(ctx, body, { money, mode: chosen.trendMode }), ctx.t('sales.mrd_trend_title')];
  const modes = money
    ? (['pieces', 'value'] as const).map((key) => ({ key, label: ctx.t(`sales.mrd_mode_${key}`) }))
    : [];
  const move = (key: 'new' | 'stopped', count: number | undefined, tone: PillTone): MoveLine[] =>
    count
      ? [
          {
            key,
            badge: { text: ctx.t(`sales.mrd_badge_${key}`), tone },
            count: whole(ctx, count) ?? '',
            text: ctx.t(`sales.mrd_${key}_desc`),
          },
        ]
      : [];
  const lines = [...move('new', moves?.fresh, 'green'), ...move('stopped', moves?.stopped, 'red')];
  const top = (prefix: string, tab: 'areas' | 'products', rows: readonly RepDetailRow[]) =>
    rows.length > 0 && [
      titleRow(prefix, ctx.t(`sales.mrd_top_${tab}`), null, {
        label: ctx.t(`sales.mrd_all_${tab}`),
        onPress: () => choose({ tab }),
      }),
      ...detailRows(scene, prefix, rows.slice(0, 3)),
    ];
  return items<BiRow>(
    heroRow(scene),
    kpis.length > 0 && cardRow('rep:kpis', () => <KpiGrid kpis={kpis} note={note} />),
    bars.length > 0 && [
      titleRow('rep:trend', trend),
      ...chipRows('rep:trendmode', modes, chosen.trendMode, (trendMode) => choose({ trendMode })),
      cardRow('rep:bars', () => <Bars bars={bars} a11y={barsA11y(ctx, trend, bars)} note={null} />),
    ],
    lines.length > 0 && [
      titleRow('rep:moves', ctx.t('sales.mrd_moves_title')),
      cardRow('rep:movescard', () => <MovesCard lines={lines} onPress={(chip) => showPharmacies(scene, chip)} />),
    ],
    top('rep:areas', 'areas', repAreaRowsVM(ctx, body, figures)),
    top('rep:prods', 'products', repProductRowsVM(ctx, body, { money, sort: 'pieces' })),
    pharmaciesSection(scene),
  );
}

/** A chip that this period does not offer would narrow the list unseen. */
const offered = (chips: readonly { key: string }[], chip: string) =>
  chips.some(({ key }) => key === chip) ? chip : 'all';

function pharmaciesRows(scene: RepScene): BiRow[] {
  const {
    base: {
      ctx,
      figures: { money },
    },
    body,
    chosen,
    choose,
    search,
  } = scene;
  // the chosen area comes second, where it is in view: it may have been chosen in the list of areas, beyond the first six
  const area = body.regions.find(({ key }) => areaChip(key) === chosen.pharmacyChip);
  const chips = repPharmacyChipsVM(ctx, body).filter(({ key }) => !area || key !== chosen.pharmacyChip);
  if (area) chips.splice(1, 0, { key: chosen.pharmacyChip, label: areaName(ctx, body, area.key) ?? '' });
  const [chip, sort] = [offered(chips, chosen.pharmacyChip), sortInForce(chosen.pharmacySort, money)];
  return items<BiRow>(
    splitRows(scene),
    cardRow('rep:search', () => <SearchField placeholder={ctx.t('sales.mrd_search_pharmacy')} {...search} />),
    chipRows('rep:phchips', chips, chip, (pharmacyChip) => choose({ pharmacyChip })),
    chip !== 'stopped' &&
      chipRows('rep:phsort', sortChips(ctx, PHARMACY_SORTS, money), sort, (pharmacySort) => choose({ pharmacySort })),
    detailRows(scene, 'rep:phrows', searched(repPharmacyRowsVM(ctx, body, { money, chip, sort }), search.value)),
  );
}

function productsRows(scene: RepScene): BiRow[] {
  const {
    base: {
      ctx,
      figures: { money },
    },
    body,
    chosen,
    choose,
  } = scene;
  const sort = sortInForce(chosen.productSort, money);
  return [
    ...chipRows('rep:prsort', sortChips(ctx, PRODUCT_SORTS, money), sort, (productSort) => choose({ productSort })),
    ...detailRows(scene, 'rep:prrows', repProductRowsVM(ctx, body, { money, sort })),
  ];
}

function ordersRows(scene: RepScene): BiRow[] {
  const {
    base: { ctx, figures },
    body,
    chosen,
    choose,
  } = scene;
  const chips = repOrderChipsVM(ctx, body);
  const chip = offered(chips, chosen.orderChip);
  const days = repOrderDaysVM(ctx, body, { chip }).flatMap(({ key, title, sub, orders }) =>
    titled(
      titleRow(`rep:${key}`, title, sub),
      sliceRows(
        `rep:${key}`,
        orders.map((order) => ({ key: `or:${order.order_id}`, order })),
        ({ order }, place) => cellOf(scene, orderRow(ctx, body, order, figures.money), place),
      ),
    ),
  );
  return items<BiRow>(
    chipRows('rep:orchips', chips, chip, (orderChip) => choose({ orderChip })),
    days.length > 0 ? days : noteRow('rep:ornone:none', ctx.t('sales.mrd_empty_orders')),
  );
}

const TABS: Record<RepTab, (scene: RepScene) => BiRow[]> = {
  summary: summaryRows,
  pharmacies: pharmaciesRows,
  products: productsRows,
  areas: (scene) => detailRows(scene, 'rep:arrows', repAreaRowsVM(scene.base.ctx, scene.body, scene.base.figures)),
  orders: ordersRows,
};

/** The chosen tab; without the details, the one simple page. */
export function repPageRows(scene: RepScene): BiRow[] {
  const { body, page, chosen } = scene;
  if (body.detailed) return TABS[chosen.tab](scene);
  return [
    heroRow(scene),
    ...titled(titleRow('rep:top', page.productsTitle), shareRows('rep:top', page.products)),
    ...pharmaciesSection(scene),
  ];
}
