import { counted, millions, num } from '@/core/format/figures';
import { joined } from '@/core/format/joined';
import { type BilingualName, pick, run } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import { items } from '@/ui/read/cells/items';

import { isolated } from '../../reading/calls';
import type { People } from '../../reading/tiers';
import { type OpportunitiesAnswer, type Opportunity, opportunityKey } from '../data/opportunities';
import { type PharmacyListBody, rowKey } from '../data/pharmacyRecords';
import type { PersonRow } from './filterChoices';
import { isQuiet, matchesTag, sortRows } from './narrowing';
import { metaItem, unlinkedItem } from './pharmaciesVM';
import type { PharmacyItem, PharmacyTarget, RankedRow } from './pharmacyItem';
import { cachedRow, pharmacyRows, rankedFigure, taggedMode, taggedRow } from './pharmacyRows';
import { brandTags, place } from './rowTexts';

/** A row in the area leads to its card, and to no page. */
export const AREA_TARGET = 'area:';

type Brand = { readonly id: string; readonly name: BilingualName | null };

function brandChips(ctx: ViewContext, brands: readonly Brand[], brand: string | null): PharmacyItem | null {
  if (brands.length < 2) return null;
  const all = { value: 'all', label: ctx.t('field.all_brands'), selected: brand === null };
  const chips = brands.map(({ id, name }) => ({ value: id, label: pick(name, ctx.lang), selected: id === brand }));
  return { type: 'chips', key: 'brand', name: 'brand', chips: [all, ...chips] };
}

/** The representative that a row names. Representatives know whose it is. */
function oppRep(ctx: ViewContext, { employee_id: id, served_by }: Opportunity, people: People): string | null {
  const name = served_by.find((rep) => rep.employee_id === id)?.name ?? people.get(id ?? '')?.name;
  return run(name, ctx.lang) || null;
}

function valueOf(ctx: ViewContext, { est_monthly_value, pieces_elsewhere }: Opportunity, money: boolean) {
  const value = money ? millions(est_monthly_value) : null;
  return value === null
    ? rankedFigure(ctx, pieces_elsewhere, ctx.t('field.pcs_elsewhere'))
    : { value: num(ctx, value, 1), unit: ctx.t('field.m_iqd_mo') };
}

interface DirectOptions {
  readonly manager: boolean;
  readonly people: People;
}

/** A pharmacy that buys the brands past its representative. */
function opportunityRow(
  ctx: ViewContext,
  row: Opportunity,
  rank: number,
  money: boolean,
  target: PharmacyTarget,
  { manager, people }: DirectOptions,
): RankedRow {
  const rep = oppRep(ctx, row, people) ?? (money ? ctx.t('field.no_rep') : null);
  return {
    form: 'ranked',
    title: pick(row.name, ctx.lang),
    meta: joined(isolated(row.region), (money || manager) && rep),
    tags: brandTags(ctx, row.brands_elsewhere),
    ...valueOf(ctx, row, money),
    rank,
    target: target(row.pharmacy_id, manager && !money ? row.employee_id : null),
  };
}

export const areaOpportunityRow = (ctx: ViewContext, row: Opportunity): RankedRow => ({
  form: 'ranked',
  title: pick(row.name, ctx.lang),
  meta: joined(isolated(row.region), ctx.t('field.no_rep')),
  tags: brandTags(ctx, row.brands_elsewhere),
  ...valueOf(ctx, row, false),
  rank: null,
  target: AREA_TARGET + row.pharmacy_id,
});

interface OpportunitiesInput extends Omit<DirectOptions, 'people'> {
  readonly body: OpportunitiesAnswer;
  readonly money: boolean;
  /** The company's filters stand above the list, and choose the brand. */
  readonly company: boolean;
  readonly brands: readonly Brand[];
  readonly brand: string | null;
  readonly target: PharmacyTarget;
}

