import type { State } from '../dev/server/area';
import { isHr, isOwner, type Person } from '../dev/server/people';
import { decideAs } from '../dev/server/requests/decide';
import { type Request, requestsOf, waitingFor } from '../dev/server/requests/request';
import { everyAsked, mayAsk } from '../dev/server/rq/family';

/** They look different for every kind of employee. */
const OWN = ['/', '/services', '/inbox', '/me', '/requests', '/leave', '/me/shortcuts'];
const ALIKE = [
  ...['details', 'feedback', 'guide', 'language', 'notifications', 'offline'].map((name) => `/me/${name}`),
  '/sync-queue',
  '/password',
  '/leave/new',
  '/requests/claim',
  '/requests/hr',
];

/** A page, and what makes it differ from others of its route. */
type Visit = readonly [path: string, sort: string];

const once = (...paths: string[]): Visit[] => paths.map((path) => [path, path]);
const sortOf = ({ type, status, detail }: Request) =>
  JSON.stringify([type, status, detail['leave_type'], detail['kind']]);

function ownRequest(request: Request): Visit[] {
  const { id, type, status, detail } = request;
  const visits: Visit[] = [[`/requests/${id}`, `own ${sortOf(request)}`]];
  const document = (detail['document'] as { id: string } | undefined)?.id;
  const record = { leave: 'leave', reimbursement: 'claim' }[type];
  if (document) visits.push([`/owner/document/${document}`, 'document']);
  else if (record && status === 'approved') visits.push([`/requests/record/${record}/${id}`, `record ${record}`]);
  const [receipt] = (detail['receipt_file_ids'] as string[] | undefined) ?? [];
  if (receipt) visits.push([`/file/${receipt}`, 'file']);
  return visits;
}

/** The pages that the app offers this person, from what the servers hold for him. */
export function reachablePages(state: State, person: Person): Visit[] {
  const waiting = waitingFor(person, state);
  const asked = everyAsked(state).filter(({ by }) => by === person.id || isOwner(person));
  return [
    ...OWN.map((path): Visit => [path, `${path} ${person.role}`]),
    ...once(...ALIKE),
    ...(person.entitlements.includes('crm') ? once('/myday') : []),
    ...(waiting.length > 0 ? [['/approvals', `approvals ${person.role}`] as const] : []),
    ...(isOwner(person) || isHr(person) ? once('/register') : []),
    ...(isOwner(person) ? once('/me/view-as', '/me/sample-approvers', '/sample-approvers/add') : []),
    ...(mayAsk(person) ? once('/requests/fms/new', '/requests/incentive/new', '/requests/conference/new') : []),
    ...waiting.map((request): Visit => [`/approvals/${request.type}/${request.id}`, `review ${sortOf(request)}`]),
    ...[...requestsOf(state).values()].filter(({ requester }) => requester === person.id).flatMap(ownRequest),
    ...asked.map(({ kind: { kind }, id, status }): Visit => [`/requests/${kind}/${id}`, `${kind} ${status}`]),
  ];
}

/** The owner signs what this employee has asked of him, so that there is a signed document to open. */
export function signWhatWaits(state: State, employee: string): void {
  const owner = [...state.people.values()].find(isOwner)!;
  for (const request of waitingFor(owner, state)) {
    if (request.requester === employee) decideAs(state, request, owner, 'approve', null);
  }
}
