/*
 * Holds the state of a post while it is written or edited, and takes it from audience over content
 * to preview and into the outbox. Input arrives through `change` and `addPhotos`. `next` is the
 * one way to `send`: it checks the draft again, goes back to the step that has a problem, and
 * sends only from the preview. An edit skips the audience checks and is saved as an update with
 * the version of its post.
 */
import { useCallback, useRef, useState } from 'react';

import { latchedSubmit } from '@/core/feature/latchedSubmit';
import { useScreenRead } from '@/core/feature/useScreenRead';
import type { TextKey } from '@/core/lang/i18n';
import { clock } from '@/platform/clock/clock';
import { useDoubleTap } from '@/ui/page/useDoubleTap';
import { realPhotoPorts } from '@/ui/pick/attachPorts';
import { pickActivityPhotos } from '@/ui/pick/pickActivityPhotos';

import { publish, saveEdit } from '../../data/newsWrites';
import type { News } from '../../data/useNews';
import { checkAudience, checkContent } from '../model/checks';
import { changed, MAX_ATTACHMENTS, type NewsDraft, withinReach } from '../model/draft';
import type { Opening, Step } from '../model/opening';
import { createPayload, updatePayload } from '../model/payload';

/** The draft on its way through the three steps and into the queue. */
export function useComposer({ source, outbox, inert, online }: News, opening: Opening) {
  const { post, row } = opening;
  // asked again when the line comes back
  const loaded = useScreenRead(useCallback(async () => (online ? source.audience() : null), [source, online]));
  const options = loaded.data ?? source.lastAudience();
  const [typed, setTyped] = useState(opening.draft);
  // Worked out at each render, so options that arrive late apply to a new post without an effect.
  // An edit is taken as typed.
  const draft = post ? typed : withinReach(typed, options);
  const [step, setStep] = useState(opening.step);
  const [errors, setErrors] = useState(opening.errors);
  const [failure, setFailure] = useState<TextKey | null>(null);
  const [photoError, setPhotoError] = useState<TextKey | null>(opening.lacksPhotos ? 'services.error_file_gone' : null);
  const [isQueued, setQueued] = useState(false);
  /** Large photos take a while to be made small, and the post must not leave without them. */
  const [isPicking, setPicking] = useState(false);
  const latch = useRef(false);
  const tap = useDoubleTap();

  function goTo(wanted: Step): void {
    tap.moved();
    setFailure(null);
    setStep(wanted);
  }

  function change(fields: Partial<NewsDraft>): void {
    const edited = changed(draft, fields);
    setTyped(edited);
    // what was put right goes at once; nothing new is said before the next try
    const left = new Set([...checkAudience(edited), ...checkContent(edited, clock.now())].map(({ field }) => field));
    setErrors(errors.filter(({ field }) => left.has(field)));
  }

  async function addPhotos(room: number): Promise<void> {
    if (isPicking) return;
    setPicking(true);
    // A pick that throws counts as one skipped photo, so it ends in the same message and
    // `isPicking` is released.
    const none = { files: [], skipped: 1 };
    const { files, skipped } = await pickActivityPhotos('library', room, realPhotoPorts).catch(() => none);
    setPicking(false);
    setPhotoError(skipped > 0 ? 'news.photos_skipped' : null);
    // Builds on the newest state, because the author may have typed while the photos were being
    // prepared. Photos the post already has take up room too: with `kept` at 2, two fewer than
    // MAX_ATTACHMENTS can be added.
    setTyped((now) => ({ ...now, attachments: [...now.attachments, ...files].slice(0, MAX_ATTACHMENTS - now.kept) }));
  }

  function send(): void {
    const files = draft.attachments.map(({ uri, mime }) => ({
      uri,
      mime,
      name: null,
      purpose: 'news_attachment' as const,
    }));
    // The latch may leave this without a result; then neither `isQueued` nor `failure` changes.
    const result = latchedSubmit(latch, () =>
      post
        ? saveEdit(outbox, updatePayload(draft, post.id), post.version, row)
        : publish(outbox, createPayload(draft), row, files),
    );
    if (result?.ok) setQueued(true);
    else if (result) setFailure(result.error === 'not_editable' ? 'news.error_not_editable' : 'news.error_not_saved');
  }

  function next(): void {
    // Without this, a double tap on the content step could open the preview with its first tap and
    // send with its second.
    if (tap.isSecond()) return;
    // also before sending: while the preview was open the time may have passed, or the author turned out to have no team
    const nobody = post ? [] : checkAudience(draft);
    // Options that are not known yet give undefined here, which is not null: only an answer that
    // says there is no team holds the author back.
    const hasNoTeam = !post && draft.audience === 'reporting_tree' && options?.tree === null;
    // Leaving the audience step raises no new content errors, as the author may not have written
    // anything yet; those already shown stay.
    const content =
      step === 'audience' ? errors.filter(({ field }) => field !== 'audience') : checkContent(draft, clock.now());
    setErrors([...nobody, ...content]);
    if (nobody.length > 0 || hasNoTeam) return setStep('audience');
    if (step !== 'audience' && content.length > 0) return setStep('content');
    if (step !== 'preview') goTo(step === 'audience' ? 'content' : 'preview');
    else if (!inert) send();
  }

  const before = step === 'preview' ? 'content' : step === 'content' && !post ? 'audience' : null;
  return {
    draft,
    options,
    step,
    before,
    errors,
    failure,
    photoError,
    isPicking,
    isQueued,
    change,
    addPhotos,
    goTo,
    next,
  } as const;
}
