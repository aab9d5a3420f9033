/*
 * Holds what was typed for a new request and derives the rest at each render: the brand, the
 * offered products, the category and the errors of each step. The one button walks `next` forward
 * through steps 0 to 2, and on the last step sends. A refused send comes back as a row, which is
 * kept so that the following attempt can build on it. Messages live in two places: a banner for
 * the whole form, and refusals by field that are merged with the local errors.
 */
import { useRouter } from 'expo-router';
import { useEffect, useEffectEvent, useState } from 'react';

import { lastValue } from '@/core/feature/lastValue';
import { textOf } from '@/core/feature/parse';
import { useSend } from '@/core/feature/useSend';
import type { VoiceFile } from '@/ui/voice/voiceNote';

import { catalogRead, OVERVIEW_READ } from '../desk/apiPaths';
import { categoryOf, parseCatalog } from '../desk/catalog';
import type { LocalDesignRow } from '../desk/designOutbox';
import { parseOverview } from '../desk/requestSchemas';
import { type DesignBase, useDesignRead } from '../desk/useBase';
import { failureLine } from '../failureLine';
import { chosenOrOnly } from '../form/chosenOrOnly';
import { dateRefusal, reasonText } from '../form/dayReason';
import { present } from '../form/fieldRules';
import { fieldRefusals } from '../form/fieldTexts';
import { useOffered } from '../form/useOffered';
import { DESIGN_PATH, requestPath, requestPathVoiceFailed } from '../links';
import { type RequestForm, stepErrors } from './requestForm';
import { correctable, storedFiles } from './requestWrites';
import { type SendEnd, sendRequest } from './sendRequest';

/** The state of the new-request form, and its one button. */
export function useRequestForm(base: DesignBase, start: RequestForm, retried: LocalDesignRow | null) {
  const { ctx, acting } = base;
  const router = useRouter();
  // `start` counts only at the first render; later values of that prop do not reach the form.
  const [typed, setForm] = useState(start);
  // Starts as the row being retried and is replaced by the row of each refusal, so `sendRequest`
  // gets the latest one.
  const [cameBack, setCameBack] = useState(retried);
  const [voice, setVoice] = useState<VoiceFile | null>(null);
  const [tried, setTried] = useState(false);
  const [banner, setBanner] = useState(
    () => retried && failureLine(ctx, retried.fields, textOf(retried.payload['requested_by_date'])),
  );
  const [refusals, setRefusals] = useState(() => fieldRefusals(ctx, retried?.fields ?? []));
  const [progress, setProgress] = useState<number | null>(null);
  const [isQueued, setQueued] = useState(false);
  const { busy, run } = useSend();
  // The state initialiser makes the wrapper once, so every render calls the same one and not a new
  // one without a past.
  const [storedOf] = useState(() => lastValue(storedFiles));

  const overview = useDesignRead(base, OVERVIEW_READ, parseOverview);
  const brands = overview.data?.account.brands ?? [];
  // Derived and not written back to `typed`, so it follows the brands whenever they are read
  // again. The catalog path depends on it, and the products depend on that catalog.
  const brandId = chosenOrOnly(typed.brandId, brands);
  const catalog = useDesignRead(base, brandId && catalogRead(brandId), parseCatalog);
  // As an effect event it sees the current catalog without being a dependency, so the effect below
  // does not run again for each new catalog object.
  const readAnew = useEffectEvent(() => catalog.refresh());
  useEffect(() => {
    // the stored calendar may still offer the day that was taken meanwhile
    if (retried && dateRefusal(retried.fields)) readAnew();
  }, [retried]);
  const productIds = useOffered(typed.productIds, catalog.data?.products);
  const form = { ...typed, brandId, productIds };
  const category = categoryOf(catalog.data, form.category);
  // Someone acting for another gets null here, and then there are no stored files to count in the
  // step errors either.
  const resend = acting ? null : correctable(cameBack, form.category);
  const stored = resend && storedOf(ctx, resend);
  // The place in this list is the step number; `next` and the returned `errors` both rely on that.
  const problems = stepErrors(ctx, form, { catalog: catalog.data, stored: stored ?? [] });

  // Merges into the latest state, so two changes in the same handler, such as a cleared date and a
  // new step, do not overwrite each other.
  const change = (part: Partial<RequestForm>) => setForm((before) => ({ ...before, ...part }));
  // Hides the local errors of the step it opens until the button is pressed there.
  function goTo(step: number): void {
    change({ step });
    setTried(false);
  }

  function showRefusal({ fields, row }: Extract<SendEnd, { kind: 'refused' }>): void {
    setCameBack(row);
    // not another screen: this one holds the voice note
    if (row && !acting) router.setParams({ retry: row.id });
    // A refused date is handled on its own: the day is cleared and the calendar read again, so
    // that another one can be chosen. Other refusals lead to step 1 only if a field is named;
    // otherwise just the general banner appears.
    const code = dateRefusal(fields);
    const named = fieldRefusals(ctx, fields);
    setRefusals(named);
    setTried(false);
    if (code) {
      setBanner(reasonText(ctx, code, category?.min_lead_days));
      change({ date: null });
      catalog.refresh();
    } else {
      setBanner(ctx.t(present(named) ? 'design.fields_refused_on_send' : 'services.couldnt_send'));
      if (present(named)) goTo(1);
    }
  }

  async function next(): Promise<void> {
    // Looks for the first faulty step up to the current one. On step 2 with errors in steps 1 and
    // 2 it finds 1 and goes back there; on step 0 an error in step 1 does not count yet, and the
    // result is -1.
    const wrong = problems.findIndex((errors, step) => step <= form.step && present(errors));
    setTried(true);
    // Uses `change` and not `goTo`, because `goTo` would reset `tried` and hide the very errors it
    // leads to.
    if (wrong >= 0) return change({ step: wrong });
    if (form.step < 2) return goTo(form.step + 1);
    // A request that is already queued is not sent a second time by another press.
    if (!category || isQueued) return;
    setBanner(null);
    // The result may be empty, in which case none of the branches below does anything.
    const end = await run(() => sendRequest({ base, form, category, voice, cameBack, onProgress: setProgress }));
    if (end?.kind === 'done')
      base.filed(
        end.id ? (end.voiceFailed ? requestPathVoiceFailed : requestPath)(end.id) : DESIGN_PATH,
        end.voiceFailed,
      );
    else if (end?.kind === 'queued') setQueued(true);
    else if (end?.kind === 'no_video')
      setBanner(ctx.t(end.offline ? 'design.video_needs_internet' : 'design.video_upload_failed'));
    else if (end) showRefusal(end);
  }

  return {
    form,
    overview,
    brands,
    catalog,
    category,
    voice,
    setVoice,
    banner,
    progress,
    isQueued,
    busy,
    goTo,
    next,
    /** Null for a request that is not in the queue yet. */
    stored,
    errors: { ...refusals, ...(tried ? problems[form.step] : null) },
    // The change offered to the screen also drops the banner, which spoke of the earlier input.
    // Refusals by field go only when `values` or `description` is in the part; a new date or brand
    // leaves them.
    change(part: Partial<RequestForm>): void {
      change(part);
      setBanner(null);
      if ('values' in part || 'description' in part) setRefusals({});
    },
  };
}

export type RequestFormState = ReturnType<typeof useRequestForm>;
