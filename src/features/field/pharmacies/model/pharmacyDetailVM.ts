import { monthChipKey } from '@/core/format/calendarKeys';
import { compact, iso, num, pcs, pct } from '@/core/format/figures';
import { joined } from '@/core/format/joined';
import { initials, pick, run } from '@/core/format/names';
import { periodParts } from '@/core/format/periods';
import type { ViewContext } from '@/core/format/viewContext';
import { items } from '@/ui/read/cells/items';
import { joinA11y } from '@/ui/text/joinA11y';

import { isolated } from '../../reading/calls';
import { knownId, teamOfLine } from '../../reading/tiers';
import { dayTitle, visitRowVM } from '../../reading/visitRow';
import type { VisitFlag } from '../../visitFlag';
import type { PharmacyDetail } from '../data/pharmacyDetail';
import { pharmacyActions } from './pharmacyActions';
import {
  type EventRow,
  type Mode,
  type PersonLine,
  type PharmacyItem,
  placed,
  type ShareCardVM,
  type SkuLine,
} from './pharmacyItem';
import { brandTags, dayKey, dayMonth, lastVisitLine, orderParts, quietTag, tagPill, whoText } from './rowTexts';

const DATES_SHOWN = 3;
const MONTHS_SHOWN = 6;

const sectionItem = (key: string, title: string): PharmacyItem => ({ type: 'section', key, title, link: null });

/** Whose orders of this year it was, in pieces. */
export function shareCard(ctx: ViewContext, { share_ytd: share }: PharmacyDetail, team: boolean): ShareCardVM | null {
  const { total_pieces: total, team_pieces: own, direct_pieces, colleague_pieces } = share ?? {};
  if (!total || total <= 0 || typeof own !== 'number') return null;
  const [direct, colleague] = [direct_pieces ?? 0, colleague_pieces ?? 0];
  const title = ctx.t('field.share_this_year');
  const figure = pct(ctx, Math.round((100 * own) / total)) ?? '';
  const line =
    joined(
      ctx.t(team ? 'field.share_split_team' : 'field.share_split_you', { n: num(ctx, own), total: pcs(ctx, total) }),
      ctx.t('field.n_ordered_directly', { n: num(ctx, direct) }),
      colleague > 0 && ctx.t('field.n_via_colleagues', { n: num(ctx, colleague) }),
    ) ?? '';
  const parts = { team: own, direct, colleague };
  return {
    title,
    figure,
    line,
    segments: (['team', 'direct', 'colleague'] as const)
      .map((key) => ({ key, frac: Math.min(1, Math.max(0, parts[key] / total)) }))
      .filter(({ frac }) => frac > 0),
    legend: [
      { key: 'team', label: ctx.t(team ? 'field.via_your_team' : 'field.via_you') },
      { key: 'direct', label: ctx.t('field.direct_from_pharmacy') },
    ],
    a11y: joinA11y(title, figure, line),
  };
}

type Dated = readonly [day: string, row: EventRow];

/** The last visit, the last order without a representative and the last one through one: the newest first. */
function lastEvents(ctx: ViewContext, detail: PharmacyDetail, { self }: Mode): EventRow[] {
  const { last_visit: visit, last_order: last, direct_by_sku } = detail;
  const event = (key: EventRow['key'], at: string | null, text: string | null, who: string | null = null) => {
    const date = dayMonth(ctx, at);
    return date && text ? [[dayKey(at), { key, date, text, who }] as const] : [];
  };
  const direct = detail.last_direct_order ?? (last?.direct ? last : null);
  const [newest] = direct_by_sku
    .map(({ name, last_at, dates }) => ({ name, at: last_at ?? dates.toSorted().at(-1) ?? null }))
    .toSorted((a, b) => (dayKey(a.at) < dayKey(b.at) ? 1 : -1));
  const order = detail.last_rep_order ?? (last && !last.direct ? last : null);
  const isOwn = self !== null && order?.via?.employee_id === self;
  const via = run(order?.via?.name, ctx.lang);
  const through = isOwn ? ctx.t('field.order_via_you') : via && ctx.t('field.order_via_name', { name: via });
  const directly = ctx.t('field.ordered_directly_event');
  const events: Dated[] = [
    ...(visit ? event('visit', visit.at, ctx.t('field.visit_event'), whoText(ctx, visit, self)) : []),
    ...(direct ? event('direct', direct.at, joined(directly, ...orderParts(ctx, direct))) : []),
    ...(!direct && newest ? event('direct', newest.at, joined(directly, run(newest.name, ctx.lang))) : []),
    ...(order && through ? event('order', order.at, joined(through, ...orderParts(ctx, order))) : []),
  ];
  return events.toSorted(([a], [b]) => (a < b ? 1 : a > b ? -1 : 0)).map(([, row]) => row);
}

