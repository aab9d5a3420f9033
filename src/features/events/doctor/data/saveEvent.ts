/*
 * Saves what the event form holds and moves an event from one status to another. `saveEvent` lets
 * the photos upload first, then patches the event it was based on or creates a new one; a repeated
 * create runs on into a patch and perhaps a publish. What the server answers comes back as a
 * tagged result that the caller has to tell apart by `kind`. The version last read goes along with
 * each change to an existing event, and a conflict brings back the server's current event.
 */
import { afterUploads, type SavePorts, type Unsaved, unsaved } from '../../kit/saving';
import { createBody, patchBody } from './bodies';
import { type EventDraft, type FormMode, rebase } from './draft';
import { eventApi, type EventDetail, parseEventDetail } from './event';

type Saved =
  | Unsaved
  | { readonly kind: 'nothing' }
  | { readonly kind: 'saved'; readonly event: EventDetail | null }
  | { readonly kind: 'conflict'; readonly draft: EventDraft; readonly base: EventDetail };

interface Save {
  readonly mode: FormMode;
  readonly draft: EventDraft;
  /** Null for a new event. */
  readonly base: EventDetail | null;
  readonly clientUuid: string;
  /** The form has tried before, so the server may answer with the event as it was then. */
  readonly again: boolean;
}

async function patchEvent(
  base: EventDetail,
  { mode, draft }: Save,
  ids: readonly string[],
  ports: SavePorts,
): Promise<Saved> {
  const patch = patchBody(base, draft, mode, ids);
  // A draft that equals its base sends no request at all.
  if (Object.keys(patch).length === 0) return { kind: 'nothing' };
  const reply = await ports.write('PATCH', eventApi(base.id), { version: base.version, patch });
  if (reply.kind === 'ok') return { kind: 'saved', event: parseEventDetail(reply.body) };
  // A conflict can be resolved only if the server's current event can be read. Otherwise it is
  // reported like any other failed write.
  const current = reply.kind === 'conflict' ? parseEventDetail(reply.details['current']) : null;
  return current ? { kind: 'conflict', draft: rebase(base, current, draft), base: current } : unsaved(reply);
}

async function createEvent(save: Save, ids: readonly string[], ports: SavePorts): Promise<Saved> {
  const { mode, draft, clientUuid, again } = save;
  const reply = await ports.write('POST', '/events', createBody(draft, mode, clientUuid, ids));
  if (reply.kind !== 'ok') return unsaved(reply);
  const first = parseEventDetail(reply.body);
  // On a first try the reply is the event just made. On a repeat it may be the one an earlier try
  // made, so the draft is compared with it and what was edited since is patched in.
  if (!first || !again) return { kind: 'saved', event: first };

  const patched = await patchEvent(first, save, ids, ports);
  if (patched.kind !== 'saved' && patched.kind !== 'nothing') return patched;
  // When there was nothing to patch, `first` is still the latest event known, and its version goes
  // into the publish below.
  const event = (patched.kind === 'saved' && patched.event) || first;
  // Publishing is left for one case: an earlier try stored a draft, and the form now says live.
  if (draft.status !== 'live' || event.status !== 'draft') return { kind: 'saved', event };
  const published = await ports.write('POST', eventApi(event.id, 'status'), { version: event.version, status: 'live' });
  return published.kind === 'ok' ? { kind: 'saved', event } : unsaved(published);
}

export const saveEvent = (save: Save, ports: SavePorts) =>
  afterUploads(save.draft.photos, ports, (photos, ids) => {
    // The photos as the upload step returns them replace those of the draft, so a draft handed
    // back after a conflict is built on them.
    const sent = { ...save, draft: { ...save.draft, photos } };
    return save.base ? patchEvent(save.base, sent, ids, ports) : createEvent(sent, ids, ports);
  });

export type StatusAction = 'publish' | 'close' | 'reopen';

export function statusActions({ status, starts_at: startsAt }: EventDetail, now: number): readonly StatusAction[] {
  if (status === 'live') return ['close'];
  // Publishing and reopening need a start still to come. An unreadable start parses to NaN, which
  // is not greater than `now`, so it offers no action either.
  return Date.parse(startsAt) > now ? [status === 'draft' ? 'publish' : 'reopen'] : [];
}

/** "changed": somebody else was faster. */
export async function changeStatus(
  { id, version }: EventDetail,
  action: StatusAction,
  ports: SavePorts,
): Promise<Unsaved | { readonly kind: 'done' | 'changed'; readonly event: EventDetail | null }> {
  const reply = await ports.write('POST', eventApi(id, 'status'), {
    version,
    status: action === 'close' ? 'closed' : 'live',
  });
  if (reply.kind === 'ok') return { kind: 'done', event: parseEventDetail(reply.body) };
  if (reply.kind === 'conflict') return { kind: 'changed', event: parseEventDetail(reply.details['current']) };
  // A refused transition means the status is no longer what the caller saw, but this reply carries
  // no current event to show.
  return reply.fields.some(({ code }) => code === 'invalid_transition')
    ? { kind: 'changed', event: null }
    : unsaved(reply);
}
