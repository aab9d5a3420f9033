import { useState } from 'react';

import type { AttachedFile } from '@/core/feature/fileError';
import type { TextKey } from '@/core/lang/i18n';
import { realAttachPorts } from '@/ui/pick/attachPorts';
import { pickAttachment, type PickKind } from '@/ui/pick/pickAttachment';

import type { ServicesView } from '../useServices';

const NOTES = { file_type: 'services.error_file_type', file_size: 'services.error_file_size' } as const;

/**
 * Lets the user attach a paper to a form. `onFile` takes it, or answers the text that says why not. `note` is the text
 * that the form shows: why there is no new file, or at first `firstNote`.
 */
export function useFilePick(
  { inert }: Pick<ServicesView, 'inert'>,
  firstNote: TextKey | null,
  onFile: (file: AttachedFile) => TextKey | null,
) {
  const [note, setNote] = useState(firstNote);

  async function pick(source: PickKind): Promise<void> {
    if (inert) return;
    const result = await pickAttachment(source, realAttachPorts);
    if (result.ok) setNote(onFile(result.file));
    else if (result.error !== 'cancelled') setNote(NOTES[result.error]);
  }

  return { note, setNote, pick, fail: () => setNote('services.error_file_unreadable') };
}
