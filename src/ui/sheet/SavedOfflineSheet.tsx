import { StyleSheet, View } from 'react-native';

import { GhostButton } from '@/ui/button/GhostButton';
import { PulseCta } from '@/ui/button/PulseCta';
import { PulseIcon } from '@/ui/icon/PulseIcon';
import { Text } from '@/ui/text/Text';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

import { PulseSheet } from './PulseSheet';
import { SheetBody } from './SheetBody';

interface Props {
  visible: boolean;
  title: string;
  body: string;
  done: string;
  /** On the button that shows what was saved; without a label there is none. */
  view?: string;
  /** Also when the sheet is sent away. */
  onDone: () => void;
  onView?: () => void;
}

/** It is on the phone, and goes out by itself later. */
export function SavedOfflineSheet({ visible, title, body, done, view, onDone, onView }: Props) {
  return (
    <PulseSheet visible={visible} accessibilityLabel={title} onClose={onDone}>
      <SheetBody>
        <View {...hidden()} style={styles.badge}>
          <PulseIcon name="clock" size={30} color={tokens.textColors.onFill} />
        </View>
        <Text variant="stateTitle" accessibilityRole="header" style={styles.title}>
          {title}
        </Text>
        <Text variant="para" style={styles.body}>
          {body}
        </Text>
        <PulseCta label={done} onPress={onDone} />
        {view ? <GhostButton label={view} onPress={() => onView?.()} /> : null}
      </SheetBody>
    </PulseSheet>
  );
}

const styles = StyleSheet.create({
  badge: {
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
    width: 60,
    height: 60,
    borderRadius: 30,
    backgroundColor: tokens.surfaces.trust,
  },
  title: { color: tokens.textColors.primary, textAlign: 'center' },
  body: { color: tokens.textColors.secondary, textAlign: 'center', marginBottom: 6 },
});
