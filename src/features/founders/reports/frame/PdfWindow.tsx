/*
 * Opens a full window that prints a report and shows it as a PDF, with buttons to share it as
 * Excel or PDF. PdfWindow only sets the frame; Viewer holds the state, which lasts as long as it
 * is mounted. The bytes that usePrinted gets by way of load decide what is drawn: the pages, a
 * spinner or a failure. The sharing belongs to the caller, whose busy and message come in as
 * props.
 */
import { useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { Press } from '@/ui/button/Press';
import { ErrorLine } from '@/ui/form/ErrorLine';
import { ModalSafeArea } from '@/ui/page/ModalSafeArea';
import { FullWindow } from '@/ui/paper/FullWindow';
import { PdfView } from '@/ui/paper/PdfView';
import { usePrinted } from '@/ui/paper/usePrinted';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { useBoardCopy } from '../../copy/useBoardCopy';
import type { Export } from '../../exports/useExport';
import { LineButton } from '../../kit/LineButton';

interface Props extends Pick<Export, 'busy' | 'message'> {
  title: string;
  /** The paper to show. It is printed anew each time the window opens. */
  load: () => Promise<{ readonly html: string; readonly name: string }>;
  onClose: () => void;
  onExcel: () => void;
  onPdf: () => void;
}

/** A report as its paper, for as long as this is drawn. */
export const PdfWindow = (props: Props) => (
  <FullWindow label={props.title} onClose={props.onClose}>
    <Viewer {...props} />
  </FullWindow>
);

function Viewer({ title, load, busy, message, onClose, onExcel, onPdf }: Props) {
  const { t, r } = useBoardCopy();
  // Null while printing. A result without bytes means that printing failed.
  const printed = usePrinted(load);
  // Set when the view cannot show the bytes, and not reset here: a new try needs the window to be
  // opened again.
  const [isBroken, setBroken] = useState(false);
  // Stays at 1 of 1 until the view reports its pages. For a single page the counter is empty, but
  // its box remains, so the title does not shift.
  const [page, setPage] = useState({ n: 1, of: 1 });
  const [isBare, setBare] = useState(false);
  // One null for three cases: still printing, printing failed, and the view failed. The body tells
  // them apart by printed, which is null only in the first.
  const bytes = printed && !isBroken ? printed.bytes : null;
  // Bare hides the head and the foot, but not without bytes, as the close button is in the head.
  // If the view fails after a tap has hidden them, bytes turns null and they come back.
  const hasChrome = !isBare || !bytes;
  // A tap on the pages toggles the head and the foot, while scrolling brings them back. The share
  // buttons lock each other through busy and do not wait for the print shown here.
  return (
    <ModalSafeArea style={styles.screen}>
      {hasChrome && (
        <View style={styles.head}>
          <Press
            accessibilityLabel={t('founders.viewer_close')}
            hitSlop={12}
            dim={0.8}
            onPress={onClose}
            style={styles.close}
          >
            <Text variant="label" style={styles.closeLabel}>
              {t('founders.viewer_close')}
            </Text>
          </Press>
          <Text variant="label" numberOfLines={1} accessibilityRole="header" style={styles.title}>
            {title}
          </Text>
          <Text variant="caption" style={styles.page}>
            {page.of > 1 ? t('founders.viewer_page', page) : ''}
          </Text>
        </View>
      )}
      <View style={styles.body}>
        {bytes && (
          <PdfView
            bytes={bytes}
            onPage={setPage}
            onError={() => setBroken(true)}
            onTap={() => setBare(!isBare)}
            onScroll={() => setBare(false)}
          />
        )}
        {!bytes && (
          <View style={styles.middle}>
            {printed === null ? (
              <ActivityIndicator color={textColors.secondary} />
            ) : (
              <Text variant="body" accessibilityRole="alert" style={styles.failed}>
                {t('founders.viewer_failed')}
              </Text>
            )}
          </View>
        )}
      </View>
      {hasChrome && (
        <View style={styles.foot}>
          <View style={styles.buttons}>
            <LineButton
              icon="down"
              label={t('founders.viewer_share_excel')}
              busy={busy === 'xlsx'}
              disabled={busy === 'pdf'}
              onPress={onExcel}
            />
            <LineButton
              icon="share"
              label={t('founders.viewer_share_pdf')}
              busy={busy === 'pdf'}
              disabled={busy === 'xlsx'}
              onPress={onPdf}
            />
          </View>
          {message && <ErrorLine text={r(message)} />}
        </View>
      )}
    </ModalSafeArea>
  );
}

/**
 * Viewer reads this only when it renders, after the module has loaded, so it may stand below it;
 * styles needs it first.
 */
const { textColors, surfaces } = tokens;
const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: surfaces.canvas },
  head: { flexDirection: 'row', alignItems: 'center', gap: 10, padding: 12 },
  close: {
    minWidth: 96,
    minHeight: 48,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 16,
    borderWidth: 1,
    borderColor: textColors.redInk,
    borderRadius: 24,
  },
  closeLabel: { color: textColors.redInk },
  title: { flex: 1, textAlign: 'center', color: textColors.primary },
  // as wide as the button, so that the title stays in the middle
  page: { minWidth: 60, textAlign: 'center', fontVariant: ['tabular-nums'], color: textColors.secondary },
  body: { flex: 1 },
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 24 },
  failed: { textAlign: 'center', color: textColors.secondary },
  foot: { padding: 12 },
  buttons: { flexDirection: 'row', gap: 10 },
});
