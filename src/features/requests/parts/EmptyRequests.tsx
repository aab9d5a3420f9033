/*
 * Shows a blue inbox card with up to two buttons beneath it, using words and handlers that the
 * caller supplies; a button whose label is null, missing or empty is left out, so its handler
 * can't be reached from here.
 */
import { StyleSheet, View } from 'react-native';

import { GhostButton } from '@/ui/button/GhostButton';
import { PulseCta } from '@/ui/button/PulseCta';
import { StateCard } from '@/ui/status/StateCard';

interface Props {
  title: string;
  body: string;
  primary?: string | null;
  secondary?: string | null;
  onPrimary: () => void;
  onSecondary: () => void;
}

/** The employee has never asked for anything. */
export function EmptyRequests({ title, body, primary, secondary, onPrimary, onSecondary }: Props) {
  return (
    <View style={styles.page}>
      <StateCard icon="inbox" tone="blue" title={title} body={body} />
      {primary ? <PulseCta label={primary} onPress={onPrimary} /> : null}
      {secondary ? <GhostButton label={secondary} onPress={onSecondary} /> : null}
    </View>
  );
}

const styles = StyleSheet.create({ page: { gap: 14, marginTop: 12 } });
