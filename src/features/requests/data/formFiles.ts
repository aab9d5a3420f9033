import { isUsableUpload } from '@/core/feature/writePorts';
import type { TextKey } from '@/core/lang/i18n';
import { RESUBMITTABLE } from '@/core/sync/outbox/mutationQueue';
import type { OutboxStatus } from '@/core/sync/policy';
import type { UploadPurpose } from '@/core/sync/uploads/uploadedFiles';

import type { LocalRequestRow } from './localRequests';
import type { OutgoingRequest } from './requestSender';

/** A file of a form: picked now, or sent with the request before it came back. */
export type FormAttachment =
  | { readonly kind: 'new'; readonly file: { readonly uri: string; readonly mime: string } }
  | { readonly kind: 'kept'; readonly dependencyId: string };

export const newFile = ({ uri, mime }: { readonly uri: string; readonly mime: string }): FormAttachment => ({
  kind: 'new',
  file: { uri, mime },
});

/** The files of a request that came back. Editing one that may go at any moment starts without: they go with it. */
export const keptFiles = ({ status, isResting, dependsOn }: LocalRequestRow): readonly FormAttachment[] =>
  isResting || RESUBMITTABLE.includes(status) ? dependsOn.map((dependencyId) => ({ kind: 'kept', dependencyId })) : [];

/** The row without the files that can no longer be sent: the form asks for them again. */
export function withUsableFiles(
  row: LocalRequestRow,
  statusOf: (rowId: string) => OutboxStatus | null,
): LocalRequestRow {
  return { ...row, dependsOn: row.dependsOn.filter((id) => isUsableUpload(statusOf(id))) };
}

/** The text for a form that opens with fewer files than its request had. */
export function missingFilesKey(row: LocalRequestRow, usable: LocalRequestRow): TextKey | null {
  if (keptFiles(usable).length === row.dependsOn.length) return null;
  return RESUBMITTABLE.includes(row.status) ? 'services.error_file_gone' : 'services.attach_files_again';
}

export function outgoing(
  list: readonly FormAttachment[],
  purpose: UploadPurpose,
): Pick<OutgoingRequest, 'files' | 'keepDependsOn'> {
  const files = list.flatMap((each) => (each.kind === 'new' ? [{ ...each.file, purpose }] : []));
  return {
    ...(files.length > 0 ? { files } : {}),
    keepDependsOn: list.flatMap((each) => (each.kind === 'kept' ? [each.dependencyId] : [])),
  };
}