const directSkuRows = (ctx: ViewContext, { direct_by_sku }: PharmacyDetail): { key: string; vm: SkuLine }[] =>
  direct_by_sku.map(({ sku_code, name, pieces, dates }) => {
    const newest = dates.toSorted().toReversed();
    const [title, value] = [run(name, ctx.lang) || iso(ctx, sku_code), num(ctx, pieces)];
    const meta = joined(
      ...newest.slice(0, DATES_SHOWN).map((day) => dayMonth(ctx, day)),
      newest.length > DATES_SHOWN && ctx.t('field.last_3_times'),
    );
    return {
      key: `dsku:${sku_code}`,
      vm: { title, meta, value, a11y: joinA11y(title, meta, value, value && ctx.t('sales.pcs')) },
    };
  });

/** The representatives with what each of them sold, and what the pharmacy ordered by itself. */
function whoWorksIt(ctx: ViewContext, detail: PharmacyDetail): PharmacyItem[] {
  const { reps, people, direct_pieces_6m: direct, last_visit } = detail;
  const line = (name: string, short: string, meta: string | null, pieces: number | null): PersonLine => {
    const value = num(ctx, pieces);
    const unit = value && ctx.t('sales.pcs');
    return { title: name, initials: short, meta, value, unit, a11y: joinA11y(name, meta, value, unit) };
  };
  const persons = reps.flatMap(({ employee_id: id, name: own, supervisor_id, team_leader_id, pieces_6m }) => {
    const names = own ?? people.get(id)?.name ?? null;
    const name = pick(names, ctx.lang);
    const supervisor = knownId(ctx, people, supervisor_id);
    const meta = joined(
      teamOfLine(ctx, people, team_leader_id),
      supervisor && ctx.t('field.supervisor_is', { name: run(people.get(supervisor)?.name, ctx.lang) }),
    );
    return name ? { key: `who:${id}`, vm: line(name, initials(names, ctx.lang), meta, pieces_6m) } : [];
  });
  if (direct !== null)
    persons.push({
      key: 'who:direct',
      vm: line(ctx.t('field.ordered_directly_by_pharmacy'), '', ctx.t('field.no_rep'), direct),
    });
  if (persons.length === 0) return [];
  const note = joined(
    persons.some(({ vm }) => vm.value) && ctx.t('field.pieces_each_rep_placed'),
    lastVisitLine(ctx, last_visit),
  );
  return items<PharmacyItem>(
    sectionItem('who:h', ctx.t('field.who_works_it')),
    placed(persons, (person, place) => ({ type: 'person', ...person, ...place })),
    note !== null && { type: 'meta', key: 'who:note', text: note },
  );
}

function monthItems(ctx: ViewContext, { orders_by_month: months }: PharmacyDetail): PharmacyItem[] {
  if (months.length === 0) return [];
  const title = ctx.t('field.orders_in_pieces');
  const bars = months.slice(-MONTHS_SHOWN).map(({ month, pieces }) => {
    const parts = periodParts(month);
    return {
      key: month,
      label: parts ? ctx.t(monthChipKey(parts.month)) : month,
      value: pieces,
      text: num(ctx, pieces),
    };
  });
  const a11y = `${title}: ${joinA11y(...bars.map(({ label, text }) => `${label} ${text}`))}`;
  return [sectionItem('orders:h', title), { type: 'bars', key: 'orders', bars, a11y, note: null }];
}

