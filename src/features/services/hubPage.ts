import { type HubOffer, NO_PAYROLL_LINKS } from '@/core/feature/area';
import type { ViewContext } from '@/core/format/viewContext';
import { servicesLinksFor } from '@/features/requests/links';
import { type ServicesBootstrap, supportsType } from '@/features/requests/requestsBootstrap';

import { hubVM } from './model/hubVM';
import { r1HubVM } from './model/r1HubVM';

interface Given {
  readonly data: ServicesBootstrap | null;
  readonly areas: readonly HubOffer[];
  /** Whether the employee is entitled to field work with clients. */
  readonly crm: boolean;
  /** The employee's own requests: those that their manager has, all that are open, and those that the phone could not send. */
  readonly withManager?: number;
  readonly waiting?: number;
  readonly failed?: number;
}

/** What the employee may open (`base`), and how the tab lays it out (`vm`). */
export function hubPage(ctx: ViewContext, { data, areas, crm, withManager = 0, waiting = 0, failed = 0 }: Given) {
  const joined: HubOffer = Object.assign({}, ...areas);
  const { payroll = NO_PAYROLL_LINKS, people, openedMonth = null, workOnly = false } = joined;
  const links = servicesLinksFor(payroll, people);
  const supports = (type: string) => supportsType(data, type);
  const base = hubVM(ctx, { data, withManager, waiting, crm, supports, links, areas, workOnly });

  const ready = data?.today.payslip_ready;
  const payslipTarget = ready ? (payroll.payslip(ready.payslip_id ?? '') ?? links.payslips) : null;
  const requestsBadge = withManager + failed;
  return {
    base,
    vm: r1HubVM(ctx, base, { data, supports, links, payslipTarget, requestsBadge, openedMonth, workOnly }),
  };
}
