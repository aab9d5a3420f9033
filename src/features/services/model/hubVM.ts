import { type HubOffer, type GroupKey, type HubRow, item } from '@/core/feature/area';
import { TEAM_LEADER_ROLES } from '@/core/feature/todayVariant';
import { tx, type ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';
import { REGISTER_PATH } from '@/features/inbox/links';
import { GUIDE_PATH } from '@/features/me/links';
import type { ServicesLinks } from '@/features/requests/links';
import type { ServicesBootstrap } from '@/features/requests/requestsBootstrap';

import { type HubIdentity, identityVM } from './identityVM';
import { counted, payslipReadyMeta, waitingMeta, withManagerMeta } from './metas';
import { isCountryManager, isOwner } from './viewer';

export interface HubGroup {
  readonly key: GroupKey;
  readonly title: string;
  readonly rows: readonly HubRow[];
}

/** What the employee may open, before it is laid out. */
export interface HubModel {
  readonly title: string;
  readonly identity: HubIdentity | null;
  readonly searchPlaceholder: string | null;
  readonly mostUsed: { readonly title: string; readonly tiles: readonly HubRow[] } | null;
  readonly groups: readonly HubGroup[];
}

interface HubInput {
  readonly data: ServicesBootstrap | null;
  readonly withManager: number;
  readonly waiting: number;
  readonly crm: boolean;
  readonly supports: (mutation: string) => boolean;
  readonly links: ServicesLinks;
  readonly areas: readonly HubOffer[];
  readonly workOnly: boolean;
}

export const GROUP_TITLES: Readonly<Record<GroupKey, TextKey>> = {
  requests: 'services.leave_and_requests',
  work: 'services.group_work',
  field: 'services.group_field',
  my_team: 'services.group_my_team',
  sales: 'services.group_sales',
  collect: 'services.group_collect',
  hr_admin: 'services.hr_administration',
  company: 'services.group_company',
  settings: 'services.account',
};
const ORDER: readonly GroupKey[] = ['requests', 'work', 'field', 'my_team', 'sales', 'collect', 'hr_admin', 'company'];
const WORK_ONLY_ORDER: readonly GroupKey[] = ['work', 'settings'];

export const docItem = (ctx: ViewContext, route: string | null): readonly HubRow[] =>
  item(ctx, { key: 'documents', icon: 'clipboard', tone: 'blue', title: 'today.documents', target: route });

/** The services that the tab knows itself. */
function ownRows(ctx: ViewContext, data: ServicesBootstrap, { withManager, waiting, supports, links }: HubInput) {
  const form = (mutation: string, path: string) => (supports(mutation) ? path : null);
  const open = withManagerMeta(ctx, withManager) ?? waitingMeta(ctx, waiting);
  const toDecide = counted(ctx, 'services.approvals_waiting', data.counts.approvals_waiting ?? 0);
  return {
    leave: item(ctx, {
      key: data.employee.is_hr ? 'my_leave' : 'leave',
      icon: 'cal',
      tone: 'trust',
      title: 'services.leave',
      target: links.leave,
    }),
    myRequests: item(ctx, {
      key: 'my_requests',
      icon: 'doc',
      tone: 'amber',
      title: 'services.my_requests',
      target: links.requests,
      meta: open,
    }),
    forms: [
      ...item(ctx, {
        key: 'request_leave',
        icon: 'plus',
        tone: 'green',
        title: 'services.request_leave',
        target: form('leave.create', links.requestLeave),
      }),
      ...item(ctx, {
        key: 'claim',
        icon: 'receipt',
        tone: 'amber',
        title: 'services.claim_expenses',
        target: form('reimbursement.create', links.claim),
      }),
      ...item(ctx, {
        key: 'ask_hr',
        icon: 'chat',
        tone: 'blue',
        title: 'services.ask_hr',
        target: form('hr_request.create', links.askHr),
      }),
    ],
    payslips: item(ctx, {
      key: 'payslips',
      icon: 'wallet',
      tone: 'green',
      title: 'services.payslips',
      target: links.payslips,
      meta: payslipReadyMeta(ctx, data),
    }),
    documents: docItem(ctx, links.documents),
    incoming: item(ctx, {
      key: 'incoming',
      icon: 'inbox',
      tone: 'trust',
      title: 'inbox.approvals',
      target: links.incoming,
      meta: toDecide,
    }),
    register: item(ctx, {
      key: 'register',
      icon: 'clipboard',
      tone: 'amber',
      title: 'register.title',
      target: REGISTER_PATH,
    }),
    directory: item(ctx, {
      key: 'directory',
      icon: 'users',
      tone: 'green',
      title: 'services.directory',
      target: links.directory,
    }),
    app: [
      ...item(ctx, { key: 'guide', icon: 'play', tone: 'blue', title: 'me.app_guide', target: GUIDE_PATH }),
      ...item(ctx, { key: 'settings', icon: 'gear', tone: 'trust', title: 'me.settings', target: links.settings }),
    ],
  };
}

type Share = Required<Pick<HubOffer, 'rows' | 'tiles'>>;

/** Who finds which of them where. The owner and the country manager see no tiles, so they get rows. */
function ownShare(ctx: ViewContext, data: ServicesBootstrap, input: HubInput): Share {
  const { leave, myRequests, forms, payslips, documents, incoming, register, directory, app } = ownRows(
    ctx,
    data,
    input,
  );
  if (input.workOnly) return { tiles: [], rows: { settings: app } };
  const company = [...directory, ...app];
  // what people ask the owner for stands among the requests
  if (isOwner(data)) return { tiles: [], rows: { hr_admin: [...incoming, ...myRequests, ...register], company } };
  if (isCountryManager(data)) {
    const rows = { requests: [...leave, ...myRequests, ...forms], hr_admin: [...incoming, ...register], company };
    return { tiles: [...payslips, ...documents], rows };
  }
  const { is_hr: isHr, is_manager: isManager, role_code: role } = data.employee;
  if (isHr) {
    const rows = { requests: [...forms, ...payslips], hr_admin: register, company };
    return { tiles: [...incoming, ...leave, ...myRequests, ...documents], rows };
  }
  const decides = isManager || TEAM_LEADER_ROLES.includes(role) || (data.counts.approvals_waiting ?? 0) > 0;
  const rows = { requests: forms, my_team: decides ? incoming : [], company };
  return { tiles: [...leave, ...payslips, ...myRequests, ...documents], rows };
}

export function hubVM(ctx: ViewContext, input: HubInput): HubModel {
  const { data, crm, links, areas, workOnly } = input;
  const title = ctx.t('common.services');
  if (!data) return { title, identity: null, searchPlaceholder: null, mostUsed: null, groups: [] };

  const own = ownShare(ctx, data, input);
  const granted = (rows: readonly HubRow[] = []) => rows.filter((row) => crm || !row.crm);
  const groups = (workOnly ? WORK_ONLY_ORDER : ORDER).flatMap((key) => {
    // the guide and the settings close their group
    const shares = key === 'company' || key === 'settings' ? [...areas, own] : [own, ...areas];
    const rows = shares.flatMap((share) => granted(share.rows?.[key]));
    const name = tx(ctx, GROUP_TITLES[key]);
    return name && rows.length > 0 ? [{ key, title: name, rows }] : [];
  });
  const tiles = workOnly ? [] : [own, ...areas].flatMap((share) => granted(share.tiles));
  const mostUsed = tx(ctx, 'services.most_used');
  return {
    title,
    identity: identityVM(ctx, data, links),
    searchPlaceholder: tx(ctx, 'services.search'),
    mostUsed: mostUsed && tiles.length > 0 ? { title: mostUsed, tiles } : null,
    groups,
  };
}
