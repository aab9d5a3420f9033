/*
 * Reads an exported workbook and shows it as an HTML page in a full window, with a share button at
 * the foot. The hook fetches the bytes, turns them into sheets and then into HTML, and answers
 * null while that runs, false when it failed, or the HTML. The component picks its middle part
 * from that one value. The counter of tries links the two: raising it starts a new load and makes
 * the earlier answer count as none.
 */
import { useEffect, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { plain } from '@/core/format/numbers';
import type { ViewContext } from '@/core/format/viewContext';
import { frames } from '@/platform/frames/frames';
import { getWebView } from '@/platform/web-view/getWebView';
import { GhostButton } from '@/ui/button/GhostButton';
import { PulseCta } from '@/ui/button/PulseCta';
import { ModalSafeArea } from '@/ui/page/ModalSafeArea';
import { TitleBar } from '@/ui/page/TitleBar';
import { FullWindow } from '@/ui/paper/FullWindow';
import { hardenedWebViewProps } from '@/ui/paper/loadPdfPage';
import { useExportPorts } from '@/ui/paper/useExportPorts';
import { ErrorBanner } from '@/ui/status/ErrorBanner';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { type ExportJobFile, isPdfFile, loadExportBytes } from '../data/exportJobs';
import { PREVIEW_MAX_COLS, PREVIEW_MAX_ROWS, readXlsxSheets } from '../data/readSheets';
import { useShareExport } from '../data/useShareExport';
import { previewHtml } from '../model/previewHtml';

/** The first row is the head. */
const PREVIEW_ROWS_SHOWN = PREVIEW_MAX_ROWS - 1;

/**
 * A PDF has no preview here, and neither has a platform where getWebView gives null. A null file
 * is refused first, so isPdfFile gets a real one.
 */
export const canPreview = (file: ExportJobFile | null): boolean =>
  file !== null && !isPdfFile(file) && getWebView() !== null;

/** The page of a workbook; false when it cannot be shown. */
function usePreviewPage(ctx: ViewContext, file: ExportJobFile, tries: number): string | false | null {
  const ports = useExportPorts();
  // The answer is kept with the number of the try it came from, so that an answer to an earlier
  // try can be told apart.
  const [page, setPage] = useState<{ readonly of: number; readonly html: string | false } | null>(null);
  const { lang, t } = ctx;
  useEffect(() => {
    // One flag for each run of the effect. A slow load that was overtaken finds its own flag
    // lowered and cannot overwrite the newer answer.
    let isWanted = true;
    async function load(): Promise<string | false> {
      const bytes = await loadExportBytes(ports(), file);
      // Text in place of bytes means there is nothing to read, so it ends as false, like an error
      // that is thrown.
      if (typeof bytes === 'string') return false;
      // reading holds the app up for a moment, so what says "opening" is drawn first
      await new Promise<void>((resolve) => frames.next(() => frames.idle(resolve)));
      // The head is not counted as a row of data: with a limit of 50 rows the note would say 49.
      // Columns have no such head, so their limit is used whole.
      const note = t('reports.preview_truncated', { n: plain(PREVIEW_ROWS_SHOWN), columns: PREVIEW_MAX_COLS });
      return previewHtml(await readXlsxSheets(bytes), lang, note);
    }
    // The catch stands before the then, so a failure also reaches setPage, as false. Otherwise the
    // page would stay null and the spinner would never end.
    void load()
      .catch(() => false as const)
      .then((html) => isWanted && setPage({ of: tries, html }));
    return () => {
      isWanted = false;
    };
  }, [ports, file, lang, t, tries]);
  // After a failed first try the state is { of: 0, html: false }. A tap on "try again" makes tries
  // 1, and since 0 is not 1 this gives null at once: the spinner is back before the new load has
  // answered.
  return page?.of === tries ? page.html : null;
}

interface Props {
  ctx: ViewContext;
  file: ExportJobFile;
  title: string;
  onClose: () => void;
}

/** A look into the workbook before it is shared. */
export function FilePreview({ ctx, file, title, onClose }: Props) {
  const [tries, setTries] = useState(0);
  // React calls getWebView once, on the first render, and keeps what it returns. Calling it here
  // by hand would be wrong for a function component, which useState would take for an initializer
  // and run.
  const [WebView] = useState(getWebView);
  const html = usePreviewPage(ctx, file, tries);
  const { busy, failed, shareFile } = useShareExport();
  return (
    <FullWindow label={title} onClose={onClose}>
      <ModalSafeArea style={styles.screen}>
        <View style={styles.side}>
          <TitleBar title={title} onBack={onClose} backLabel={ctx.t('common.back')} />
        </View>
        {html && WebView ? (
          <WebView {...hardenedWebViewProps({ html })} style={styles.page} />
        ) : (
          <View style={styles.middle}>
            {html === null && <ActivityIndicator color={tokens.textColors.secondary} />}
            <Text variant="body" accessibilityRole={html === null ? undefined : 'alert'} style={styles.words}>
              {ctx.t(html === null ? 'reports.preview_opening' : 'reports.preview_failed')}
            </Text>
            {html !== null && (
              <GhostButton icon="refresh" label={ctx.t('reports.try_again')} onPress={() => setTries(tries + 1)} />
            )}
          </View>
        )}
        <View style={[styles.side, styles.foot]}>
          {failed && <ErrorBanner text={ctx.t('reports.share_failed')} />}
          <PulseCta icon="share" label={ctx.t('reports.share_file')} busy={busy} onPress={() => void shareFile(file)} />
        </View>
      </ModalSafeArea>
    </FullWindow>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: tokens.surfaces.canvas },
  side: { paddingHorizontal: 16 },
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 16, padding: 24 },
  words: { color: tokens.textColors.secondary, textAlign: 'center' },
  page: { flex: 1, backgroundColor: tokens.surfaces.card },
  foot: { gap: 10, paddingVertical: 12 },
});
