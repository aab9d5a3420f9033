import { useCallback, useState } from 'react';

import { createSendKey } from '@/core/feature/sendKey';
import { useSend } from '@/core/feature/useSend';
import { useDoubleTap } from '@/ui/page/useDoubleTap';

import { createPost } from '../data/postWrites';
import type { SocialBrand } from '../data/socialBrand';
import { isHidden } from '../data/writeResult';
import type { SocialBase } from '../kit/useSocialBase';
import { socialCollectionPath, socialPostPath } from '../links';
import { overallProgress, type UpdateMedia } from '../media/draftMedia';
import { uploadingLine } from '../media/uploadTexts';
import { useUploads } from '../media/useUploads';
import { addStory } from '../stories/addStory';
import { collectionFailureText } from '../stories/collectionFailureText';
import {
  type ChangeDraft,
  collectionStoryBody,
  createBody,
  type SocialDraft,
  stepsOf,
  toCollection,
} from './model/draft';
import { allProblems, sectionTexts, stepOf } from './model/problems';
import { NO_ERRORS, sendErrors } from './sendErrors';

/** The draft, its uploads, and its way through the steps to the server. */
export function useComposer(
  { ctx, nav, source, now }: SocialBase,
  start: () => SocialDraft,
  brands: readonly SocialBrand[],
) {
  const [draft, setDraft] = useState(start);
  /** The steps whose button was pressed, and so show their problems. */
  const [touched, setTouched] = useState<readonly number[]>([]);
  const [refused, setRefused] = useState(NO_ERRORS);
  const [keys] = useState(createSendKey);
  const send = useSend();
  const tap = useDoubleTap();

  const update: UpdateMedia = useCallback((edit) => setDraft((old) => ({ ...old, media: edit(old.media) })), []);
  const { brandId, media } = draft;
  const uploads = useUploads(brandId, update);
  const change: ChangeDraft = (edit) => {
    // another type or brand drops files, and their uploads stop with them
    const kept = edit(draft).media;
    if (kept && kept !== media) uploads.keep(kept.map(({ key }) => key));
    setDraft((old) => ({ ...old, ...edit(old) }));
    setRefused(NO_ERRORS);
  };

  const brand = brands.find((each) => each.brand_id === brandId);
  function goTo(step: number): void {
    tap.moved();
    setDraft((old) => ({ ...old, step }));
  }

  async function sendStory(): Promise<void> {
    const body = collectionStoryBody(draft);
    if (!body) return;
    const story = { client_uuid: keys.keyFor(body), image_url: body.image_url };
    const result = await send.run(() => addStory(source, body.collection_id, story));
    if (!result) return;
    if (result.kind === 'done') nav.replace(socialCollectionPath(body.collection_id));
    else if (isHidden(result)) nav.back();
    else setRefused({ ...NO_ERRORS, banner: collectionFailureText(ctx, result) });
  }

  async function sendPost(): Promise<void> {
    const body = createBody(draft);
    const result = body && (await send.run(() => createPost(source, { client_uuid: keys.keyFor(body), ...body })));
    if (!result) return;
    if (result.kind === 'done') return nav.replace(socialPostPath(result.data.id));
    if (isHidden(result)) return nav.back();
    const errors = sendErrors(ctx, result, draft.platforms, draft.mode);
    setRefused(errors);
    if (errors.step !== null) goTo(errors.step);
  }

  function next(): void {
    // the second tap of a double tap on "Next" would send
    if (tap.isSecond()) return;
    const { step } = draft;
    const open = allProblems(draft, brand, now()).map(stepOf);
    setTouched([...touched, step]);
    if (open.includes(step)) return;
    if (step < stepsOf(draft) - 1) return goTo(step + 1);
    if (open[0] !== undefined) return goTo(open[0]);
    setRefused(NO_ERRORS);
    void (toCollection(draft) ? sendStory() : sendPost());
  }

  const shown = allProblems(draft, brand, now()).filter(
    (problem) => stepOf(problem) === draft.step && touched.includes(draft.step),
  );
  return {
    draft,
    brand,
    change,
    update,
    uploads,
    next,
    back: () => (draft.step > 0 ? goTo(draft.step - 1) : nav.back()),
    busy: send.busy,
    errors: { ...refused.bySection, ...sectionTexts(ctx, shown, draft.platforms) },
    banner: refused.banner,
    waitLine: shown.includes('uploading') ? uploadingLine(ctx, overallProgress(media)) : null,
  };
}
