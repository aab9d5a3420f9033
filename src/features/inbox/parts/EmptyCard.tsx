import { StyleSheet, View } from 'react-native';

import { StateCard } from '@/ui/status/StateCard';
import { joinA11y } from '@/ui/text/joinA11y';

interface Props {
  title: string;
  body?: string | null;
  /** Green when all is done. */
  tone: 'green' | 'stone';
}

/** There is nothing to show, and that is fine. */
export function EmptyCard({ title, body, tone }: Props) {
  return (
    <View accessible accessibilityLabel={joinA11y(title, body)} style={styles.card}>
      <StateCard icon={tone === 'green' ? 'check' : 'inbox'} tone={tone} title={title} body={body ?? undefined} />
    </View>
  );
}

const styles = StyleSheet.create({ card: { marginTop: 18 } });
