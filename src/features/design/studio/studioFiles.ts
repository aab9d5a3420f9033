import { studioRequestRead } from '../desk/apiPaths';
import { reload, type StudioSource } from '../desk/designSource';
import { fileVM, type FileVM } from '../desk/fileVM';
import { externalLink, fileLink, type FileLink } from '../desk/signedLinks';
import { parseStudioDetail, type StudioDetail, type StudioFile } from './studioAnswers';

const EXPIRY_MARGIN_MS = 20_000;

export interface StudioFileVM extends FileVM {
  readonly mime: string | null;
}

/** `fresh`: the answer comes from the server, and not from the phone. */
export function studioLink({ url, file_removed: removed, expires_at: expires }: StudioFile, fresh: boolean): FileLink {
  if (removed) return null;
  if (fresh && url && expires === null) return externalLink(url);
  return fileLink(url, fresh ? Date.parse(expires ?? '') - EXPIRY_MARGIN_MS || 0 : null);
}

/** The files of a request, by where they stand on its page. */
export function studioFiles({ attachments, versions, request }: StudioDetail, fresh: boolean) {
  const listed = (some: readonly StudioFile[], keyOf: (at: number, file: StudioFile) => string): StudioFileVM[] =>
    some.flatMap((file, at) =>
      file.name ? { ...fileVM(keyOf(at, file), file.name, studioLink(file, fresh), file.size), mime: file.mime } : [],
    );
  const note =
    attachments.find(({ kind }) => kind === 'voice_note') ?? attachments.find(({ mime }) => mime?.startsWith('audio/'));
  return {
    files: listed(
      attachments.filter((file) => file !== note),
      (at, file) => `att:${file.id ?? at}`,
    ),
    voice: listed(note ? [{ ...note, name: note.name ?? 'voice-note' }] : [], () => `att:${note?.id ?? 'voice'}`),
    versions: versions
      .toSorted((a, b) => b.version_no - a.version_no)
      .map((version) => ({ version, files: listed(version.files, (at) => `v:${version.version_no}:${at}`) })),
    revision: listed(request.revision_request?.attachments ?? [], (at) => `rr:${at}`),
  };
}

export const allFiles = ({ files: own, voice, versions, revision }: ReturnType<typeof studioFiles>): StudioFileVM[] => [
  ...own,
  ...voice,
  ...versions.flatMap((version) => version.files),
  ...revision,
];

/** A link elsewhere leads to a page, not to the file. */
export const isSavable = ({ link }: FileVM): boolean => link !== null && !(link.kind === 'open' && link.external);

export async function reloadStudioFiles(source: StudioSource, id: string): Promise<StudioFileVM[] | null> {
  const fresh = await reload(source, studioRequestRead(id), parseStudioDetail);
  return fresh && allFiles(studioFiles(fresh.data, true));
}
