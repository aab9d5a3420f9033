/*
 * Turns the route of a sent request into rows for its requester, with a label, a state and the
 * decision of each step. requestRouteVM first labels the steps, then finds the open and the
 * declining one, and finally builds the rows in the order of the route. Names come from
 * approverName and deciderName.
 */
import { tx, type ViewContext } from '@/core/format/viewContext';
import { dateTime } from '@/core/format/when';

import { isWaitingStatus, type RouteStep } from './approvalRows';
import { approverName, deciderName } from './routeTexts';

/** One step of a request that was sent, as its requester sees it. */
export interface RequestRouteRow {
  readonly label: string;
  readonly state: 'now' | 'next' | 'done' | 'declined';
  readonly decidedBy: string | null;
  readonly decidedAt: string | null;
  readonly reason: string | null;
  /** For whom it waits; of the open step alone. */
  readonly waiting: string | null;
}

function labelOf(ctx: ViewContext, step: RouteStep): string | null {
  const name = approverName(ctx, step);
  switch (step.step) {
    case 'hr':
      return tx(ctx, 'common.hr');
    case 'owner':
      // Without a name the label is null and the step gets no row; the manager and approver steps
      // have a wording for that case.
      return name && tx(ctx, 'owner.name_signs', { name });
    case 'approver':
      return name ? tx(ctx, 'services.name_decides_alone', { name }) : tx(ctx, 'services.waits_until_approver_is_set');
    default:
      return name ? tx(ctx, 'services.your_manager_name', { name }) : tx(ctx, 'services.your_manager');
  }
}

/**
 * Can be null for the open step too, when its approver has no name and it is not HR's.
 */
function waitingOf(ctx: ViewContext, step: RouteStep): string | null {
  if (step.step === 'hr') return tx(ctx, 'services.with_hr');
  const name = approverName(ctx, step);
  return (
    name && tx(ctx, step.step === 'owner' ? 'owner.waiting_for_name_signature' : 'services.waiting_for_name', { name })
  );
}

/** The step with which a rejected request has ended. */
export const decliningStep = (status: string, route: readonly RouteStep[]): RouteStep | undefined =>
  status === 'rejected' ? route.findLast(({ decided_at: at }) => at !== null) : undefined;

export function requestRouteVM(
  ctx: ViewContext,
  status: string,
  route: readonly RouteStep[],
): readonly RequestRouteRow[] {
  const steps = route.flatMap((step) => {
    const label = labelOf(ctx, step);
    return label ? [{ step, label }] : [];
  });
  // Only the first undecided step is the open one, and only while the status still waits; later
  // undecided steps are 'next'.
  const now = isWaitingStatus(status) ? steps.find(({ step }) => step.decided_at === null)?.step : undefined;
  const declining = decliningStep(status, route);
  return steps.map(({ step, label }) => {
    const isDecided = step.decided_at !== null;
    // Compared by identity, which works because steps holds the same objects as route. In a
    // rejected request with two decided steps, the first is 'done' and the second 'declined'.
    const decided = step === declining ? 'declined' : 'done';
    return {
      label,
      state: isDecided ? decided : step === now ? 'now' : 'next',
      decidedBy: isDecided ? deciderName(ctx, step) : null,
      decidedAt: isDecided ? dateTime(ctx, step.decided_at) : null,
      reason: step.reason,
      waiting: step === now ? waitingOf(ctx, step) : null,
    };
  });
}
