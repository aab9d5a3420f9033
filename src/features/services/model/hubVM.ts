import { todayVariant } from '@/core/feature/todayVariant';
import { isolate } from '@/core/format/bidi';
import { firstName, initials } from '@/core/format/names';
import { signed } from '@/core/format/numbers';
import { tx, type ViewContext } from '@/core/format/viewContext';
import { APPROVALS_PATH, REGISTER_PATH } from '@/features/inbox/links';
import { GUIDE_PATH, ME_PATH } from '@/features/me/links';
import { askHrPath, LEAVE_PATH, leaveFormPath, REQUESTS_PATH } from '@/features/requests/links';
import type { ServicesBootstrap } from '@/features/requests/requestsBootstrap';
import { greetingKey } from '@/features/today/greetingKey';

import { type Area, GROUP_KEYS, type GroupKey, type HubRow, item } from '../hubRow';

export interface HubInput {
  readonly data: ServicesBootstrap;
  /** The employee's own requests: those that their manager has, all that are open, and those that the phone could not send. */
  readonly withManager: number;
  readonly waiting: number;
  readonly failed: number;
  readonly areas: readonly Area[];
}

interface Action {
  readonly label: string;
  readonly target: string;
}

export type BigTileModel = { readonly card: HubRow; readonly action: Action | null } & (
  | {
      readonly kind: 'leave';
      /** What is left of the year's leave; `fraction` is from 0 to 1. */
      readonly ring: { readonly remaining: string; readonly unit: string | null; readonly fraction: number } | null;
      readonly caption: string | null;
    }
  | {
      readonly kind: 'queue';
      readonly count: number | null;
      readonly countLabel: string | null;
      readonly overdue: string | null;
    }
);

export interface SmallTileModel {
  readonly card: HubRow;
  readonly badge: number | null;
}

export interface BentoModel {
  readonly big: BigTileModel | null;
  readonly small: readonly SmallTileModel[];
}

export interface HubGroup {
  readonly key: GroupKey;
  readonly title: string;
  readonly cards: readonly HubRow[];
}

export interface BannerModel {
  readonly icon: string;
  readonly title: string;
  readonly body: string | null;
  readonly cta: string;
  readonly target: string;
}

export type HubModel = ReturnType<typeof hubVM>;

const CLAIM_PATH = `${REQUESTS_PATH}/claim`;
const OUTSIDE_INVOICE_PATH = `${REQUESTS_PATH}/outside-invoice`;

type Variant = ReturnType<typeof todayVariant>;

/** They are above the daily services of an employee: their page has no "most used". */
const isHead = (variant: Variant): boolean => variant === 'owner' || variant === 'country_manager';

function headerVM(ctx: ViewContext, { employee }: ServicesBootstrap) {
  const { name, employee_id: photoId, photo_v: photoV, photo_url: photoUrl } = employee;
  const first = firstName(name, ctx.lang);
  return {
    greeting: first ? tx(ctx, greetingKey(ctx.now), { name: isolate(first) }) : null,
    title: ctx.t('common.services'),
    initials: initials(name, ctx.lang),
    photoId,
    photoV,
    photoUrl,
  };
}

const counted = (ctx: ViewContext, key: string, count: number): string | null =>
  count > 0 ? tx(ctx, key, { count }) : null;

