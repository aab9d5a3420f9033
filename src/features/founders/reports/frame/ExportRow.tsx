/*
 * Draws a row of buttons for viewing, exporting and saving a report, with an error line below. It
 * starts nothing itself: busy and message come from the caller's export, and each press goes to a
 * callback.
 */
import { StyleSheet, View } from 'react-native';

import { ErrorLine } from '@/ui/form/ErrorLine';

import { useBoardCopy } from '../../copy/useBoardCopy';
import type { Export } from '../../exports/useExport';
import { LineButton } from '../../kit/LineButton';

interface Props extends Pick<Export, 'busy' | 'message'> {
  onExcel: () => void;
  onPdf: () => void;
  /**
   * Leaving out this callback or the next removes its button.
   */
  onSave?: () => void;
  onView?: () => void;
  /** There is an answer to print. The server makes the workbook without one. */
  ready: boolean;
}

/** The ways to take a report along. */
export function ExportRow({ busy, message, onExcel, onPdf, onSave, onView, ready }: Props) {
  const { t, r } = useBoardCopy();
  // The two exports lock each other: while one is busy the other is disabled, and so is the view.
  // View and PDF also wait for ready, Excel does not. Saving is not held back by either.
  return (
    <View style={{ marginTop: 14 }}>
      <View style={styles.row}>
        {onView && (
          <LineButton
            icon="eye"
            label={t('founders.export_view')}
            a11y={t('founders.export_view_a11y')}
            disabled={!ready || busy !== null}
            onPress={onView}
          />
        )}
        <LineButton
          icon="down"
          label={t('founders.export_excel')}
          busy={busy === 'xlsx'}
          disabled={busy === 'pdf'}
          onPress={onExcel}
        />
        <LineButton
          icon="doc"
          label={t('founders.export_pdf')}
          busy={busy === 'pdf'}
          disabled={!ready || busy === 'xlsx'}
          onPress={onPdf}
        />
        {onSave && (
          <LineButton icon="repeat" label={t('founders.save')} a11y={t('founders.save_report')} onPress={onSave} />
        )}
      </View>
      {message && <ErrorLine text={r(message)} />}
    </View>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row', gap: 8 } });
