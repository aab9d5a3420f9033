import { PHOTOS_MAX } from '../../../src/features/requests/data/limits';
import type { Answer, Ask, Change, ChangeResult, Json, State } from '../area';
import { refuse, refuseFields } from '../http/refuse';
import type { Person } from '../people';
import { faultsInRules } from '../team/leaveLimits';
import { faultsInDays, faultsInLeave, planLeave } from './leaveRules';
import { type Request, draftOf, ownView, publish, requestsOf, submit } from './request';

const resultOf = (state: State, request: Request): ChangeResult => {
  const { id, version, status } = request;
  return { id, version, status, data: ownView(state, request) };
};

const photosOf = (ids: unknown) =>
  (Array.isArray(ids) ? ids : []).map((id, at) => ({ file_id: String(id), position: at + 1 }));

/** Who will decide on a leave, and what it costs: asked while the form is filled in. */
export function quoteLeave({ state, query }: Ask, caller: Person): Answer {
  const asked: Json = { leave_type: query.get('leave_type'), from: query.get('from'), to: query.get('to') };
  const faults = faultsInDays(state, caller, asked);
  if (faults.length > 0) refuseFields(faults);
  const { parts, working, steps, reasons, credit } = planLeave(asked);
  const draft = draftOf(state, caller, { type: 'leave', detail: { ...asked, working_days: working }, steps });
  return {
    body: {
      route: ownView(state, draft)['route'],
      reasons,
      working_days: working,
      balance_after: parts.at(0)?.balance_after ?? null,
      unpaid_days: parts.reduce((sum, part) => sum + part.unpaid_days, 0),
      credit_days: credit,
      signed_authorisation_required: false,
      ...(parts.length > 1 ? { parts } : {}),
    },
  };
}

/** Days off. A leave over New Year becomes two requests, and the answer names the first. */
export function createLeave({ payload }: Change, caller: Person, state: State): ChangeResult {
  const faults = faultsInDays(state, caller, payload);
  if (faults.length > 0) refuseFields(faults);
  const rest = [...faultsInLeave(state, caller, payload), ...faultsInRules(state, caller, payload)];
  if (rest.length > 0) refuseFields(rest);
  const { parts, steps, reasons, credit } = planLeave(payload);
  const { file_ids: fileIds, ...fields } = payload;
  const isActivity = payload['leave_type'] === 'work_leave';
  const photos = photosOf(fileIds);
  const [first] = parts.map(({ from, to, working_days, unpaid_days }) => {
    const detail: Json = {
      ...fields,
      from,
      to,
      working_days,
      unpaid_days,
      credit_days: credit,
      route_reasons: reasons,
      ...(isActivity
        ? { photos_required: true, photos, photos_due: photos.length < PHOTOS_MAX, photos_missing: photos.length === 0 }
        : {}),
    };
    return submit(state, caller, { type: 'leave', detail, steps });
  });
  return first ? resultOf(state, first) : refuse(400, 'bad_request');
}

/** Photos of the activity for which a leave was taken, sent afterwards. */
export function addPhotos({ payload }: Change, caller: Person, state: State): ChangeResult {
  const request = requestsOf(state).get(String(payload['leave_id']));
  if (request?.type !== 'leave' || request.requester !== caller.id) return refuse(404, 'not_found');
  const known = (request.detail['photos'] ?? []) as readonly { readonly file_id: string }[];
  const added = Array.isArray(payload['file_ids']) ? payload['file_ids'] : [];
  if (added.length === 0) refuseFields([{ field: 'photos', code: 'required' }]);
  const photos = photosOf([...known.map(({ file_id }) => file_id), ...added]);
  if (photos.length > PHOTOS_MAX) refuseFields([{ field: 'photos', code: 'file_count' }]);
  const detail: Json = { ...request.detail, photos, photos_missing: false, photos_due: photos.length < PHOTOS_MAX };
  const changed = { ...request, detail, version: request.version + 1 };
  publish(state, changed);
  return resultOf(state, changed);
}
