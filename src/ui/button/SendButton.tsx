import { StyleSheet, View } from 'react-native';

import { useDir } from '@/core/format/direction';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { useIsPicking } from '@/ui/pick/runningPicks';
import { tokens } from '@/ui/theme/tokens';

import { Press } from './Press';

interface Props {
  label: string;
  /** There is something to send. */
  ready: boolean;
  busy: boolean;
  onPress: () => void;
}

/** The round button at the end of a line in which somebody writes. */
export function SendButton({ label, ready, busy: isSending, onPress }: Props) {
  const mirrored = useDir() === 'rtl';
  const isPicking = useIsPicking();
  const busy = isSending || isPicking;
  return (
    <Press
      accessibilityLabel={label}
      aria-busy={busy}
      disabled={!ready || busy}
      dim={0.7}
      onPress={onPress}
      style={[styles.round, !ready && styles.off, busy && styles.busy]}
    >
      <View style={mirrored && styles.mirrored}>
        <LeaveIcon name="send" color={ready ? tokens.textColors.onFill : tokens.control.disabledInk} />
      </View>
    </Press>
  );
}

const styles = StyleSheet.create({
  round: {
    width: 44,
    height: 44,
    borderRadius: 22,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: tokens.flat.charcoal,
  },
  off: { backgroundColor: tokens.control.disabledFill },
  busy: { opacity: 0.7 },
  mirrored: { transform: [{ scaleX: -1 }] },
});
