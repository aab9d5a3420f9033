/*
 * Draws filter chips that scroll sideways, and a spinner at the end of the bar while busy. The
 * spinner stands outside the scrolling part, so it stays in sight however many chips there are.
 */
import { ActivityIndicator, ScrollView, StyleSheet, View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { pageInset } from '@/ui/dock/pageInset';
import { tokens } from '@/ui/theme/tokens';

import { ChoiceChip, type ChoiceChipProps } from '../../kit/ChoiceChip';

export interface FilterChip extends ChoiceChipProps {
  /**
   * Taken out before the rest is spread on ChoiceChip, as React keeps the key for itself. It must
   * be unique within the bar.
   */
  readonly key: string;
}

/** What a report is narrowed by. It stays at the top while the report scrolls. */
export function FilterBar({ chips, busy }: { chips: readonly FilterChip[]; busy: boolean }) {
  const t = useT();
  return (
    <View style={styles.bar}>
      <ScrollView
        horizontal
        keyboardShouldPersistTaps="handled"
        showsHorizontalScrollIndicator={false}
        style={styles.scroll}
        contentContainerStyle={styles.chips}
      >
        {chips.map(({ key, ...chip }) => (
          <ChoiceChip key={key} {...chip} />
        ))}
      </ScrollView>
      {busy && (
        <ActivityIndicator
          size="small"
          accessibilityLabel={t('founders.loading')}
          color={textColors.secondary}
          style={styles.busy}
        />
      )}
    </View>
  );
}

const { textColors, surfaces } = tokens;
const side = pageInset.paddingHorizontal;
/**
 * The negative margin cancels the page's inset, so the background reaches the edges; the chips and
 * the spinner add the same width back for themselves.
 */
const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    marginHorizontal: -side,
    marginBottom: 8,
    paddingVertical: 6,
    backgroundColor: surfaces.canvas,
  },
  scroll: { flex: 1 },
  chips: { gap: 6, paddingHorizontal: side },
  busy: { marginEnd: side },
});
