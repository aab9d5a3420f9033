/*
 * Shows one of three faces for a reminder: a button, a spinner in a card or a note that it was
 * sent. It keeps no state, so the caller has to change the state after a press.
 */
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { GhostButton } from '@/ui/button/GhostButton';
import { ErrorLine } from '@/ui/form/ErrorLine';
import { PulseCard } from '@/ui/list/PulseCard';
import { Note } from '@/ui/status/Note';
import { tokens } from '@/ui/theme/tokens';

/**
 * The label serves all three states: button text, spoken text of the spinner, or title of the
 * note.
 */
interface Props {
  state: 'can' | 'sending' | 'sent';
  label: string;
  error: string | null;
  onPress: () => void;
}

/** Reminds somebody to go on learning. */
export function NudgeBlock({ state, label, error, onPress }: Props) {
  // Also hides an error that is still passed in, so success and failure never show together.
  const isSent = state === 'sent';
  return (
    <View style={styles.block}>
      {isSent && <Note tone="success" title={label} />}
      {state === 'sending' && (
        <PulseCard style={styles.busy}>
          <ActivityIndicator accessibilityLabel={label} color={tokens.textColors.secondary} />
        </PulseCard>
      )}
      {state === 'can' && <GhostButton icon="chat" label={label} onPress={onPress} />}
      {error && !isSent ? <ErrorLine text={error} /> : null}
    </View>
  );
}

const styles = StyleSheet.create({
  // with the gap of the list 20
  block: { marginTop: 8 },
  busy: { minHeight: 52, alignItems: 'center', justifyContent: 'center' },
});