interface DetailInput {
  readonly body: PharmacyDetail;
  readonly money: boolean;
  readonly manager: boolean;
  readonly flags: ReadonlyMap<string, VisitFlag>;
  readonly visitTarget: (visitId: string, employeeId: string | null) => string | null;
  readonly self: string | null;
}

function visitItems(ctx: ViewContext, { body, manager, flags, visitTarget }: DetailInput): PharmacyItem[] {
  if (body.visits.length === 0) return [];
  const rows = placed(body.visits, ({ rep, ...visit }, place): PharmacyItem => {
    const target = visitTarget(visit.visit_id, manager ? (rep.id ?? body.employee_id) : null);
    const row = visitRowVM(ctx, visit, { flags, target });
    const title = dayTitle(ctx, visit.business_day) ?? row.title;
    const meta = joined(manager && run(rep.first_name, ctx.lang), row.meta);
    const a11y = joinA11y(title, meta, ...row.pills.map(({ label }) => label));
    return { type: 'visit', key: `v:${visit.visit_id}`, vm: { ...row, title, meta, a11y }, ...place };
  });
  return [sectionItem('visits:h', ctx.t('field.visits_title')), ...rows];
}

export function pharmacyDetailVM(ctx: ViewContext, input: DetailInput): PharmacyItem[] {
  const { body, money, manager, self } = input;
  const share = shareCard(ctx, body, manager);
  const tag = tagPill(ctx, body, manager);
  const hasOrdered = Boolean(body.last_order ?? body.pieces) || body.days_since_order !== null;
  const calm = hasOrdered && !tag && !body.quiet && ({ tone: 'green', text: ctx.t('field.orders_regularly') } as const);
  const tiles = [
    { key: 'share', figure: share ? null : pct(ctx, body.share_pct), label: ctx.t('field.our_share_2') },
    { key: 'since', figure: num(ctx, body.days_since_order), label: ctx.t('field.days_since_last_order') },
    { key: 'pieces', figure: num(ctx, body.pieces), label: ctx.t('field.pieces_in_6_months') },
    { key: 'net', figure: money ? compact(ctx, body.net) : null, label: ctx.t('field.net_6_months') },
  ].flatMap(({ figure, ...tile }) => (figure === null ? [] : Object.assign(tile, { figure })));
  const events = lastEvents(ctx, body, { team: manager, self });
  const skus = directSkuRows(ctx, body);
  const elsewhere = brandTags(ctx, body.brands.length > 0 ? body.brands : body.gap_brands);

  return items<PharmacyItem>(
    {
      type: 'head',
      key: 'head',
      card: {
        tone: body.quiet ? 'amber' : 'blue',
        title: pick(body.name, ctx.lang),
        meta: joined(isolated(body.region), isolated(body.city)),
        tags: items(tag, quietTag(ctx, body), calm),
      },
    },
    { type: 'actions', key: 'actions', ...pharmacyActions(ctx, body) },
    share && { type: 'share', key: 'share', vm: share },
    tiles.length > 0 && { type: 'kpis', key: 'kpis', tiles, cols: tiles.length === 4 ? 2 : 3 },
    events.length > 0 && [
      sectionItem('events:h', ctx.t('field.what_happened_last')),
      { type: 'events', key: 'events', rows: events },
    ],
    skus.length > 0 && [
      {
        type: 'aside',
        key: 'dsku:h',
        title: ctx.t('field.orders_directly_no_rep'),
        aside: ctx.t('field.this_year'),
      },
      ...placed(skus, (sku, place): PharmacyItem => ({ type: 'line', ...sku, ...place })),
    ],
    monthItems(ctx, body),
    whoWorksIt(ctx, body),
    elsewhere.length > 0 &&
      skus.length === 0 && [
        sectionItem('gap:h', ctx.t('field.buys_elsewhere')),
        {
          type: 'tags',
          key: 'gap',
          tags: elsewhere,
          note: ctx.t('field.tarvo_brands_this_pharmacy_buys_through'),
        },
      ],
    visitItems(ctx, input),
  );
}
