import { useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import type { ViewContext } from '@/core/format/viewContext';
import { GhostButton } from '@/ui/button/GhostButton';
import { ModalSafeArea } from '@/ui/page/ModalSafeArea';
import { TitleBar } from '@/ui/page/TitleBar';
import { ErrorBanner } from '@/ui/status/ErrorBanner';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { FullWindow } from './FullWindow';
import { PdfView } from './PdfView';
import { sharePdfFile, type ShareOutcome } from './printPdf';
import { ShareButton } from './ShareButton';
import { usePrinted } from './usePrinted';

export interface ReportDocument {
  readonly html: string;
  /** Of the PDF file. */
  readonly name: string;
  /** Of the dialog in which it is shared. */
  readonly title: string;
}

interface Props {
  ctx: ViewContext;
  title: string;
  build: () => Promise<ReportDocument>;
  /** Shares the same report as the server's workbook. */
  excel: (() => Promise<ShareOutcome>) | null;
  onClose: () => void;
}

type Way = 'pdf' | 'excel';

function Viewer({ ctx, title, build, excel, onClose, onRetry }: Props & { onRetry: () => void }) {
  const printed = usePrinted(build);
  const [unreadable, setUnreadable] = useState(false);
  const [busy, setBusy] = useState<Way | null>(null);
  const [outcome, setOutcome] = useState<ShareOutcome | null>(null);
  const broken = printed === false || unreadable;

  async function share(way: Way, run: () => Promise<ShareOutcome>): Promise<void> {
    setBusy(way);
    setOutcome(null);
    setOutcome(await run().catch(() => 'failed' as const));
    setBusy(null);
  }
  return (
    <ModalSafeArea style={styles.screen}>
      <View style={styles.side}>
        <TitleBar title={title} onBack={onClose} backLabel={ctx.t('common.back')} />
      </View>
      {broken && (
        <View style={styles.middle}>
          <Text variant="body" accessibilityRole="alert" style={styles.why}>
            {ctx.t(unreadable ? 'paper.not_shown' : 'paper.not_made')}
          </Text>
          <GhostButton label={ctx.t('today.try_again')} icon="refresh" onPress={onRetry} />
        </View>
      )}
      {!broken && !printed && (
        <View style={styles.middle}>
          <ActivityIndicator color={tokens.textColors.secondary} />
        </View>
      )}
      {!broken && printed && <PdfView bytes={printed.bytes} onError={() => setUnreadable(true)} />}
      <View style={[styles.side, styles.foot]}>
        {outcome === 'failed' && <ErrorBanner text={ctx.t('paper.not_shared')} />}
        {outcome === 'offline' && <ErrorBanner text={ctx.t('paper.excel_needs_internet')} />}
        <View style={styles.buttons}>
          <ShareButton
            label={ctx.t('paper.share_pdf')}
            busy={busy === 'pdf'}
            disabled={!printed || busy === 'excel'}
            onPress={() => printed && void share('pdf', () => sharePdfFile(printed.file, printed.made.title))}
          />
          {excel && (
            <ShareButton
              label={ctx.t('paper.share_excel')}
              busy={busy === 'excel'}
              disabled={busy === 'pdf'}
              onPress={() => void share('excel', excel)}
            />
          )}
        </View>
      </View>
    </ModalSafeArea>
  );
}

/** Shows a report as the PDF that it is shared as. */
export function ReportViewer({ visible, ...viewer }: Props & { visible: boolean }) {
  const [tries, setTries] = useState(0);
  if (!visible) return null;
  return (
    <FullWindow label={viewer.title} onClose={viewer.onClose}>
      <Viewer key={tries} {...viewer} onRetry={() => setTries(tries + 1)} />
    </FullWindow>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: tokens.surfaces.canvas },
  side: { paddingHorizontal: 16 },
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 16, padding: 24 },
  why: { color: tokens.textColors.secondary, textAlign: 'center' },
  foot: { gap: 10, paddingVertical: 12 },
  buttons: { flexDirection: 'row', gap: 10 },
});
