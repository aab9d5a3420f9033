/*
 * Lets the signer replace the saved signature by drawing one or by choosing a photo. Both ways end
 * in save, which sends the body, reads the saved signature again and empties the pad on success.
 * The pad reports its drawing and whether a finger is down; the screen steers it only through
 * resetKey.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { realReadPorts } from '@/core/feature/readPorts';
import { useNav } from '@/core/feature/useNav';
import { useScreenRead } from '@/core/feature/useScreenRead';
import { useSend } from '@/core/feature/useSend';
import { useWrite } from '@/core/feature/useWrite';
import { useT } from '@/core/lang/useT';
import { GhostButton } from '@/ui/button/GhostButton';
import { SectionTitle } from '@/ui/list/SectionTitle';
import { StickyBar } from '@/ui/page/StickyBar';
import { TaskFrame } from '@/ui/page/TaskFrame';
import { ErrorBanner } from '@/ui/status/ErrorBanner';
import { Note } from '@/ui/status/Note';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { photographSignature, signatureWrite } from '../data/saveSignature';
import type { Drawing } from '../model/strokePath';
import { SavedPreview } from '../parts/SavedPreview';
import { SignaturePad } from '../parts/SignaturePad';
import { fetchSignature } from '../signature';

/**
 * The object around the result lets SavedPreview tell "no signature" (null inside) from "not
 * loaded yet" (no object). It stands outside the component so that each render passes the same
 * function.
 */
const load = async () => ({ signature: await fetchSignature() });

/** "/owner/signature": draws or photographs the signature that papers carry. */
export function SignatureScreen() {
  const t = useT();
  const { back } = useNav();
  const saved = useScreenRead(load);
  // A 422 or 404 gets the text for a refused signature, other refusals the general one.
  const { busy, notice, refuse, send } = useWrite({
    refusal: ({ status }) => t(status === 422 || status === 404 ? 'owner.signature_refused' : 'owner.signature_failed'),
  });
  const picking = useSend();
  const [drawing, setDrawing] = useState<Drawing | null>(null);
  const [isDrawing, setIsDrawing] = useState(false);
  const [resetKey, setResetKey] = useState(0);
  const [isSaved, setSaved] = useState(false);
  // A new key mounts a fresh pad, which reports null and "not drawing" on mount. That resets
  // drawing and isDrawing here, so neither needs to be set by hand.
  const clear = () => setResetKey((key) => key + 1);

  // Takes either the drawn body, with source, strokes, width and height, or the one that came with
  // a photo.
  async function save(body: object): Promise<void> {
    setSaved(false);
    const end = await send(signatureWrite(body));
    // After any other end the drawing stays on the pad, ready to be sent again.
    if (end?.kind !== 'done' && end?.kind !== 'unsure') return;
    // Also after 'unsure': the server may have stored the signature, and only a new read can tell.
    void saved.reload();
    void realReadPorts.fetchBootstrap().catch(() => undefined); // Today no longer asks for one
    // Without a sure answer there is no success note, and the pad keeps its drawing.
    if (end.kind === 'unsure') return;
    setSaved(true);
    clear();
  }

  async function photograph(source: 'camera' | 'library'): Promise<void> {
    refuse(null);
    // A rejection becomes the string 'failed', so it is handled like the other string results.
    const photo = await picking.run(() => photographSignature(source).catch(() => 'failed' as const));
    // The string completes the text key: 'failed' gives 'owner.signature_failed'. An empty result
    // is neither reported nor saved.
    if (typeof photo === 'string') refuse(t(`owner.signature_${photo}`));
    else if (photo) await save(photo.body);
  }

  // Picking a photo and sending are tracked apart, but either one has to block the buttons for
  // both.
  const isBusy = busy || picking.busy;
  return (
    <TaskFrame
      title={t('owner.my_signature')}
      onBack={back}
      backLabel={t('common.back')}
      still={isDrawing}
      bar={
        <StickyBar
          bottom={0}
          label={t('owner.signature_save')}
          disabled={!drawing}
          busy={isBusy}
          onPress={() => drawing && void save({ source: 'drawn', ...drawing })}
        />
      }
    >
      <View style={styles.page}>
        {isSaved && <Note tone="success" text={t('owner.signature_saved')} />}
        {notice && <ErrorBanner text={notice} />}
        <SavedPreview read={saved} />
        <View>
          <SectionTitle
            title={t('owner.signature_draw')}
            link={drawing && !isBusy ? t('owner.signature_clear') : null}
            onLink={clear}
          />
          <SignaturePad resetKey={resetKey} onChange={setDrawing} onDrawing={setIsDrawing} />
          <Text variant="caption" style={styles.hint}>
            {t('owner.signature_hint')}
          </Text>
        </View>
        <GhostButton
          icon="camera"
          label={t('owner.signature_camera')}
          disabled={isBusy}
          onPress={() => void photograph('camera')}
        />
        <GhostButton
          icon="image"
          label={t('owner.signature_library')}
          disabled={isBusy}
          onPress={() => void photograph('library')}
        />
      </View>
    </TaskFrame>
  );
}

const styles = StyleSheet.create({
  page: { gap: 12 },
  hint: { color: tokens.textColors.secondary, marginTop: 8 },
});
