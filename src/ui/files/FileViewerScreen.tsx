import { useEffect, useEffectEvent, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { useIsLookedAt } from '@/core/feature/useInView';
import { useNav } from '@/core/feature/useNav';
import { useRecovery } from '@/core/feature/useRecovery';
import { useT } from '@/core/lang/useT';
import { fetchFileUrl } from '@/core/net/fetchFileUrl';
import { PulseCta } from '@/ui/button/PulseCta';
import { RoundIcon } from '@/ui/button/RoundIcon';
import { ModalSafeArea } from '@/ui/page/ModalSafeArea';
import { PulseCanvas } from '@/ui/page/PulseCanvas';
import { TitleBar } from '@/ui/page/TitleBar';
import { PdfView } from '@/ui/paper/PdfView';
import { ErrorBanner } from '@/ui/status/ErrorBanner';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { type FileLoad, loadFile, safeId } from './loadFile';
import { pdfShareName } from './pdfShareName';
import { openExcel, shareFile } from './shareFile';
import { ZoomableImage } from './ZoomableImage';

interface Props {
  fileId: string;
  title?: string;
  /** Where the file can be downloaded now; null when nowhere. Without it the server is asked for the file of this id. */
  loadUrl?: () => Promise<string | null>;
  /** Offers PDFs to other apps. */
  shareable?: boolean;
}

/** Opens a file of the server by what is in it: a PDF, a picture, or a workbook for another app. */
export function FileViewerScreen(props: Props) {
  return <Viewer key={props.fileId} {...props} />;
}

function useFile(fileId: string, loadUrl: () => Promise<string | null>) {
  const [file, setFile] = useState<FileLoad | null>(null);
  const load = () => loadFile(fileId, { loadUrl });
  const loadFirst = useEffectEvent(load);
  useEffect(() => {
    let open = true;
    void loadFirst().then((loaded) => open && setFile(loaded));
    return () => {
      open = false;
    };
  }, []);
  const mayAsk = useIsLookedAt();
  // not every minute: a file may be large
  const recovery = { isDue: file?.kind === 'failed', isBusy: !file, mayAsk, countsTries: true };
  useRecovery({ ...recovery, recover: () => load().then(setFile) });
  return { file, fail: () => setFile({ kind: 'failed' }) };
}

function Viewer({ fileId, title, loadUrl, shareable = false }: Props) {
  const t = useT();
  const { back } = useNav();
  const [notShared, setNotShared] = useState(false);
  const { file, fail } = useFile(fileId, loadUrl ?? (() => fetchFileUrl(fileId)));

  if (file?.kind === 'image') {
    return <ZoomableImage uri={file.url} label={title} closeLabel={t('files.close')} onClose={back} onError={fail} />;
  }
  const pdf = file?.kind === 'pdf' ? file.bytes : null;
  async function share(bytes: Uint8Array): Promise<void> {
    const options = { mime: 'application/pdf', uti: 'com.adobe.pdf', title };
    setNotShared(!(await shareFile(pdfShareName(title, safeId(fileId)), bytes, options)));
  }
  return (
    <View style={styles.screen}>
      <PulseCanvas />
      <ModalSafeArea edges={['top', 'bottom']} style={styles.fill}>
        <View style={styles.bar}>
          <TitleBar
            title={title ?? t('files.attachment')}
            onBack={back}
            backLabel={t('common.back')}
            trailing={
              shareable && pdf ? (
                <RoundIcon icon="share" accessibilityLabel={t('files.share')} onPress={() => void share(pdf)} />
              ) : null
            }
          />
          {notShared && <ErrorBanner text={t('paper.not_shared')} />}
        </View>
        {pdf ? <PdfView bytes={pdf} onError={fail} /> : <Middle file={file} id={safeId(fileId)} onFail={fail} />}
      </ModalSafeArea>
    </View>
  );
}

function Middle({ file, id, onFail }: { file: FileLoad | null; id: string; onFail: () => void }) {
  const t = useT();
  if (!file) {
    return (
      <View style={styles.middle}>
        <ActivityIndicator color={tokens.textColors.secondary} />
      </View>
    );
  }
  const open = async () => {
    if (file.kind === 'excel' && !(await openExcel(file.bytes, file.ext, id))) onFail();
  };
  const isExcel = file.kind === 'excel';
  return (
    <View style={styles.middle}>
      <Text variant="body" accessibilityRole={isExcel ? 'text' : 'alert'} style={styles.words}>
        {t(isExcel ? 'files.excel_body' : 'files.could_not_open')}
      </Text>
      {isExcel && (
        <View style={styles.wide}>
          <PulseCta label={t('files.open_file')} onPress={() => void open()} />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: '#FFFFFF' },
  fill: { flex: 1 },
  bar: { paddingHorizontal: 16 },
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 20, padding: 24 },
  words: { color: tokens.textColors.secondary, textAlign: 'center' },
  wide: { alignSelf: 'stretch' },
});
