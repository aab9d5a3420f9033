/*
 * Turns the route of a request into timeline entries for its approver: first the sending, then the
 * steps in route order. A step with a decision date is told as decided, at most one open step is
 * the current one, and the other open steps are still to come. The wording functions return null
 * when a name or text is missing; the last pass drops those entries and fills in defaults for the
 * rest.
 */
import { tx, type ViewContext } from '@/core/format/viewContext';
import { dateTime } from '@/core/format/when';
import { type ApprovalRow, isWaitingStatus, type RouteStep } from '@/features/requests/approvalRows';
import { decliningStep } from '@/features/requests/requestRoute';
import { REASON_LINE, reasonAgrees } from '@/features/requests/routeReasons';
import { approverName, deciderName } from '@/features/requests/routeTexts';
import type { TimelineEvent } from '@/ui/list/Timeline';

/** One line of what has happened to a request, and of what is to come. */
export interface HistoryEntry extends TimelineEvent {
  readonly key: string;
  readonly state: 'done' | 'declined' | 'next' | 'now';
  /** Why it stands there. */
  readonly lines: readonly string[];
}

/**
 * Only the title is required of a wording function; approverHistory supplies what else is left
 * out.
 */
type Words = Pick<HistoryEntry, 'title'> & Partial<HistoryEntry>;

function decided(ctx: ViewContext, step: RouteStep, isDeclined: boolean): Words | null {
  const name = deciderName(ctx, step);
  const title = name && tx(ctx, isDeclined ? 'services.declined_by_name' : 'services.approved_by_name', { name });
  return title
    ? { title, meta: dateTime(ctx, step.decided_at), state: isDeclined ? 'declined' : 'done', reason: step.reason }
    : null;
}

function toCome(ctx: ViewContext, step: RouteStep): Words | null {
  const name = approverName(ctx, step);
  // HR needs no name here. An owner's or manager's step without a name gives no entry.
  const title =
    step.step === 'hr'
      ? tx(ctx, 'inbox.then_hr')
      : name && tx(ctx, step.step === 'owner' ? 'owner.then_name_signs' : 'services.your_manager_name', { name });
  return title ? { title, state: 'next' } : null;
}

/** `isMine`: it waits for whoever is looking. */
function current(ctx: ViewContext, step: RouteStep, isMine: boolean, lines: readonly string[]): Words | null {
  const name = approverName(ctx, step);
  // An HR step without a name can still be called HR. Another nameless step gets a title only when
  // it waits for the viewer.
  const waitsFor = name ?? (step.step === 'hr' ? tx(ctx, 'common.hr') : null);
  const title = isMine
    ? tx(ctx, 'inbox.waiting_for_you')
    : waitsFor && tx(ctx, 'services.waiting_for_name', { name: waitsFor });
  const meta = step.step === 'approver' && name ? tx(ctx, 'services.name_decides_alone', { name }) : null;
  return title ? { title, meta, state: 'now', lines } : null;
}

/** `decidedByMe`: the approver's own decision is on its way, or there. */
export function approverHistory(
  ctx: ViewContext,
  { status, submitted_at: submittedAt, route, detail, actions }: ApprovalRow,
  { decidedByMe = false }: { readonly decidedByMe?: boolean } = {},
): readonly HistoryEntry[] {
  // Is -1 once the request no longer waits or no step is open, and then no step is shown as the
  // current one.
  const now = isWaitingStatus(status) ? route.findIndex(({ decided_at: at }) => at === null) : -1;
  const declining = decliningStep(status, route);
  // Missing actions do not make it somebody else's: the row has to carry actions that allow
  // neither approving nor rejecting.
  const isOthers = Boolean(actions && !actions.approve && !actions.reject);
  // The `now >= 0` check is needed because with -1 the slice would start at 0 and search the whole
  // route. With an open manager step at 0 and an open HR step at 1, hrFollows is true and nowIsHr
  // is false.
  const flags = {
    hrFollows: now >= 0 && route.slice(now + 1).some(({ step, decided_at: at }) => step === 'hr' && at === null),
    nowIsHr: route[now]?.step === 'hr',
    hasHr: route.some(({ step }) => step === 'hr'),
    hasManager: route.some(({ step }) => step === 'manager'),
  };
  // Reasons that do not agree with the route as it stands are dropped. What is left is shown at
  // the current step alone.
  const lines = (detail?.route_reasons ?? [])
    .filter((code) => reasonAgrees(code, flags))
    .map((code) => tx(ctx, REASON_LINE[code]))
    .filter((line) => line !== null);

  function wordsOf(step: RouteStep, at: number): Words | null {
    if (step.decided_at !== null) return decided(ctx, step, step === declining);
    return at === now ? current(ctx, step, !isOthers && !decidedByMe, lines) : toCome(ctx, step);
  }
  const sent = tx(ctx, 'inbox.request_sent');
  const entries = [
    { key: 'sent', words: sent ? { title: sent, meta: dateTime(ctx, submittedAt) } : null },
    ...route.map((step, at) => ({ key: `step-${at}`, words: wordsOf(step, at) })),
  ];
  // The defaults come first so that the words can override them. Keys carry the index in the
  // route, so a dropped step does not rename those after it.
  return entries.flatMap(({ key, words }) =>
    words ? [{ key, meta: null, state: 'done', reason: null, lines: [], ...words }] : [],
  );
}
