import type { OnlineWrite } from '@/core/feature/onlineWrite';
import type { PathSource, WriteOutcome } from '@/core/feature/pathSource';
import type { Road } from '@/core/feature/roads';

import { idsOf, type Uploads, withPhotos } from '../../kit/saving';
import { createBody, patchBody } from './bodies';
import type { EventDraft, FormMode } from './draft';
import { eventApi, type EventDetail, parseEventDetail } from './event';

interface Sent {
  readonly mode: FormMode;
  readonly draft: EventDraft;
  readonly uploads: Uploads;
}

/** What the record says of a new event. Its photos count by their number: an upload has a new id each time. */
function recordOfNew(draft: EventDraft, mode: FormMode) {
  const { brand_id: id, ...told } = createBody(draft, mode, []);
  return { ends_at: null, capacity: null, ...told, brand: { id }, photos: draft.photos.map(() => ({})) };
}

/** What the form sends. */
export function eventWrites({ write }: Pick<PathSource, 'write'>, { mode, draft, uploads }: Sent) {
  const changesOf = (event: EventDetail) => patchBody(event, draft, mode, idsOf(draft.photos, uploads));
  const isAsSent = (answer: unknown) => {
    const event = parseEventDetail(answer);
    return event !== null && Object.keys(changesOf(event)).length === 0;
  };
  return {
    create: (): OnlineWrite => ({
      method: 'POST',
      path: '/events',
      repeat: {
        about: draft.brandId ?? '',
        key: 'client_uuid',
        says: recordOfNew(draft, mode),
        read: (answer) => Promise.resolve(answer),
      },
      ...withPhotos(write, draft.photos, uploads, (ids) => createBody(draft, mode, ids)),
    }),
    edit(event: EventDetail): OnlineWrite {
      async function road(...[method, path, body]: Parameters<Road>): Promise<WriteOutcome> {
        const isChanged = Object.keys(changesOf(event)).length > 0;
        const reply: WriteOutcome = isChanged ? await write(method, path, body) : { kind: 'ok', body: null };
        const current = reply.kind === 'conflict' ? reply.details['current'] : null;
        const outcome: WriteOutcome = isAsSent(current) ? { kind: 'ok', body: current } : reply; // only its answer was lost
        const saved = (outcome.kind === 'ok' && parseEventDetail(outcome.body)) || event;
        // a new one that was to be published when it was corrected
        if (outcome.kind !== 'ok' || draft.status !== 'live' || saved.status !== 'draft') return outcome;
        return write('POST', eventApi(event.id, 'status'), { version: saved.version, status: 'live' });
      }
      const { version } = event;
      return {
        method: 'PATCH',
        path: eventApi(event.id),
        repeat: 'harmless',
        ...withPhotos(road, draft.photos, uploads, (ids) => ({ version, patch: patchBody(event, draft, mode, ids) })),
      };
    },
  };
}

export type StatusAction = 'publish' | 'close' | 'reopen';

export function statusActions({ status, starts_at: startsAt }: EventDetail, now: number): readonly StatusAction[] {
  if (status === 'live') return ['close'];
  return Date.parse(startsAt) > now ? [status === 'draft' ? 'publish' : 'reopen'] : [];
}

export function statusWrite(
  { write }: Pick<PathSource, 'write'>,
  { id, version }: EventDetail,
  action: StatusAction,
): OnlineWrite {
  const status = action === 'close' ? 'closed' : 'live';
  return {
    method: 'POST',
    path: eventApi(id, 'status'),
    body: { version, status },
    repeat: 'harmless',
    async via(...sent) {
      const outcome = await write(...sent);
      const current = outcome.kind === 'conflict' ? outcome.details['current'] : null;
      return parseEventDetail(current)?.status === status ? { kind: 'ok', body: current } : outcome;
    },
  };
}
