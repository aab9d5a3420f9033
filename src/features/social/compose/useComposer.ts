import { useCallback, useState } from 'react';

import { recordOf } from '@/core/feature/parse';
import { useWrite } from '@/core/feature/useWrite';
import { useDoubleTap } from '@/ui/page/useDoubleTap';

import { isHidden } from '../data/isHidden';
import { postWrites } from '../data/postWrites';
import type { SocialBrand } from '../data/socialBrand';
import { parsePost } from '../data/socialPost';
import type { SocialBase } from '../kit/useSocialBase';
import { socialCollectionPath, socialPostPath } from '../links';
import { overallProgress, type UpdateMedia } from '../media/draftMedia';
import { uploadingLine } from '../media/uploadTexts';
import { useUploads } from '../media/useUploads';
import { addStory } from '../stories/addStory';
import { collectionRefusal } from '../stories/collectionRefusal';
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
  const write = useWrite({
    refusal: (failure) =>
      toCollection(draft)
        ? collectionRefusal(ctx, failure)
        : sendErrors(ctx, failure, draft.platforms, draft.mode).banner,
  });
  const tap = useDoubleTap();

  const update: UpdateMedia = useCallback((edit) => setDraft((old) => ({ ...old, media: edit(old.media) })), []);
  const { brandId, media } = draft;
  const uploads = useUploads(brandId, update);
  const change: ChangeDraft = (edit) => {
    // the uploads of another type or brand stop
    const kept = edit(draft).media;
    if (kept && kept !== media) uploads.keep(kept.filter(({ state }) => state !== 'failed').map(({ key }) => key));
    setDraft((old) => ({ ...old, ...edit(old) }));
    if (refused.step === null) return;
    setRefused(NO_ERRORS);
    write.refuse(null);
  };

  const brand = brands.find((each) => each.brand_id === brandId);
  function goTo(step: number): void {
    tap.moved();
    setDraft((old) => ({ ...old, step }));
  }

  async function sendStory(): Promise<void> {
    const body = collectionStoryBody(draft);
    if (!body) return;
    const size = draft.media[0]?.size ?? null;
    const end = await write.send(addStory(source, body.collection_id, body.image_url, size));
    if (end?.kind === 'done') nav.replace(socialCollectionPath(body.collection_id));
    else if (end && isHidden(end)) nav.back();
  }

  async function sendPost(): Promise<void> {
    const body = createBody(draft);
    const end = body && (await write.send(postWrites.create(source, body)));
    if (!end) return;
    const post = end.kind === 'done' ? parsePost(recordOf(end.answer)['post']) : null;
    if (post) return nav.replace(socialPostPath(post.id));
    if (end.kind === 'done' || isHidden(end)) return nav.back();
    if (end.kind !== 'refused') return;
    const errors = sendErrors(ctx, end.failure, draft.platforms, draft.mode);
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
    stepBack: draft.step > 0 ? () => write.busy || goTo(draft.step - 1) : null,
    busy: write.busy,
    errors: { ...refused.bySection, ...sectionTexts(ctx, shown, draft.platforms) },
    banner: write.notice,
    waitLine: shown.includes('uploading') ? uploadingLine(ctx, overallProgress(media)) : null,
  };
}
