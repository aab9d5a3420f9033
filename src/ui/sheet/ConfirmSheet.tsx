import { StyleSheet } from 'react-native';

import { GhostButton } from '@/ui/button/GhostButton';
import { PulseCta } from '@/ui/button/PulseCta';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { PulseSheet } from './PulseSheet';
import { SheetBody } from './SheetBody';

interface Props {
  visible: boolean;
  title: string;
  body: string;
  /** On the button that does it. */
  confirm: string;
  cancel: string;
  onConfirm: () => void;
  onClose: () => void;
  onClosed?: () => void;
}

/** Asks before something is done. */
export function ConfirmSheet({ visible, title, body, confirm, cancel, onConfirm, onClose, onClosed }: Props) {
  return (
    <PulseSheet visible={visible} accessibilityLabel={title} onClose={onClose} onClosed={onClosed}>
      <SheetBody>
        <Text variant="sheetTitle" accessibilityRole="header" style={styles.title}>
          {title}
        </Text>
        <Text variant="para" style={styles.body}>
          {body}
        </Text>
        <PulseCta label={confirm} onPress={onConfirm} />
        <GhostButton label={cancel} onPress={onClose} />
      </SheetBody>
    </PulseSheet>
  );
}

const styles = StyleSheet.create({
  title: { color: tokens.textColors.primary },
  body: { color: tokens.textColors.secondary, marginBottom: 6 },
});
