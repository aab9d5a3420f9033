import { StyleSheet, View } from 'react-native';

import { GhostButton } from '@/ui/button/GhostButton';
import { PulseCta } from '@/ui/button/PulseCta';
import type { IconName } from '@/ui/icon/glyphs';
import { Halo } from '@/ui/page/Halo';
import { PulseSheet } from '@/ui/sheet/PulseSheet';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { BusyLine } from './BusyLine';
import { useWhileLeaving } from './useWhileLeaving';

interface Props {
  visible: boolean;
  title: string;
  body?: string | null;
  confirm?: string | null;
  cancel?: string | null;
  /** While it runs there are no buttons, so that nothing is confirmed twice. */
  busy?: string | null;
  /** An icon on top, and everything centred under it. */
  halo?: IconName | null;
  /** What is confirmed takes something away. */
  danger?: boolean;
  onConfirm: () => void;
  onClose: () => void;
}

/** Asks before something is done, and stays while it is done. */
export function ConfirmSheet({ visible, onConfirm, onClose, ...words }: Props) {
  const { title, body, confirm, cancel, busy, halo, danger } = useWhileLeaving(visible, words);
  const align = halo ? styles.centred : null;
  return (
    <PulseSheet visible={visible} onClose={onClose} accessibilityLabel={title}>
      <View style={styles.column}>
        {halo ? <Halo icon={halo} tone="stone" /> : null}
        <Text variant="sheetTitle" accessibilityRole="header" style={[styles.title, align]}>
          {title}
        </Text>
        {body ? (
          <Text variant="para" style={[styles.body, align]}>
            {body}
          </Text>
        ) : null}
        {busy ? (
          <BusyLine text={busy} />
        ) : (
          <>
            {confirm && danger ? <GhostButton danger label={confirm} onPress={onConfirm} /> : null}
            {confirm && !danger ? <PulseCta label={confirm} onPress={onConfirm} /> : null}
            {cancel ? <GhostButton label={cancel} onPress={onClose} /> : null}
          </>
        )}
      </View>
    </PulseSheet>
  );
}

const styles = StyleSheet.create({
  column: { gap: 12, paddingTop: 8, paddingBottom: 12, paddingHorizontal: 20 },
  title: { color: tokens.textColors.primary },
  body: { color: tokens.textColors.secondary },
  centred: { textAlign: 'center' },
});
