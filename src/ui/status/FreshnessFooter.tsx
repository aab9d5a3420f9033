import { Pressable, StyleSheet } from 'react-native';

import type { ViewContext } from '@/core/format/viewContext';
import { type Freshness, freshnessVM } from '@/core/sync/statusLines';
import { Text } from '@/ui/text/Text';
import { pressDim } from '@/ui/theme/pressDim';
import { tokens } from '@/ui/theme/tokens';

import { usePageAge } from './usePageAge';

interface Props {
  ctx: ViewContext;
  /** From `core/feature/freshness`; null draws nothing. */
  freshness: Freshness | null;
  onRetry: () => void;
}

/** Under a list: how old it is, unless the page's edge says so, and that a refresh has failed. */
export function FreshnessFooter({ ctx, freshness, onRetry }: Props) {
  const line = freshnessVM(ctx, freshness);
  const isSaidAbove = usePageAge() !== null;
  if (!line || (isSaidAbove && !line.retry)) return null;
  const text = [line.text, line.retry].filter(Boolean).join(' · ');
  const words = (
    <Text variant="caption" style={line.kind === 'warn' ? styles.warn : styles.quiet}>
      {text}
    </Text>
  );
  if (!line.retry) return words;
  return (
    <Pressable accessibilityRole="button" accessibilityLabel={text} onPress={onRetry} style={retry}>
      {words}
    </Pressable>
  );
}

const caption = { textAlign: 'center', paddingVertical: 14, paddingHorizontal: 16 } as const;
const styles = StyleSheet.create({
  quiet: { ...caption, color: tokens.textColors.secondary },
  warn: { ...caption, color: tokens.textColors.warningInk },
});
const retry = pressDim(0.6, null);