/** The services of this build that belong to no area of their own. */
function ownRows(ctx: ViewContext, { data, withManager, waiting }: HubInput) {
  const approvals = data.counts.approvals_waiting ?? 0;
  const formOf = (mutation: string, path: string) => (data.supported_mutations.includes(mutation) ? path : null);
  return {
    leave: item(ctx, { key: 'leave', icon: 'cal', tone: 'trust', titleKey: 'services.leave', target: LEAVE_PATH }),
    requestLeave: item(ctx, {
      key: 'request_leave',
      icon: 'plus',
      tone: 'green',
      titleKey: 'services.request_leave',
      target: formOf('leave.create', leaveFormPath()),
    }),
    asks: [
      ...item(ctx, {
        key: 'claim',
        icon: 'receipt',
        tone: 'amber',
        titleKey: 'services.claim_expenses',
        target: formOf('reimbursement.create', CLAIM_PATH),
      }),
      ...item(ctx, {
        key: 'outside_invoice',
        icon: 'receipt',
        tone: 'stone',
        titleKey: 'osi.invoice',
        target: formOf('outside_invoice.create', OUTSIDE_INVOICE_PATH),
      }),
      ...item(ctx, {
        key: 'ask_hr',
        icon: 'chat',
        tone: 'blue',
        titleKey: 'services.ask_hr',
        target: formOf('hr_request.create', askHrPath()),
      }),
    ],
    myRequests: item(ctx, {
      key: 'my_requests',
      icon: 'doc',
      tone: 'amber',
      titleKey: 'services.my_requests',
      target: REQUESTS_PATH,
      meta:
        counted(ctx, 'services.with_your_manager_count', withManager) ??
        counted(ctx, 'requests.waiting_count', waiting),
    }),
    incoming: item(ctx, {
      key: 'incoming',
      icon: 'inbox',
      tone: 'trust',
      titleKey: 'inbox.approvals',
      target: APPROVALS_PATH,
      meta: counted(ctx, 'services.approvals_waiting', approvals),
    }),
    register: item(ctx, {
      key: 'register',
      icon: 'clipboard',
      tone: 'amber',
      titleKey: 'register.title',
      target: REGISTER_PATH,
    }),
    guide: item(ctx, { key: 'guide', icon: 'play', tone: 'blue', titleKey: 'me.app_guide', target: GUIDE_PATH }),
    settings: item(ctx, { key: 'settings', icon: 'gear', tone: 'trust', titleKey: 'me.settings', target: ME_PATH }),
  };
}
type OwnRows = ReturnType<typeof ownRows>;

function leaveTile(
  ctx: ViewContext,
  card: HubRow,
  [request]: readonly HubRow[],
  data: ServicesBootstrap,
): BigTileModel {
  const annual = data.today.leave_balance.find(({ type }) => type === 'annual');
  const { remaining_days: left = null, total_days: total = null } = annual ?? {};
  const ring = left !== null && {
    remaining: signed(left, ctx.lang),
    unit: tx(ctx, 'services.days_unit_after_numeral', { count: Math.abs(left) }),
    fraction: total !== null && total > 0 ? Math.min(1, Math.max(0, left / total)) : 0,
  };
  return {
    kind: 'leave',
    card,
    ring: ring || null,
    caption: tx(ctx, ring ? 'services.annual_leave_left' : 'services.balance_appears_once_hr_posts'),
    action: request ? { label: request.title, target: request.target } : null,
  };
}

function queueTile(ctx: ViewContext, card: HubRow, { counts, today }: ServicesBootstrap): BigTileModel {
  const count = counts.approvals_waiting;
  const review = tx(ctx, 'services.review');
  return {
    kind: 'queue',
    card,
    count,
    countLabel: count === null ? null : tx(ctx, 'services.waiting_for_you'),
    overdue: counted(ctx, 'services.overdue_count', today.hr_overdue),
    action: review ? { label: review, target: card.target } : null,
  };
}

/** What the employee opens every day. */
function bentoVM(ctx: ViewContext, rows: OwnRows, input: HubInput, variant: Variant): BentoModel | null {
  if (isHead(variant)) return null;
  const { data, areas, withManager, failed } = input;
  const isHr = variant === 'hr';
  const [card] = isHr ? rows.incoming : rows.leave;
  const tile = card && (isHr ? queueTile(ctx, card, data) : leaveTile(ctx, card, rows.requestLeave, data));
  const tiles = [...(isHr ? rows.leave : []), ...areas.flatMap(({ tiles: given = [] }) => given)];
  const small = [
    ...tiles.map((each) => ({ card: each, badge: null })),
    // a badge of nothing would be a red zero
    ...rows.myRequests.map((each) => ({ card: each, badge: withManager + failed || null })),
  ];
  return tile || small.length > 0 ? { big: tile ?? null, small } : null;
}

