/*
 * Holds the upload form's state from first input to queueing. Faults come from two sources: those
 * found by the server or picker, which are stored, and those of the local check, worked out anew
 * on each render after the first attempt. Both go out as one list in which the found ones lead.
 */
import { useState } from 'react';

import { realWritePorts } from '@/core/feature/writePorts';
import { realAttachPorts } from '@/ui/pick/attachPorts';
import { pickAttachment, type PickKind } from '@/ui/pick/pickAttachment';

import type { LocalDocumentUpload } from '../data/documentsSource';
import {
  checkUpload,
  createDocumentSender,
  EMPTY_UPLOAD,
  type UploadError,
  uploadFieldErrors,
  type UploadForm,
  uploadFromLocal,
} from '../data/upload';

/**
 * A missing local file is put first, so it is the fault shown at the file field even if the server
 * named another.
 */
const faultsOf = (upload: LocalDocumentUpload): UploadError[] => [
  ...(upload.file ? [] : [{ field: 'file', code: 'gone' } as const]),
  ...uploadFieldErrors(upload.fields),
];

/** A new upload, or one that came back. */
export function useUploadForm(edited: LocalDocumentUpload | null) {
  const [form, setForm] = useState(() => (edited ? uploadFromLocal(edited) : EMPTY_UPLOAD));
  // what the server or the picker found stays at its field until that field is changed
  const [found, setFound] = useState(() => (edited ? faultsOf(edited) : []));
  const [wasTried, setWasTried] = useState(false);
  const [hasFailed, setHasFailed] = useState(false);
  // Made once per mount and used for all attempts of this form.
  const [send] = useState(() => createDocumentSender(realWritePorts));

  function change(fields: Partial<UploadForm>): void {
    setForm((before) => ({ ...before, ...fields }));
    // Goes by the key, not the value: a change to an empty title still clears the title's found
    // faults and leaves the others.
    setFound((before) => before.filter(({ field }) => !(field in fields)));
  }

  // Goes to the front because the first fault of a field is the one displayed.
  const refuseFile = (code: string) => setFound((before) => [{ field: 'file', code }, ...before]);

  return {
    form,
    faults: wasTried ? [...found, ...checkUpload(form)] : found,
    wasTried,
    hasFailed,
    change,
    refuseFile,
    async pick(source: PickKind): Promise<void> {
      const result = await pickAttachment(source, realAttachPorts);
      // A picked file clears earlier file faults through change; a cancelled pick alters nothing.
      if (result.ok) change({ file: result.file });
      else if (result.error !== 'cancelled') refuseFile(result.error);
    },
    /** Answers whether this call has queued it. */
    submit(): boolean {
      // The id ties a correction to the row it replaces; for a new upload it is undefined.
      const end = send(form, edited?.id);
      setWasTried(true);
      // Only these two errors mean that saving failed. Other refusals are left to the field
      // faults, which appear now that an attempt was made, and a later attempt resets the flag.
      setHasFailed(!end.ok && (end.error === 'failed' || end.error === 'vault_unavailable'));
      return end.ok;
    },
  };
}
