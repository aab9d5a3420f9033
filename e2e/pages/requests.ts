import { isOwner } from '../../dev/server/people';
import { decideAs } from '../../dev/server/requests/decide';
import { type Request, requestsOf, waitingFor } from '../../dev/server/requests/request';
import { mayAskForTeam } from '../../dev/server/requests/teamRequest';
import { everyAsked, mayAsk } from '../../dev/server/rq/family';
import { type AreaPages, byRole, EVERY_KIND, once, type Visit } from '../areaPages';

export const sortOf = ({ type, status, detail }: Request) =>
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

export const pages: AreaPages = {
  people: EVERY_KIND,
  // the owner signs what this employee has asked of him, so that there is a signed document to open
  prepare(state, person) {
    const owner = [...state.people.values()].find(isOwner)!;
    for (const request of waitingFor(owner, state)) {
      if (request.requester === person.id) decideAs(state, request, owner, 'approve', null);
    }
  },
  of: (state, person) => [
    ...byRole(person, '/requests', '/leave'),
    ...once('/leave/new', '/requests/claim', '/requests/hr'),
    ...(mayAskForTeam(person) ? once('/requests/team') : []),
    ...(person.level === 'rep' ? once('/requests/outside-invoice') : []),
    ...(mayAsk(person)
      ? once(
          '/requests/fms/new',
          '/requests/incentive/new',
          '/requests/conference/new',
          '/requests/hr?kind=bonus_change',
        )
      : []),
    ...[...requestsOf(state).values()].filter(({ requester }) => requester === person.id).flatMap(ownRequest),
    ...everyAsked(state)
      .filter(({ by }) => by === person.id || isOwner(person))
      .map(({ kind: { kind }, id, status }): Visit => [`/requests/${kind}/${id}`, `${kind} ${status}`]),
  ],
  noPage: ['/requests/edit/[rowId]'],
};
