/*
 * Tells in a card why a read failed, and offers another try where that can help. `isNotFounder`
 * splits the errors in two: a refusal gets its own words and no retry, while the rest get the
 * caller's sentence followed by one that depends on the connection.
 */
import { StyleSheet } from 'react-native';

import { useT } from '@/core/lang/useT';
import { useIsOnline } from '@/core/sync/syncStore';
import { lostWords } from '@/ui/status/lostWords';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { isNotFounder } from '../data/get';
import { Card } from './Card';
import { WordButton } from './WordButton';

interface Props {
  /**
   * Null does not hide the card. The caller decides whether it is drawn, as `Loaded` does by
   * checking the error first.
   */
  error: Error | null;
  onRetry: () => void;
  /** What could not be loaded. */
  failed: string;
  /** What a 404 means where it does not mean "for founders only". */
  notFound?: string;
}

export function LoadError({ error, onRetry, failed, notFound }: Props) {
  const t = useT();
  const isGone = isNotFounder(error);
  // Read on each render, so the advice changes with the connection while the card is showing.
  const lost = lostWords(useIsOnline());
  return (
    <Card style={styles.card}>
      <Text variant="meta" accessibilityRole="alert" style={styles.text}>
        {isGone ? (notFound ?? t('founders.access_denied')) : [failed, ' ', t(lost.body)]}
      </Text>
      {!isGone && <WordButton label={t('founders.retry')} onPress={onRetry} />}
    </Card>
  );
}

const styles = StyleSheet.create({ card: { gap: 8, marginBottom: 12 }, text: { color: tokens.textColors.secondary } });
