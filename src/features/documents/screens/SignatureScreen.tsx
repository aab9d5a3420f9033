import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { realReadPorts } from '@/core/feature/readPorts';
import { useNav } from '@/core/feature/useNav';
import { useScreenRead } from '@/core/feature/useScreenRead';
import { useSend } from '@/core/feature/useSend';
import { useT } from '@/core/lang/useT';
import { GhostButton } from '@/ui/button/GhostButton';
import { SectionTitle } from '@/ui/list/SectionTitle';
import { StickyBar } from '@/ui/page/StickyBar';
import { TaskFrame } from '@/ui/page/TaskFrame';
import { ErrorBanner } from '@/ui/status/ErrorBanner';
import { Note } from '@/ui/status/Note';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { saveDrawnSignature, savePhotoSignature, type SaveResult } from '../data/saveSignature';
import type { Drawing } from '../model/strokePath';
import { SavedPreview } from '../parts/SavedPreview';
import { SignaturePad } from '../parts/SignaturePad';
import { readSignature } from '../signature';

const load = async () => ({ signature: await readSignature() });

/** "/owner/signature": draws or photographs the signature that papers carry. */
export function SignatureScreen() {
  const t = useT();
  const { back } = useNav();
  const saved = useScreenRead(load);
  const { busy, run } = useSend();
  const [drawing, setDrawing] = useState<Drawing | null>(null);
  const [isDrawing, setIsDrawing] = useState(false);
  const [resetKey, setResetKey] = useState(0);
  const [result, setResult] = useState<SaveResult | null>(null);
  const clear = () => setResetKey((key) => key + 1);

  async function save(work: () => Promise<SaveResult | null>): Promise<void> {
    const end = await run(() => work().catch(() => 'failed' as const));
    if (!end) return;
    setResult(end);
    if (end !== 'saved') return;
    clear();
    void saved.reload();
    void realReadPorts.fetchBootstrap().catch(() => undefined); // Today no longer asks for one
  }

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
          busy={busy}
          onPress={() => drawing && void save(() => saveDrawnSignature(drawing))}
        />
      }
    >
      <View style={styles.page}>
        {result === 'saved' && <Note tone="success" text={t('owner.signature_saved')} />}
        {result && result !== 'saved' && <ErrorBanner text={t(`owner.signature_${result}`)} />}
        <SavedPreview read={saved} />
        <View>
          <SectionTitle
            title={t('owner.signature_draw')}
            link={drawing && !busy ? t('owner.signature_clear') : null}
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
          disabled={busy}
          onPress={() => void save(() => savePhotoSignature('camera'))}
        />
        <GhostButton
          icon="image"
          label={t('owner.signature_library')}
          disabled={busy}
          onPress={() => void save(() => savePhotoSignature('library'))}
        />
      </View>
    </TaskFrame>
  );
}

const styles = StyleSheet.create({
  page: { gap: 12 },
  hint: { color: tokens.textColors.secondary, marginTop: 8 },
});
