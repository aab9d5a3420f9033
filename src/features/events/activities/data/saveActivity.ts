/*
 * Saves an activity report: photos are uploaded first, then the draft goes out with their file ids
 * as a PATCH for an existing report or a POST for a new one. A repeated POST may be followed by a
 * PATCH when the server answers with older content. The caller gets the outcome together with the
 * photos to keep for the next try.
 */
import { baghdadDay } from '@/core/format/days';
import { pathOf } from '@/core/net/paths';

import { type PhotoDraft, reuploadPicked, storedPhoto } from '../../kit/photos';
import { afterUploads, type SavePorts, type Unsaved, unsaved } from '../../kit/saving';
import type { EventsBootstrap } from '../../rights';
import { type ActivityReport, parseActivity } from '../report';

export interface ActivityDraft {
  readonly title: string;
  readonly brandId: string | null;
  readonly date: string;
  readonly notes: string;
  readonly photos: readonly PhotoDraft[];
}

export function initialDraft(now: number, boot: EventsBootstrap | null): ActivityDraft {
  const [only, ...others] = boot?.ownBrands ?? [];
  return {
    title: '',
    brandId: only && others.length === 0 ? only.id : null,
    date: baghdadDay(now),
    notes: '',
    photos: [],
  };
}

export const draftFrom = ({ title, brand, date, notes, photos }: ActivityReport): ActivityDraft => ({
  title,
  brandId: brand.id,
  date,
  notes: notes ?? '',
  photos: photos.map(({ fileId }) => storedPhoto(fileId)),
});

/**
 * Used for sending and for comparing, so trimmed text and empty notes look the same on both sides.
 */
const bodyOf = ({ title, brandId, date, notes, photos }: ActivityDraft) => ({
  title: title.trim(),
  brand_id: brandId,
  activity_date: date,
  notes: notes.trim() || null,
  photo_file_ids: photos.map(({ fileId }) => fileId),
});

type Saved = (Unsaved | { readonly kind: 'saved' | 'not_editable' }) & {
  /** Of the report that the server has, whatever became of this save. */
  readonly id?: string;
};

interface Save {
  readonly draft: ActivityDraft;
  readonly editId: string | null;
  readonly clientUuid: string;
  /** The key was sent before, so the server may answer with the report as it was then. */
  readonly again: boolean;
  readonly mint: () => string;
}

/**
 * Each result carries the id, even a failed one, so the caller learns which report exists when
 * this follows a create.
 */
async function patch(id: string, draft: ActivityDraft, ports: SavePorts): Promise<Saved> {
  const reply = await ports.write('PATCH', pathOf('/activities', id), bodyOf(draft));
  if (reply.kind === 'ok') return { kind: 'saved', id };
  return reply.kind === 'conflict' ? { kind: 'not_editable', id } : { ...unsaved(reply), id };
}

async function create({ draft, clientUuid, again }: Save, ports: SavePorts): Promise<Saved> {
  const body = bodyOf(draft);
  const reply = await ports.write('POST', '/activities', { client_uuid: clientUuid, ...body });
  if (reply.kind !== 'ok') return unsaved(reply);
  // Only a repeated key can bring back an older report, so a first answer is not parsed.
  const first = again ? parseActivity(reply.body) : null;
  // If "A" was stored by the first try and the title is now "B", the bodies differ and a PATCH
  // brings "B". Comparing as JSON relies on bodyOf's fixed key order, and a changed photo order
  // counts as a difference.
  const isBehind = first && JSON.stringify(bodyOf(draftFrom(first))) !== JSON.stringify(body);
  return isBehind ? patch(first.id, draft, ports) : { kind: 'saved' };
}

export async function saveActivity(
  save: Save,
  ports: SavePorts,
): Promise<{ photos: readonly PhotoDraft[]; outcome: Saved }> {
  const { photos, outcome } = await afterUploads(save.draft.photos, ports, (sent) => {
    // The body takes its file ids from the photos that afterUploads hands over, not from those in
    // the original draft.
    const draft = { ...save.draft, photos: sent };
    return save.editId ? patch(save.editId, draft, ports) : create({ ...save, draft }, ports);
  });
  // Too many photos is left out: uploading the same ones again would not lower their number.
  const arePhotosBad =
    outcome.kind === 'invalid' &&
    outcome.fields.some(({ field, code }) => field === 'photo_file_ids' && code !== 'too_many');
  return { photos: arePhotosBad ? reuploadPicked(photos, save.mint) : photos, outcome };
}
