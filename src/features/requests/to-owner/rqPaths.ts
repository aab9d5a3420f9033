import { pathOf } from '@/core/net/paths';

/** Requests that the owner decides, each kind with pages of its own. */
export const RQ_PATH = '/requests';
export const RQ_FMS_NEW_PATH = `${RQ_PATH}/fms/new`;
export const RQ_INCENTIVE_NEW_PATH = `${RQ_PATH}/incentive/new`;
export const RQ_CONFERENCE_NEW_PATH = `${RQ_PATH}/conference/new`;
/** A manager's request about a member of the team. */
export const TEAM_REQUEST_PATH = `${RQ_PATH}/team`;

export const rqFmsPath = (id: string): string => pathOf(RQ_PATH, 'fms', id);
export const rqIncentivePath = (id: string): string => pathOf(RQ_PATH, 'incentive', id);
export const rqConferencePath = (id: string): string => pathOf(RQ_PATH, 'conference', id);
export const rqBonusPath = (id: string): string => pathOf(RQ_PATH, 'bonus', id);

const NUMBER = /^[1-9]\d{0,14}$/;
const UUID = /^[0-9a-f]{8}(-[0-9a-f]{4}){3}-[0-9a-f]{12}$/i;

const PUSHES = [
  { kinds: 'request.fms_', ref: 'rq_fms:', id: NUMBER, path: rqFmsPath },
  { kinds: 'request.incentive_', ref: 'rq_inc:', id: NUMBER, path: rqIncentivePath },
  { kinds: 'request.conf_', ref: 'rq_conf:', id: UUID, path: rqConferencePath },
];

/** Where a notification about such a request leads. What it names wrongly opens the list. */
export function rqPushPath(kind: string, ref: string | null): string {
  const push = PUSHES.find(({ kinds }) => kind.startsWith(kinds));
  const id = push && ref?.startsWith(push.ref) ? ref.slice(push.ref.length) : '';
  return push?.id.test(id) ? push.path(id) : RQ_PATH;
}
