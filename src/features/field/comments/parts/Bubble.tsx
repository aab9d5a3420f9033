import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { CommentView } from '../model/thread';

/** One comment. The viewer's own stand at the end side. */
export const Bubble = memo(function Bubble({ vm: { mine, who, body, time, queued } }: { vm: CommentView }) {
  return (
    <View
      accessible
      accessibilityLabel={joinA11y(who, body, time)}
      style={[styles.line, mine ? styles.own : null, queued && styles.queued]}
    >
      <View style={[styles.bubble, mine ? styles.ownBubble : styles.otherBubble]}>
        {who ? (
          <Text variant="caption" weight="semibold" style={styles.who}>
            {who}
          </Text>
        ) : null}
        <Text variant="body" style={styles.body}>
          {body}
        </Text>
      </View>
      {time ? (
        <Text variant="caption" style={styles.time}>
          {time}
        </Text>
      ) : null}
    </View>
  );
});

const { textColors, surfaces, tint, flatShadow } = tokens;
const styles = StyleSheet.create({
  line: { alignItems: 'flex-start', gap: 3 },
  own: { alignItems: 'flex-end' },
  queued: { opacity: 0.6 },
  bubble: { maxWidth: '86%', gap: 2, paddingVertical: 10, paddingHorizontal: 14, borderRadius: 18 },
  ownBubble: { backgroundColor: tint.blue },
  otherBubble: { backgroundColor: surfaces.card, boxShadow: flatShadow.hair },
  who: { color: textColors.blueInk },
  body: { color: textColors.primary },
  time: { paddingHorizontal: 6, color: textColors.secondary },
});