export function opportunitiesVM(ctx: ViewContext, input: OpportunitiesInput): PharmacyItem[] {
  const { body, money, company, brands, brand, manager, target } = input;
  const { people, summary } = body;
  const [direct, area] = [false, true].map((isArea) => body.rows.filter(({ kind }) => (kind === 'area') === isArea));
  const ranked = (direct ?? []).map(
    (row, at) =>
      [
        opportunityKey(row).slice(`${row.kind}:`.length),
        opportunityRow(ctx, row, at + 1, money, target, { manager, people }),
      ] as const,
  );
  const near = money ? [] : (area ?? []).map((row) => [row.pharmacy_id, areaOpportunityRow(ctx, row)] as const);
  return items<PharmacyItem>(
    metaItem('intro', ctx.t(money ? 'field.opportunities_note_value' : 'field.opportunities_note_pcs')),
    company && metaItem('total', counted(ctx, 'owner.direct_pharmacies_count', summary?.total)),
    money && !company && brandChips(ctx, brands, brand),
    ranked.length > 0
      ? pharmacyRows('opp', ranked)
      : metaItem('none', ctx.t(money ? 'field.no_opportunities' : 'field.no_direct_opportunities')),
    near.length > 0 && [
      { type: 'section', key: 'area:h', title: ctx.t('field.new_opportunities_title'), link: null },
      { type: 'meta', key: 'area:note', text: ctx.t('field.new_opportunities_note') },
      ...pharmacyRows('area', near),
    ],
  );
}

interface ListInput {
  readonly body: PharmacyListBody;
  readonly manager: boolean;
  readonly target: PharmacyTarget;
}

export function quietOpportunitiesVM(ctx: ViewContext, { body, manager, target }: ListInput): PharmacyItem[] {
  if (!body.linked) return [unlinkedItem(ctx)];
  const rows = body.server ? body.rows : sortRows(body.rows.filter(isQuiet), 'pieces_6m', ctx.lang);
  const views = rows.map((row, at): readonly [string, RankedRow] => [
    rowKey(row),
    {
      form: 'ranked',
      title: pick(row.name, ctx.lang),
      meta: joined(
        place(row),
        manager && run(row.rep_name, ctx.lang),
        counted(ctx, 'field.no_order_for_days', row.days_since_order),
      ),
      tags: [],
      ...rankedFigure(ctx, row.pieces, ctx.t('field.pieces_in_6_months')),
      rank: at + 1,
      target: target(row.pharmacy_id, row.employee_id),
    },
  ]);
  return items<PharmacyItem>(
    metaItem('intro', ctx.t('field.opportunities_note_quiet')),
    views.length > 0 ? pharmacyRows('quiet', views) : metaItem('none', ctx.t('field.no_quiet_opportunities')),
  );
}

export function taggedOpportunitiesVM(
  ctx: ViewContext,
  {
    body,
    manager,
    target,
    brands,
    brand,
    self,
  }: ListInput & Pick<OpportunitiesInput, 'brands' | 'brand'> & { readonly self: string | null },
): PharmacyItem[] {
  if (!body.linked) return [unlinkedItem(ctx)];
  const mode = { team: manager, self };
  const views = body.rows
    .filter((row) => matchesTag(row, 'opportunity'))
    .map((row) => {
      const vm = cachedRow(ctx, row, target, taggedMode(mode), () => taggedRow(ctx, row, target, mode));
      return [rowKey(row), vm] as const;
    });
  return items<PharmacyItem>(
    metaItem('intro', ctx.t('field.opportunities_note_pcs')),
    brandChips(ctx, brands, brand),
    views.length > 0 ? pharmacyRows('topp', views) : metaItem('none', ctx.t('field.no_direct_opportunities')),
  );
}

/** What the filters of a team read, when the server has no choices of its own. */
export const opportunityFilterRows = ({ rows, people }: OpportunitiesAnswer): PersonRow[] =>
  rows
    .filter(({ kind, employee_id }) => kind !== 'area' && employee_id)
    .map(({ employee_id: id, served_by, team_leader_id, supervisor_id }) => ({
      employee_id: id,
      rep_name: served_by.find((rep) => rep.employee_id === id)?.name ?? people.get(id ?? '')?.name ?? null,
      team_leader_id,
      supervisor_id,
    }));
