/*
 * Turns the files of a request into view models, grouped as deliveries, ready files, references
 * with attachments, and the voice note. Each link is built with `until`, so it carries the
 * lifetime of the copy it came from. `reloadDetailFiles` runs a fresh copy through the same code,
 * which gives a file the same id as before as long as its place in the answer is unchanged.
 */
import { num } from '@/core/format/figures';
import type { ViewContext } from '@/core/format/viewContext';
import { when } from '@/core/format/when';

import { requestRead } from '../desk/apiPaths';
import { reload } from '../desk/designSource';
import { fileVM, type FileVM } from '../desk/fileVM';
import { parseDetail, type RequestDetail } from '../desk/requestSchemas';
import { nameIn } from '../desk/requestTexts';
import { externalLink, fileLink, isDriveLink } from '../desk/signedLinks';
import type { DesignBase } from '../desk/useBase';

/**
 * Used only in the note beside drive links; no file is measured against it here.
 */
const VERSION_FILE_MB = 50;

/**
 * `toSorted` leaves the order in `detail` untouched, and a missing number counts as 0 and goes
 * last. The "after change" title needs the newest number, a number above 1 and a used revision
 * round: with rows 2, 2, 1 and one round used, both rows of 2 get it and 1 keeps the plain title.
 */
function versionsOf(ctx: ViewContext, { versions, request }: RequestDetail, until: number | null) {
  return versions
    .toSorted((a, b) => (b.version_no ?? 0) - (a.version_no ?? 0))
    .map((version, _, [newest]) => {
      const { id, version_no: no, file_name: name, url } = version;
      // a version has a row for each of its files
      const afterChange = no === newest?.version_no && (no ?? 1) > 1 && (request.revision_rounds_used ?? 0) > 0;
      const meta = isDriveLink(url) ? ctx.t('design.over_mb_drive', { mb: num(ctx, VERSION_FILE_MB) }) : null;
      // A version without a file name, or with its file removed, keeps its entry and just has no
      // files.
      return {
        key: id,
        no,
        current: version.is_current,
        meta: when(ctx, version.created_at),
        title: ctx.t(afterChange ? 'design.version_after_change' : 'design.version_label', {
          version: num(ctx, no ?? 0),
        }),
        files: name && !version.file_removed ? [{ ...fileVM(id, name, fileLink(url, until)), meta }] : [],
      };
    });
}

function readyFiles(
  { request: { ready_post: post, is_ready_post: isReady } }: RequestDetail,
  until: number | null,
): FileVM[] {
  // Both are needed: a post that is not marked as ready gives no files.
  if (!post || !isReady) return [];
  // older answers have the one file in the post itself
  const listed = post.files.length > 0 ? post.files : [post];
  // The first file has the id "ready" and the next ones "ready:1", "ready:2". A file without a
  // name is left out but still uses up its number. Links follow the files, with their address as
  // name.
  return [
    ...listed.flatMap(({ file_name: name, url, size_bytes: size }, at) =>
      name ? fileVM(at === 0 ? 'ready' : `ready:${at}`, name, fileLink(url, until), size) : [],
    ),
    ...post.links.map(({ url }, at) => ({ ...fileVM(`ready-link:${at}`, url, externalLink(url)), ext: 'LINK' })),
  ];
}

/** Every file of a request. `until`: how long the links of this copy last. */
export function detailFiles(ctx: ViewContext, detail: RequestDetail, until: number | null) {
  // Only the first voice note is set apart for the player; a further one would be listed with the
  // attachments.
  const note = detail.attachments.find(({ kind }) => kind === 'voice_note');
  // The index counts from 0 and is written from the second file on: a label "Logo" gives "Logo"
  // for index 0 and "Logo 2" for index 1. Without a label the key is used, so "Brief" with no
  // extension becomes "brief.file".
  const references = detail.references.map(({ key, label, index, ext, url, download_url: download }, at) => {
    const named = nameIn(ctx, label);
    const name = named ? named + (index ? ` ${num(ctx, index + 1)}` : '') : `${key}.${ext ?? 'file'}`.toLowerCase();
    // The position is part of the id, because several references can share one key. A download
    // address is preferred to the plain one.
    return { ...fileVM(`ref:${key}:${at}`, name, fileLink(download ?? url, until)), ext: ext?.toUpperCase() ?? 'FILE' };
  });
  const attached = detail.attachments.flatMap((file) =>
    file !== note && file.name ? fileVM(`att:${file.id}`, file.name, fileLink(file.url, until)) : [],
  );
  return {
    deliveries: versionsOf(ctx, detail, until),
    ready: readyFiles(detail, until),
    files: [...references, ...attached],
    voice: note ? fileVM(`att:${note.id}`, note.name ?? 'voice-note', fileLink(note.url, until)) : null,
  };
}

/** Reads a request's files again from the server, as one list. */
export async function reloadDetailFiles(
  { ctx, source }: Pick<DesignBase, 'ctx' | 'source'>,
  id: string,
): Promise<FileVM[]> {
  const fresh = await reload(source, requestRead(id), parseDetail);
  // A reading without a result gives an empty list, so callers have to expect that a file is not
  // found in it.
  if (!fresh) return [];
  const { deliveries, ready, files: listed, voice } = detailFiles(ctx, fresh.data, fresh.until);
  return [...deliveries.flatMap((version) => version.files), ...ready, ...listed, ...(voice ? [voice] : [])];
}
