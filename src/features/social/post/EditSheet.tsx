/*
 * Lets the user change a post's media, caption and time in a sheet, then sends a patch worked out
 * against the post as it was opened. The form state lives here, and uploads write their progress
 * and results into its media list. Saving waits until each file is ready. A success hands the new
 * post to the parent and hides the sheet, while a refusal keeps it open and shows its texts by
 * section.
 */
import { useCallback, useState } from 'react';
import { View } from 'react-native';

import { useHeld } from '@/core/feature/useHeld';
import { useWrite } from '@/core/feature/useWrite';
import { GhostButton } from '@/ui/button/GhostButton';
import { PulseCta } from '@/ui/button/PulseCta';
import { QuestionSheet } from '@/ui/sheet/QuestionSheet';
import { ErrorBanner } from '@/ui/status/ErrorBanner';

import { CaptionField } from '../compose/CaptionField';
import { NO_ERRORS, sendErrors } from '../compose/sendErrors';
import { WhenFields } from '../compose/WhenFields';
import { BRANDS_READ } from '../data/apiPaths';
import { postWrites } from '../data/postWrites';
import { parseBrands } from '../data/socialBrand';
import { parsePost, type SocialPost } from '../data/socialPost';
import { useSocialRead } from '../data/useSocialRead';
import { Hint } from '../kit/Hint';
import { look } from '../kit/look';
import type { SocialBase } from '../kit/useSocialBase';
import { isReady, overallProgress, type UpdateMedia } from '../media/draftMedia';
import { pickKindFor, pickRoom } from '../media/limits';
import { MediaField } from '../media/MediaField';
import { uploadingLine } from '../media/uploadTexts';
import { useUploads } from '../media/useUploads';
import { type EditForm, editFormOf, patchOf } from './model/patchOf';

/** Uploads need the brand's id, and a post may give only its name: then it is the one brand of that name. */
function useBrandId({ brand_id: id, brand }: SocialPost): string | null {
  const brands = useHeld(useSocialRead(id ? null : BRANDS_READ, parseBrands).data)?.brands ?? [];
  // Brands may share a name, so a match counts only when it is the sole one: with two hits `other`
  // is set and the id stays null.
  const [named, other] = brands.filter(({ name }) => name.ar === brand?.ar && name.en === brand.en);
  return id ?? (named && !other ? named.brand_id : null);
}

interface Props {
  base: SocialBase;
  /** As it was when the sheet opened. */
  post: SocialPost;
  onSaved: (post: SocialPost) => void;
  onClosed: () => void;
}

export function EditSheet({ base: { ctx, source }, post, onSaved, onClosed }: Props) {
  const { t } = ctx;
  // Closing only hides the sheet; the parent hears of it through onClosed, which QuestionSheet
  // calls.
  const [visible, setVisible] = useState(true);
  // Filled once, so a newer `post` prop does not overwrite what the user has typed.
  const [form, setForm] = useState(() => editFormOf(post));
  const [errors, setErrors] = useState(NO_ERRORS);
  const write = useWrite({ refusal: (failure) => sendErrors(ctx, failure, post.platforms).banner });
  const brandId = useBrandId(post);
  // Works from the previous form, so uploads that end close together, or typing in between, do not
  // undo each other.
  const update: UpdateMedia = useCallback((next) => setForm((old) => ({ ...old, media: next(old.media) })), []);
  const uploads = useUploads(brandId, update);
  const close = () => setVisible(false);
  function change(next: Partial<EditForm>): void {
    setForm((old) => ({ ...old, ...next }));
    // Without an error there is nothing to reset. Media changes go through `update` instead and
    // leave the errors standing.
    if (errors.step === null) return;
    setErrors(NO_ERRORS);
    write.refuse(null);
  }

  const { media } = form;
  // An empty list counts as whole, since `every` is true when there are no items.
  const isWhole = media.every(isReady);
  async function save(): Promise<void> {
    const patch = patchOf(post, form);
    // An empty patch closes the sheet without a request.
    if (Object.keys(patch).length === 0) return close();
    setErrors(NO_ERRORS);
    const end = await write.send(postWrites.edit(source, post.id, patch));
    if (end?.kind === 'refused') setErrors(sendErrors(ctx, end.failure, post.platforms));
    // Whatever is not a success leaves the sheet open with the form as it was.
    if (end?.kind !== 'done') return;
    const saved = parsePost(end.answer);
    // An answer that does not parse as a post still closes the sheet, but the parent gets no new
    // post.
    if (saved) onSaved(saved);
    close();
  }

  const { bySection: wrong } = errors;
  // Brand and collaborators have no field in this sheet, so their errors go to the banner, ahead
  // of the general notice.
  const banner = wrong.brand ?? wrong.collaborators ?? write.notice;
  // Without a brand id the queue would ignore added files, so no room is offered for them.
  const room = brandId ? pickRoom(post.post_type, 'carousel', post.platforms, media.length) : 0;
  // One failed file is enough for the hint to ask for its removal, even while others are still
  // uploading.
  const hasFailed = media.some(({ state }) => state === 'failed');
  const footer = (
    <View style={look.sheetFoot}>
      {banner ? <ErrorBanner text={banner} /> : null}
      {!isWhole && (
        <Hint text={hasFailed ? t('social.remove_failed_file') : uploadingLine(ctx, overallProgress(media))} />
      )}
      <PulseCta label={t('social.save')} disabled={!isWhole} busy={write.busy} onPress={() => void save()} />
    </View>
  );
  return (
    <QuestionSheet
      footer={footer}
      avoidKeyboard
      visible={visible}
      title={t('social.edit_post')}
      onClose={close}
      onClosed={onClosed}
    >
      <View style={look.stack}>
        <MediaField
          ctx={ctx}
          kind={pickKindFor(post.post_type)}
          room={room}
          media={media}
          update={update}
          uploads={uploads}
          error={wrong.media}
        />
        {post.post_type !== 'story' && (
          <CaptionField
            ctx={ctx}
            platforms={post.platforms}
            value={form.caption}
            error={wrong.caption}
            onChange={(caption) => change({ caption })}
          />
        )}
        <WhenFields ctx={ctx} value={form} error={wrong.when} onChange={change} />
      </View>
      <GhostButton label={t('common.cancel')} disabled={write.busy} onPress={close} />
    </QuestionSheet>
  );
}
