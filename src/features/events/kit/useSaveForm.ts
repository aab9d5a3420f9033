import { useState } from 'react';

import { useSend } from '@/core/feature/useSend';
import type { ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';
import { clock } from '@/platform/clock/clock';
import { useIsPicking } from '@/ui/pick/runningPicks';

import type { FormErrors } from './formErrors';
import type { PhotoDraft } from './photos';

const BANNERS = { offline: 'events.saving_needs_internet', upload_failed: 'events.error_photo_upload' } as const;

/** What both forms keep: the draft, what is wrong with it, and one save at a time. */
export function useSaveForm<Draft extends { readonly photos: readonly PhotoDraft[] }, Field extends string>(
  { t }: ViewContext,
  first: () => Draft,
  check: (draft: Draft, now: number) => FormErrors<Field>,
  couldntSave: TextKey,
) {
  const { busy: isSaving, run } = useSend();
  const isPicking = useIsPicking();
  const busy = isSaving || isPicking;
  const [draft, setDraft] = useState(first);
  /** By the real clock: the screen's own stands still. */
  const [triedAt, setTriedAt] = useState<number | null>(null);
  const [refused, setRefused] = useState<FormErrors<Field>>({});
  const [banner, setBanner] = useState<TextKey | null>(null);
  const errors = { ...refused, ...(triedAt !== null && check(draft, triedAt)) };

  return {
    draft,
    busy,
    banner: banner && t(banner),
    setBanner,
    error(field: Field): string | null {
      const error = errors[field];
      return error ? t(error.key, { ...error.params }) : null;
    },
    change(fields: Partial<Draft>): void {
      setDraft((now) => ({ ...now, ...fields }));
      setRefused({});
    },
    /** Null when the draft has a fault, for a second tap, and while a photo is on its way in. */
    async submit<Outcome>(save: () => Promise<{ readonly photos: Draft['photos']; readonly outcome: Outcome }>) {
      if (busy) return null;
      const now = clock.now();
      setTriedAt(now);
      setBanner(null);
      setRefused({});
      if (Object.keys(check(draft, now)).length > 0) return null;
      const result = await run(save);
      // the photos alone: what was typed meanwhile stays
      if (result) setDraft((typed) => ({ ...typed, photos: result.photos }));
      return result?.outcome ?? null;
    },
    tellFailure: (kind: keyof typeof BANNERS | 'failed'): void =>
      setBanner(kind === 'failed' ? couldntSave : BANNERS[kind]),
    tellRefusal({ err, banner: hasMore }: { readonly err: FormErrors<Field>; readonly banner: boolean }): void {
      setRefused(err);
      if (hasMore) setBanner(couldntSave);
    },
  };
}
