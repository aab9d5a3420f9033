import type { GroupKey, HubRow } from '@/core/feature/area';
import { tx, type ViewContext } from '@/core/format/viewContext';
import type { ServicesLinks } from '@/features/requests/links';
import type { ServicesBootstrap } from '@/features/requests/requestsBootstrap';

import { type BannerSlide, bannerSlides } from './bannerSlides';
import { type BentoBlock, bentoVM } from './bentoVM';
import { byKey, card, chooserCard, type HubCard, payslipsDocs } from './card';
import { headerVM, type HubHeaderVM, type IdCardBannerVM, idCardVM } from './headerVM';
import { type HubChip, hubChips } from './hubChips';
import { docItem, GROUP_TITLES, type HubModel } from './hubVM';
import { daysLeftMeta } from './metas';
import { isCountryManager, isOwner } from './viewer';

export interface HubCardGroup {
  readonly key: GroupKey;
  readonly title: string | null;
  readonly cards: readonly HubCard[];
}

/** The Services tab from top to bottom. */
export interface ServicesHubVM {
  readonly header: HubHeaderVM | null;
  readonly searchPlaceholder: string | null;
  readonly idCard: IdCardBannerVM | null;
  readonly banner: readonly BannerSlide[];
  readonly mostUsedTitle: string | null;
  readonly bento: BentoBlock | null;
  readonly chips: readonly HubChip[];
  readonly groups: readonly HubCardGroup[];
}

export interface HubOptions {
  readonly data: ServicesBootstrap | null;
  readonly supports: (mutation: string) => boolean;
  readonly links: ServicesLinks;
  /** Where the payslip is that was issued last. */
  readonly payslipTarget: string | null;
  readonly requestsBadge: number;
  readonly openedMonth: string | null;
  readonly workOnly: boolean;
}

/** What they decide and lead comes before what they ask for themselves. */
const COUNTRY_MANAGER_ORDER: readonly GroupKey[] = [
  'hr_admin',
  'my_team',
  'field',
  'sales',
  'collect',
  'work',
  'requests',
  'company',
  'settings',
];

const tilesOf = (base: HubModel): readonly HubRow[] => base.mostUsed?.tiles ?? [];
const groupsOf = (base: HubModel): readonly HubCardGroup[] =>
  base.groups.map(({ key, title, rows }) => ({ key, title, cards: rows.map(card) }));

/** Adds cards to the end of a group. One that is not there yet is made at the place `at`. */
function withCards(
  ctx: ViewContext,
  groups: readonly HubCardGroup[],
  key: GroupKey,
  cards: readonly HubCard[],
  at: number,
): readonly HubCardGroup[] {
  const group = groups.find((each) => each.key === key);
  if (!group) return groups.toSpliced(at, 0, { key, title: tx(ctx, GROUP_TITLES[key]), cards });
  return groups.with(groups.indexOf(group), { ...group, cards: [...group.cards, ...cards] });
}

function employeeGroups(ctx: ViewContext, base: HubModel, bento: BentoBlock | null, { links }: HubOptions) {
  const tiles = tilesOf(base);
  const given = byKey(tiles, 'documents');
  const documents = given ? [given] : docItem(ctx, links.documents);
  const groups = withCards(ctx, groupsOf(base), 'requests', documents.map(card), 0);

  const inBento = [bento?.big, ...(bento?.small ?? [])].map((tile) => tile?.card.key);
  const leftOver = tiles.filter(({ key }) => ![...inBento, 'documents', 'payroll'].includes(key));
  return withCards(ctx, groups, 'hr_admin', leftOver.map(card), groups.findIndex(({ key }) => key === 'requests') + 1);
}

function countryManagerGroups(ctx: ViewContext, base: HubModel, data: ServicesBootstrap, { links }: HubOptions) {
  const settings = byKey(base.groups.find(({ key }) => key === 'company')?.rows ?? [], 'settings');
  // they have no tile that would say it
  const daysLeft = daysLeftMeta(ctx, data);
  const cardOf = (row: HubRow) => ({
    ...card(row),
    ...(row.key === 'request_leave' && daysLeft && { meta: daysLeft }),
  });
  const own = base.groups.map(({ key, title, rows }) => ({
    key,
    title,
    cards: rows.filter((row) => row !== settings).map(cardOf),
  }));
  const documents = payslipsDocs(ctx, tilesOf(base), links).map((row) => chooserCard(ctx, row, links));
  const groups = withCards(ctx, own, 'requests', documents, 0);
  const place = ({ key }: HubCardGroup) => COUNTRY_MANAGER_ORDER.indexOf(key);
  return withCards(ctx, groups, 'settings', settings ? [card(settings)] : [], 0).toSorted(
    (a, b) => place(a) - place(b),
  );
}

function pageGroups(ctx: ViewContext, base: HubModel, bento: BentoBlock | null, options: HubOptions) {
  const { data } = options;
  if (!data) return groupsOf(base);
  if (isOwner(data)) return groupsOf(base).filter(({ key }) => key !== 'requests');
  if (isCountryManager(data)) return countryManagerGroups(ctx, base, data, options);
  return employeeGroups(ctx, base, bento, options);
}

/** Lays out what the employee may open, for who they are. */
export function r1HubVM(ctx: ViewContext, base: HubModel, options: HubOptions): ServicesHubVM {
  const { data, workOnly } = options;
  const header = headerVM(ctx, base, data);
  if (workOnly) {
    const nothing = { searchPlaceholder: null, idCard: null, banner: [], mostUsedTitle: null, bento: null, chips: [] };
    return { header, ...nothing, groups: groupsOf(base) };
  }
  const bento = isOwner(data) ? null : bentoVM(ctx, tilesOf(base), options);
  const groups = pageGroups(ctx, base, bento, options).filter(({ cards }) => cards.length > 0);
  return {
    header,
    searchPlaceholder: base.searchPlaceholder,
    idCard: data && idCardVM(ctx, base),
    banner: bannerSlides(ctx, options),
    mostUsedTitle: bento && (base.mostUsed?.title ?? null),
    bento,
    chips: hubChips(ctx, groups),
    groups,
  };
}
