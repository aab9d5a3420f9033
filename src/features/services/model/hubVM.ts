import { TEAM_LEADER_ROLES } from '@/core/feature/todayVariant';
import { tx, type ViewContext } from '@/core/format/viewContext';
import { REGISTER_PATH } from '@/features/inbox/links';
import { GUIDE_PATH } from '@/features/me/links';
import type { ServicesLinks } from '@/features/requests/links';
import type { ServicesBootstrap } from '@/features/requests/requestsBootstrap';

import type { Area, GroupKey } from '../area';
import { type HubRow, item } from '../hubRow';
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
  readonly areas: readonly Area[];
  readonly workOnly: boolean;
}

export const GROUP_TITLES: Readonly<Record<GroupKey, string>> = {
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
  item(ctx, 'documents', 'clipboard', 'blue', 'today.documents', route);

/** The services that the tab knows itself. */
function ownRows(ctx: ViewContext, data: ServicesBootstrap, { withManager, waiting, supports, links }: HubInput) {
  const form = (mutation: string, path: string) => (supports(mutation) ? path : null);
  const open = withManagerMeta(ctx, withManager) ?? waitingMeta(ctx, waiting);
  const toDecide = counted(ctx, 'services.approvals_waiting', data.counts.approvals_waiting ?? 0);
  return {
    leave: item(ctx, data.employee.is_hr ? 'my_leave' : 'leave', 'cal', 'trust', 'services.leave', links.leave),
    myRequests: item(ctx, 'my_requests', 'doc', 'amber', 'services.my_requests', links.requests, open),
    forms: [
      ...item(
        ctx,
        'request_leave',
        'plus',
        'green',
        'services.request_leave',
        form('leave.create', links.requestLeave),
      ),
      ...item(ctx, 'claim', 'receipt', 'amber', 'services.claim_expenses', form('reimbursement.create', links.claim)),
      ...item(ctx, 'ask_hr', 'chat', 'blue', 'services.ask_hr', form('hr_request.create', links.askHr)),
    ],
    payslips: item(
      ctx,
      'payslips',
      'wallet',
      'green',
      'services.payslips',
      links.payslips,
      payslipReadyMeta(ctx, data),
    ),
    documents: docItem(ctx, links.documents),
    incoming: item(ctx, 'incoming', 'inbox', 'trust', 'inbox.approvals', links.incoming, toDecide),
    register: item(ctx, 'register', 'clipboard', 'amber', 'register.title', REGISTER_PATH),
    directory: item(ctx, 'directory', 'users', 'green', 'services.directory', links.directory),
    app: [
      ...item(ctx, 'guide', 'play', 'blue', 'me.app_guide', GUIDE_PATH),
      ...item(ctx, 'settings', 'gear', 'trust', 'me.settings', links.settings),
    ],
  };
}

type Share = Required<Pick<Area, 'rows' | 'tiles'>>;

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
