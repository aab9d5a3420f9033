/*
 * Keeps the addresses of the field screens in one place: fixed paths as constants, and functions
 * that put ids and query values into the rest. Screens and push notifications build on the same
 * constants, so both lead to the same pages. `fieldPushLinks` at the end maps each kind of
 * notification to its address. These strings have to match the routes of the app, and the query
 * names those that the target screen reads.
 */
import { linkForLegacy, linkToRef, type PushLinks } from '@/core/nav/links';
import { pathOf, withQuery } from '@/core/net/paths';

export const MYDAY_PATH = '/myday';
export const MY_VISITS_PATH = '/myday-visits';
export const ASSIGNMENTS_PATH = '/myday-assignments';
export const CLIENT_MAP_PATH = '/crm/map';
export const FIELD_HOME_PATH = '/crm';
/**
 * The same address as `CLIENT` below, which the pages of a single client extend; the two have to
 * change together.
 */
export const CALLS_PATH = '/crm/call';
export const PLAN_PATH = '/crm/plan';
export const REP_TASKS_PATH = '/crm/tasks';
export const NEXT_ACTIONS_PATH = '/crm/nba';
export const SNAPSHOT_PATH = '/crm/snapshot';
export const ROSTER_PATH = '/team';
export const TEAM_OVERVIEW_PATH = '/team-overview';
export const CLIENTS_PATH = '/clients';
/**
 * It lies where `clientSummaryPath` puts an id, so "new" cannot serve as the id of a client.
 */
export const NEW_CLIENT_PATH = '/clients/new';
export const VISITS_PATH = '/field/visits';
export const DAILY_PATH = '/field/daily';
export const REVIEWERS_PATH = '/field/reviewers';
export const PHARMACIES_PATH = '/field/pharmacies';
export const OPPORTUNITIES_PATH = '/field/opportunities';
/** Pharmacies that used to order. */
const QUIET_PATH = withQuery(PHARMACIES_PATH, { filter: 'quiet' });
export const BONUS_PATH = '/bonus';
/**
 * This and the other fixed pages under /bonus share their level with `bonusRequestPath`, so their
 * last words cannot be the id of a request.
 */
export const NEW_BONUS_PATH = '/bonus/new';
export const BONUS_STOCK_PATH = '/bonus/stock';
export const PROVINCE_BALANCE_PATH = '/bonus/province';
export const BONUS_REPORT_PATH = '/bonus/report';
export const BONUS_ALERTS_PATH = '/bonus/alerts';
export const EASY_ORDERS_PATH = '/crm/easy-orders';
export const CLIENT_CHANGES_PATH = '/crm/client-changes';

/**
 * The root of a client's working pages: the client, the running visit under "active" and the
 * finished one under "done". The notifications about a client use it too.
 */
const CLIENT = '/crm/call';
const FLAG = '/field/flag';
/**
 * One page that is opened in three ways: by the details of a visit, by a thread or by a mark.
 */
const COMMENTS = '/field/visit-comments';

/** A request for free goods. */
export const bonusRequestPath = (id: string): string => pathOf(BONUS_PATH, id);
/**
 * The client's page for working with them. `clientSummaryPath` leads to the reduced one under
 * /clients.
 */
export const clientPath = (id: string): string => pathOf(CLIENT, id);
/**
 * The client is part of the path and the visit is a query value, here spelled `visitId`, unlike
 * the `visit_id` of the comments page.
 */
export const activeVisitPath = (clientId: string, visitId: string): string =>
  withQuery(pathOf(CLIENT, clientId, 'active'), { visitId });
/**
 * The figures travel in the address itself, so they have to be strings, and each key becomes the
 * name of a query value.
 */
export const visitDonePath = (clientId: string, figures: Readonly<Record<string, string>>): string =>
  withQuery(pathOf(CLIENT, clientId, 'done'), figures);
/** Visits as their representative made them, and may complete them. */
export const VISIT_LOG_PATH = '/visits';
/**
 * Takes the id of a visit. `repVisitsPath` looks alike but takes an employee, under /field/visits.
 */
export const visitDetailPath = (id: string): string => pathOf(VISIT_LOG_PATH, id);
/** Status and history alone, of a client that is somebody else's. */
export const clientSummaryPath = (id: string): string => pathOf(CLIENTS_PATH, id);
export const clientReportPath = (id: string): string => pathOf('/crm/client-report', id);
export const clientOrdersPath = (id: string): string => pathOf('/crm/vendaro-orders', id);
/** A team member's day, and one visit, inside the tab of My Day. */
export const myDayPersonPath = (employeeId: string): string => pathOf('/myday-person', employeeId);
/**
 * Stays within My Day; `visitPath` opens a visit under /field and can carry its employee.
 */
