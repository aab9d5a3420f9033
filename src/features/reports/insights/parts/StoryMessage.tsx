/*
 * Shows a spinner while figures load, and otherwise a title, an explanation and, where it can
 * help, a button to try again. The read status alone decides which of these appears.
 */
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import type { ViewContext } from '@/core/format/viewContext';
import type { ReadView } from '@/core/sync/pull/readState';
import { Press } from '@/ui/button/Press';
import { Text } from '@/ui/text/Text';

import { STORY } from './storyColors';

interface Props {
  ctx: ViewContext;
  status: ReadView['status'];
  onRetry: () => void;
}

/** In place of a story: the figures are on their way, or there are none. */
export function StoryMessage({ ctx, status, onRetry }: Props) {
  if (status === 'loading') {
    return (
      <View style={styles.middle}>
        <ActivityIndicator color={STORY.ink} accessibilityLabel={ctx.t('insights.loading')} />
      </View>
    );
  }
  // "ready" means empty here, as this stands in for a story. Statuses not named fall to "failed",
  // so a new one would show the failure texts. The kind is also part of the text keys: "offline"
  // reads `insights.offline_title` and `insights.offline_body`, so a new kind needs both.
  const kind = status === 'ready' ? 'empty' : status === 'offline_empty' ? 'offline' : 'failed';
  return (
    <View style={styles.middle}>
      <Text variant="stateTitle" accessibilityRole="header" style={styles.words}>
        {ctx.t(`insights.${kind}_title`)}
      </Text>
      <Text variant="para" style={styles.quiet}>
        {ctx.t(`insights.${kind}_body`)}
      </Text>
      {kind !== 'empty' && (
        <Press accessibilityLabel={ctx.t('insights.try_again')} dim={0.7} onPress={onRetry} style={styles.button}>
          <Text variant="body" weight="semibold" style={styles.words}>
            {ctx.t('insights.try_again')}
          </Text>
        </Press>
      )}
    </View>
  );
}

/**
 * Kept apart because `quiet` spreads it inside the same object. `as const` keeps "center" a
 * literal type, which the style types require.
 */
const words = { color: STORY.ink, textAlign: 'center' } as const;
const styles = StyleSheet.create({
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 12, padding: 12 },
  words,
  quiet: { ...words, color: STORY.ink2 },
  button: {
    minHeight: 48,
    justifyContent: 'center',
    paddingHorizontal: 22,
    borderRadius: 24,
    backgroundColor: STORY.chip,
  },
});
