/*
 * Builds the page around a story: glow at the back, then the progress bars, a top row with brand
 * chip, scope and close button, an optional note, and the children in the space left. Moving and
 * closing are passed to the parent through callbacks, and nothing is stored here. The gestures are
 * attached to the story area alone, so the top row lies outside them.
 */
import { StatusBar } from 'expo-status-bar';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Press } from '@/ui/button/Press';
import { PulseIcon } from '@/ui/icon/PulseIcon';
import { Text } from '@/ui/text/Text';

import { Glow } from './Glow';
import { Segments } from './Segments';
import { type GlowColors, STORY } from './storyColors';
import { useStoryGestures } from './useStoryGestures';

/**
 * The texts and numbers around the story, ready to be shown.
 */
export interface StoryChrome {
  /**
   * Number of bars. With 0 no bar is drawn, but the line keeps its height, so the top row does not
   * jump when the stories arrive.
   */
  readonly count: number;
  /**
   * Counted from 0: with 2, the first three bars are lit.
   */
  readonly index: number;
  /**
   * Null leaves the chip out altogether.
   */
  readonly brandChip: string | null;
  /**
   * Its text element is drawn even when this is null, because it takes up the free width and so
   * keeps the close button at the far end.
   */
  readonly scope: string | null;
  readonly closeLabel: string;
  /** Below the top row. */
  readonly note: string | null;
}

interface Props {
  glow: GlowColors;
  chrome: StoryChrome;
  onNext: () => void;
  onPrev: () => void;
  onClose: () => void;
  /**
   * Without it the chip still names the brand, but it is disabled and loses its icon.
   */
  onBrand?: () => void;
  children: ReactNode;
}

/** The dark page of a story. It is there while nothing is to be told too, so that it can always be closed. */
export function StoryFrame({ glow, chrome, onNext, onPrev, onClose, onBrand, children }: Props) {
  // The page itself runs under the system bars so the glow reaches the edges; the insets are
  // applied to the column, with 10 more on each side.
  const { top, bottom } = useSafeAreaInsets();
  const gestures = useStoryGestures({ onNext, onPrev, onClose });
  const { count, index, brandChip, scope, closeLabel, note } = chrome;
  return (
    <View style={styles.page}>
      <StatusBar style="light" />
      <Glow colors={glow} />
      <View style={[styles.column, { paddingTop: top + 10, paddingBottom: bottom + 10 }]}>
        <Segments count={count} index={index} />
        <View style={styles.top}>
          {brandChip && (
            <Press accessibilityLabel={brandChip} disabled={!onBrand} dim={0.7} onPress={onBrand} style={styles.chip}>
              <Text narrow variant="caption" numberOfLines={1} style={styles.chipText}>
                {brandChip}
              </Text>
              {onBrand && <PulseIcon name="sliders" size={16} color={STORY.ink} />}
            </Press>
          )}
          <Text narrow variant="micro" numberOfLines={2} style={styles.scope}>
            {scope}
          </Text>
          <Press accessibilityLabel={closeLabel} dim={0.6} hitSlop={6} onPress={onClose} style={styles.close}>
            <PulseIcon name="cross" size={24} color={STORY.ink} />
          </Press>
        </View>
        {note && (
          <Text variant="caption" weight="semibold" style={styles.note}>
            {note}
          </Text>
        )}
        <View {...gestures} onAccessibilityEscape={onClose} style={styles.story}>
          {children}
        </View>
      </View>
    </View>
  );
}

/**
 * The chip may take 48% of the row at most, which leaves room for the scope and the close button
 * beside a long brand name. With its `hitSlop` of 6, the 40 by 44 close button answers to touches
 * on 52 by 56.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: STORY.ground },
  column: { flex: 1, gap: 10, paddingHorizontal: 16 },
  top: { flexDirection: 'row', alignItems: 'center', gap: 10, minHeight: 44 },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    flexShrink: 1,
    maxWidth: '48%',
    minHeight: 40,
    paddingHorizontal: 12,
    borderRadius: 20,
    backgroundColor: STORY.chip,
  },
  chipText: { flexShrink: 1, color: STORY.ink },
  scope: { flex: 1, color: STORY.ink2 },
  close: { width: 40, height: 44, alignItems: 'center', justifyContent: 'center' },
  note: { color: STORY.ink2 },
  // a slow second tap would select the words
  story: { flex: 1, userSelect: 'none' },
});
