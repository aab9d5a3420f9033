/*
 * Renders the bar under a conversation where text is typed, photos are collected, and both go out
 * as one comment. `attach` feeds the photo list and `send` hands text and photos to
 * `createComment` through `run`. A single error slot serves sending, refused picks and unreadable
 * files, so the latest outcome replaces the one before it.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useSend } from '@/core/feature/useSend';
import { counted } from '@/core/format/figures';
import type { ViewContext } from '@/core/format/viewContext';
import { LinkButton } from '@/ui/button/LinkButton';
import { RoundIcon } from '@/ui/button/RoundIcon';
import { SendButton } from '@/ui/button/SendButton';
import { FieldError } from '@/ui/form/FieldError';
import { TextLine } from '@/ui/form/TextLine';
import { AttachSheet } from '@/ui/pick/AttachSheet';
import type { PickKind } from '@/ui/pick/pickAttachment';
import { tokens } from '@/ui/theme/tokens';

import { Line, Rest } from '../desk/Block';
import { Caption } from '../desk/Caption';
import { COMMENT_FILES_MAX, type KeyedFile } from '../desk/fileLimits';
import { pickReference } from '../form/pickMedia';
import { BODY_MAX, createComment } from './requestWrites';

/** Writes one comment. It is emptied once the comment is in the queue, and not refused. */
export function Composer({ ctx, requestId }: { readonly ctx: ViewContext; readonly requestId: string }) {
  const { t } = ctx;
  const [typed, setTyped] = useState('');
  // The clip button is drawn only while this list is shorter than `COMMENT_FILES_MAX`, and the
  // small link removes photos from the end, one per press.
  const [photos, setPhotos] = useState<readonly KeyedFile[]>([]);
  const [isChoosing, setChoosing] = useState(false);
  const [error, setError] = useState<string | null>(null);
  const { busy, run } = useSend();
  // Text of nothing but spaces counts as empty, while a photo without text is enough to send.
  const isEmpty = !typed.trim() && photos.length === 0;

  async function send(): Promise<void> {
    // `typed` and `photos` are the values of the render in which the button was pressed. They stay
    // fixed across the wait, and the lines below use them to tell what was sent from what came
    // later.
    const result = await run(() => createComment(requestId, typed, photos));
    if (!result) return;
    // a comment that was queued and then refused shows its error in the thread
    setError(result.rowId ? null : t('services.couldnt_send'));
    // After a refusal the text and the photos stay in the bar, so they can be sent again.
    if (result.kind === 'refused') return;
    // Typing can go on during the wait, so only the sent beginning is cut off: "Hello" sent and
    // "Hello there" in the field leaves " there". If the beginning was edited meanwhile, nothing
    // is cut.
    setTyped((now) => (now.startsWith(typed) ? now.slice(typed.length) : now));
    // Compared by object identity, so a photo added during the wait stays for the next comment.
    setPhotos((now) => now.filter((photo) => !photos.includes(photo)));
  }

  async function attach(kind: PickKind): Promise<void> {
    const picked = await pickReference(ctx, kind);
    // A pick that gives nothing, or gives a file, also clears an older error.
    setError(picked && 'refusal' in picked ? picked.refusal : null);
    if (picked && 'file' in picked) setPhotos((now) => [...now, picked.file]);
  }

  return (
    <View style={styles.bar}>
      <FieldError text={error} />
      {photos.length > 0 && (
        <Line>
          <Rest>
            <Caption text={counted(ctx, 'design.photos_count', photos.length)} />
          </Rest>
          <LinkButton small label={t('design.remove_last_photo')} onPress={() => setPhotos(photos.slice(0, -1))} />
        </Line>
      )}
      <Line gap={8}>
        {photos.length < COMMENT_FILES_MAX && (
          <RoundIcon icon="clip" accessibilityLabel={t('design.attach_photos')} onPress={() => setChoosing(true)} />
        )}
        <Rest>
          <TextLine
            label={t('design.write_a_message')}
            placeholder={t('design.write_a_message')}
            value={typed}
            onChange={setTyped}
            maxLength={BODY_MAX}
          />
        </Rest>
        <SendButton label={t('design.send')} ready={!isEmpty} busy={busy} onPress={() => void send()} />
      </Line>
      <AttachSheet
        ctx={ctx}
        photosOnly
        visible={isChoosing}
        title={t('design.attach_photos')}
        onPicked={attach}
        onPickError={() => setError(t('services.error_file_unreadable'))}
        onClose={() => setChoosing(false)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { paddingHorizontal: 16, paddingTop: 8, paddingBottom: 12, borderTopWidth: 1, borderColor: tokens.line.hair },
});