const GROUP_ROWS: Partial<Record<GroupKey, (rows: OwnRows, variant: Variant, decides: boolean) => readonly HubRow[]>> =
  {
    requests(rows, variant) {
      if (variant === 'owner') return [];
      // others have it on the tile of their leave
      const asks = [...(variant === 'hr' || isHead(variant) ? rows.requestLeave : []), ...rows.asks];
      return isHead(variant) ? [...rows.leave, ...rows.myRequests, ...asks] : asks;
    },
    my_team: (rows, variant, decides) => (decides && !isHead(variant) && variant !== 'hr' ? rows.incoming : []),
    hr_admin: (rows, variant) => [
      ...(isHead(variant) ? rows.incoming : []),
      ...(isHead(variant) || variant === 'hr' ? rows.register : []),
    ],
    settings: (rows) => [...rows.guide, ...rows.settings],
  };

function groupsVM(ctx: ViewContext, rows: OwnRows, { data, areas }: HubInput, variant: Variant): readonly HubGroup[] {
  const decides = data.employee.is_manager || variant === 'team_leader' || (data.counts.approvals_waiting ?? 0) > 0;
  return GROUP_KEYS.flatMap((key) => {
    const title = tx(ctx, `services.group_${key}`);
    const own = GROUP_ROWS[key]?.(rows, variant, decides) ?? [];
    const cards = [...own, ...areas.flatMap((area) => area.rows?.[key] ?? [])];
    return title && cards.length > 0 ? [{ key, title, cards }] : [];
  });
}

/** Requests that HR has left lying. */
function bannerVM(ctx: ViewContext, [queue]: readonly HubRow[], { today }: ServicesBootstrap): BannerModel | null {
  const title = counted(ctx, 'services.banner_overdue_title', today.hr_overdue);
  const cta = tx(ctx, 'services.banner_overdue_cta');
  if (!queue || !title || !cta) return null;
  return { icon: 'inbox', title, body: tx(ctx, 'services.banner_overdue_body'), cta, target: queue.target };
}

/** The whole Services tab, for whom it is opened. */
export function hubVM(ctx: ViewContext, input: HubInput) {
  const { data } = input;
  const variant = todayVariant(data.employee);
  const rows = ownRows(ctx, input);
  const bento = bentoVM(ctx, rows, input, variant);
  const groups = groupsVM(ctx, rows, input, variant);
  return {
    header: headerVM(ctx, data),
    banner: variant === 'hr' ? bannerVM(ctx, rows.incoming, data) : null,
    mostUsed: bento && tx(ctx, 'services.most_used'),
    bento,
    chips: hubChips(ctx, groups),
    groups,
  };
}

/** Two groups may share a chip. */
const CHIP_OF: Partial<Record<GroupKey, GroupKey>> = { my_team: 'field', collect: 'sales' };
const chipOf = ({ key }: HubGroup): GroupKey => CHIP_OF[key] ?? key;

export interface HubChip {
  readonly key: GroupKey | 'all';
  readonly label: string;
}

/** A page of one group needs none. */
function hubChips(ctx: ViewContext, groups: readonly HubGroup[]): readonly HubChip[] {
  const chips = [...new Set(groups.map(chipOf))].flatMap((key) => {
    const label = tx(ctx, `services.chip_${key}`);
    return label ? [{ key, label }] : [];
  });
  return chips.length > 1 ? [{ key: 'all', label: ctx.t('services.chip_all') }, ...chips] : [];
}

/** A chip that has gone with its groups counts as "all". */
export function filterGroups({ groups, chips }: Pick<HubModel, 'groups' | 'chips'>, chip: HubChip['key']) {
  const isThere = chip !== 'all' && chips.some(({ key }) => key === chip);
  return isThere ? groups.filter((group) => chipOf(group) === chip) : groups;
}
