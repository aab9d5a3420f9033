import { use, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { SlideInDown } from 'react-native-reanimated';

import { Overlay } from '@/platform/overlay/Overlay';
import { SheetsHidden } from '@/ui/pulse/SheetsHidden';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  label: string | undefined;
  /** The back button, or Escape. */
  onClose: () => void;
  children: ReactNode;
}

const slideIn = SlideInDown.duration(tokens.motion.duration.base);

/** A window over the whole screen, for as long as it is drawn. Like a sheet it disappears behind the lock by itself. */
export function FullWindow({ label, onClose, children }: Props) {
  const covered = use(SheetsHidden);
  return (
    <Overlay label={label} covered={covered} onRequestClose={onClose}>
      <View {...hidden(covered)} style={[styles.fill, covered && styles.covered]}>
        <Animated.View entering={slideIn} style={styles.fill}>
          {children}
        </Animated.View>
      </View>
    </Overlay>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 }, covered: { opacity: 0 } });
