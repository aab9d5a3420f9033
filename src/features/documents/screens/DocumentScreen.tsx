/*
 * Loads one document through the given function and shows it with a share button, or says why it
 * cannot. A single state drives the page: null is loading, a string is a failure, an object is the
 * PDF. Loading starts once on mount and is repeated through useRecovery after an offline result.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { useIsLookedAt } from '@/core/feature/useInView';
import { useNav } from '@/core/feature/useNav';
import { useRecovery } from '@/core/feature/useRecovery';
import { useSend } from '@/core/feature/useSend';
import { useT } from '@/core/lang/useT';
import { RoundIcon } from '@/ui/button/RoundIcon';
import { shareFile } from '@/ui/files/shareFile';
import { ModalSafeArea } from '@/ui/page/ModalSafeArea';
import { PulseCanvas } from '@/ui/page/PulseCanvas';
import { TitleBar } from '@/ui/page/TitleBar';
import { PdfView } from '@/ui/paper/PdfView';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { DocumentLoad } from '../data/loadDocument';

interface Props {
  /** Until the document has a number to show. */
  title: string;
  /** Of one document: another needs another `key`. */
  load: () => Promise<DocumentLoad>;
}

const PDF = { mime: 'application/pdf', uti: 'com.adobe.pdf' };

/** A paper of the office, to read and to pass on. */
export function DocumentScreen({ title, load }: Props) {
  const t = useT();
  const { back } = useNav();
  const [state, setState] = useState<DocumentLoad | null>(null);
  // The state is not set back to null first, so the offline message stays in place during a retry
  // instead of giving way to the spinner.
  const read = () => load().then(setState);
  // The callers pass a new load function on each render. As an effect event it stays out of the
  // dependencies, so the effect below runs on mount and not after each render.
  const start = useEffectEvent(read);
  useEffect(() => void start(), []);
  // Only 'offline' is due for another try; 'failed' stays until the screen is opened again.
  useRecovery({ isDue: state === 'offline', isBusy: state === null, mayAsk: useIsLookedAt(), recover: read });
  // typeof null is 'object' as well, so the loading state comes through here as null, which is
  // what the checks below expect.
  const pdf = typeof state === 'object' ? state : null;
  const { busy, run } = useSend();
  // No PDF, no button. While a share runs, the spinner takes the button's place, so a second press
  // cannot start another.
  const share =
    pdf &&
    (busy ? (
      <ActivityIndicator color={tokens.textColors.secondary} style={styles.busy} />
    ) : (
      <RoundIcon
        icon="share"
        accessibilityLabel={t('owner.share_document')}
        onPress={() => void run(() => shareFile(pdf.fileName, pdf.bytes, PDF))}
      />
    ));
  // The document's own number replaces the title once loaded. If PdfView cannot show the bytes,
  // the state becomes 'failed', which also takes the share button away.
  return (
    <View style={styles.fill}>
      <PulseCanvas />
      <ModalSafeArea edges={['top', 'bottom']} style={styles.fill}>
        <View style={styles.bar}>
          <TitleBar title={pdf?.documentNo ?? title} onBack={back} backLabel={t('common.back')} trailing={share} />
        </View>
        {pdf && pdf.missingReceipts > 0 && (
          <Text variant="meta" style={styles.words}>
            {t('owner.document_receipts_missing')}
          </Text>
        )}
        {pdf ? (
          <PdfView bytes={pdf.bytes} onError={() => setState('failed')} />
        ) : (
          <View style={styles.middle}>
            {state ? (
              <Text variant="body" accessibilityRole="alert" style={styles.words}>
                {t(state === 'offline' ? 'owner.document_offline' : 'owner.document_failed')}
              </Text>
            ) : (
              <ActivityIndicator color={tokens.textColors.secondary} />
            )}
          </View>
        )}
      </ModalSafeArea>
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  bar: { paddingHorizontal: 16 },
  busy: { width: 44, height: 44 },
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  words: { color: tokens.textColors.secondary, textAlign: 'center', paddingHorizontal: 24, paddingBottom: 10 },
});
