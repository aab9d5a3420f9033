import { useState } from 'react';

import type { Failure } from '@/core/feature/failureOf';
import { useWrite } from '@/core/feature/useWrite';
import type { ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';
import { clock } from '@/platform/clock/clock';
import { useIsPicking } from '@/ui/pick/runningPicks';

import type { FormErrors } from './formErrors';
import type { Uploads } from './saving';

/** What both forms keep: the draft, what is wrong with it, and one save at a time. */
export function useSaveForm<Draft, Field extends string>(
  { t }: ViewContext,
  first: () => Draft,
  check: (draft: Draft, now: number) => FormErrors<Field>,
  /** Why a change to a record that has moved on was refused. */
  conflict: TextKey,
) {
  const write = useWrite({
    refusal({ kind, code }: Failure) {
      if (code === 'upload_failed') return t('events.error_photo_upload');
      return kind === 'conflict' ? t(conflict) : null;
    },
  });
  const isPicking = useIsPicking();
  const busy = write.busy || isPicking;
  const [draft, setDraft] = useState(first);
  const [uploads] = useState((): Uploads => new Map());
  /** By the real clock: the screen's own stands still. */
  const [triedAt, setTriedAt] = useState<number | null>(null);
  const [refused, setRefused] = useState<FormErrors<Field>>({});
  const errors = { ...refused, ...(triedAt !== null && check(draft, triedAt)) };
  const put = (fields: Partial<Draft>) => setDraft((now) => ({ ...now, ...fields }));

  return {
    draft,
    uploads,
    busy,
    banner: write.notice,
    send: write.send,
    error(field: Field): string | null {
      const error = errors[field];
      return error ? t(error.key, { ...error.params }) : null;
    },
    /** What the form itself changes after a refusal, whose words stay. */
    put,
    change(fields: Partial<Draft>): void {
      put(fields);
      if (Object.keys(refused).length === 0) return;
      setRefused({});
      write.refuse(null);
    },
    /** Shows the faults of the draft. False also while a photo is on its way in. */
    mayGo(): boolean {
      if (busy) return false;
      const now = clock.now();
      setTriedAt(now);
      setRefused({});
      write.refuse(null);
      return Object.keys(check(draft, now)).length === 0;
    },
    tellRefusal: setRefused,
  };
}
