import { StyleSheet, View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { Press } from '@/ui/button/Press';
import type { IconName } from '@/ui/icon/glyphs';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { ExportKind } from '../../exports/useExport';
import { Icon } from '../../kit/Icon';
import { LineButton } from '../../kit/LineButton';

interface Props {
  /** What is being made. */
  busy: ExportKind | null;
  /** Files that the assistant makes cannot be asked for now. */
  filesWaiting?: boolean;
  /** There is something in it for a file. */
  exportable?: boolean;
  onExcel: () => void;
  onSlides: () => void;
  onPdf: () => void;
  onTask: () => void;
}

/** What can be done with an answer. */
export function AnswerActions({ busy, filesWaiting = false, exportable = true, ...on }: Props) {
  const t = useT();
  const stateOf = (kind: ExportKind) => ({ busy: busy === kind, disabled: busy !== null && busy !== kind });
  const [xlsx, pptx, pdf] = [stateOf('xlsx'), stateOf('pptx'), stateOf('pdf')];
  return (
    <View style={styles.row}>
      {exportable && (
        <>
          <LineButton
            icon="down"
            label={t('founders.export_excel')}
            {...xlsx}
            disabled={xlsx.disabled || filesWaiting}
            onPress={on.onExcel}
          />
          <LineButton
            icon="doc"
            label={t('founders.ask_slides')}
            {...pptx}
            disabled={pptx.disabled || filesWaiting}
            onPress={on.onSlides}
          />
          <LineButton icon="doc" label={t('founders.export_pdf')} {...pdf} onPress={on.onPdf} />
        </>
      )}
      <SoftButton icon="plus" label={t('founders.act_task')} onPress={on.onTask} />
    </View>
  );
}

const SoftButton = ({ icon, label, onPress }: { icon: IconName; label: string; onPress: () => void }) => (
  <Press accessibilityLabel={label} dim={0.8} onPress={onPress} style={styles.soft}>
    <Icon name={icon} size={16} color={tokens.textColors.primary} />
    <Text variant="caption" numberOfLines={1} narrow style={styles.label}>
      {label}
    </Text>
  </Press>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 8 },
  soft: {
    flex: 1,
    minWidth: 0,
    minHeight: 52,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 3,
    paddingHorizontal: 4,
    borderRadius: 14,
    backgroundColor: tokens.surfaces.sunken,
  },
  label: { textAlign: 'center', color: tokens.textColors.primary },
});