export const myDayVisitPath = (visitId: string): string => pathOf('/myday-visit', visitId);
export const repPagePath = (employeeId: string): string => pathOf(ROSTER_PATH, employeeId);
/**
 * Shares its root with the two flag notifications, so a change to `FLAG` moves them along.
 */
export const flagPath = (id: string): string => pathOf(FLAG, id);
export const repVisitsPath = (employeeId: string): string => pathOf(VISITS_PATH, employeeId);
/** Without an employee it is one's own visit. */
export const visitPath = (visitId: string, employeeId: string | null): string =>
  withQuery(pathOf('/field/visit', visitId), { employee_id: employeeId });
/** What waits for a representative's list of clients, and the list itself. */
export const assignmentsRepPath = (employeeId: string): string => pathOf('/field/assignments', employeeId);
/**
 * The last word picks the step, "add" here and "move" in the next one; both lie below the same
 * employee's assignments.
 */
export const assignmentsAddPath = (employeeId: string): string => pathOf('/field/assignments', employeeId, 'add');
export const assignmentsMovePath = (employeeId: string): string => pathOf('/field/assignments', employeeId, 'move');
/**
 * One person's days from `from` to `to`. Both ends are required, and neither their format nor
 * their order is checked here.
 */
export const personScreenPath = (employeeId: string, { from, to }: { from: string; to: string }): string =>
  withQuery(pathOf(DAILY_PATH, employeeId), { from, to });
/** With `mine` a manager's own, without the team's. */
export const pharmacyMapPath = (mine: boolean): string =>
  withQuery(pathOf(PHARMACIES_PATH, 'map'), { mine: mine ? 1 : null });
/** A pharmacy as one representative works it. Null for those who are not served pharmacies. */
export const pharmacyTarget = (
  served: { readonly pharmacies: boolean },
  id: string | null,
  employeeId: string | null,
): string | null =>
  served.pharmacies && id ? withQuery(pathOf('/field/pharmacy', id), { employee_id: employeeId }) : null;
export const CLIENT_SEARCH_PATH = '/field/clients';
/** A client as the managers' reports show it. */
export const clientFilePath = (id: string): string => pathOf('/field/client', id);
/**
 * Needs all four values, and turns the names used in code into those of the address: `visitId`
 * becomes `visit_id` and `employeeId` becomes `employee_id`.
 */
export const visitCommentsPath = (
  visit: Readonly<Record<'source' | 'visitId' | 'employeeId' | 'date', string>>,
): string =>
  withQuery(COMMENTS, {
    source: visit.source,
    visit_id: visit.visitId,
    employee_id: visit.employeeId,
    date: visit.date,
  });
/**
 * For a notification, which knows the thread but not the visit's employee or date.
 */
const visitThreadPath = (id: string): string => withQuery(COMMENTS, { thread: id });
/** The same page, found by the mark that a manager has put on the visit. */
const visitMarkPath = (id: string): string => withQuery(COMMENTS, { mark: id });

/**
 * Keyed by the kind of notification. An entry gives a fixed page, or builds one from the `ref`
 * that came along. The two about visits check the type of that `ref` themselves, since an id of
 * another kind would open the wrong thread or mark, and give null when it does not fit. A changed
 * client opens the list of changes even without a `ref`, only with nothing to focus on. A bonus
 * request without an id leads to the list at `BONUS_PATH`.
 */
export const fieldPushLinks: PushLinks = {
  'field.flag_needs_you': linkToRef('visit_flag', FLAG),
  'field.flag_strong': linkToRef('visit_flag', FLAG),
  'field.pharmacy_quiet': () => QUIET_PATH,
  'field.daily_summary': () => VISITS_PATH,
  'field.visit_comment': (_, ref) => (ref?.type === 'visit_comment' ? visitThreadPath(ref.id) : null),
  'field.visit_reminder': (_, ref) => (ref?.type === 'visit_mark' ? visitMarkPath(ref.id) : null),
  'field.client_reminder': linkToRef('client', CLIENT),
  'field.client_change': (_, ref) => withQuery(CLIENT_CHANGES_PATH, { focus: ref?.id }),
  'field.client_change_decided': linkToRef('client', CLIENT, CLIENT_CHANGES_PATH),
  'field.day_still_on': () => MYDAY_PATH,
  'reorder.nearby': linkToRef('client', CLIENT, EASY_ORDERS_PATH),
  'reorder.morning': () => EASY_ORDERS_PATH,
  'plan.visit_time': linkToRef('client', CLIENT, MYDAY_PATH),
  'visit.close_reminder': linkToRef('client', CLIENT, MYDAY_PATH),
  'bonus-request': linkForLegacy(({ id }) => (id ? bonusRequestPath(id) : BONUS_PATH)),
};
