/*
 * Draws a small pressable line of words, with an optional icon before it and, for links that
 * unfold something, a chevron after it. One tone gives the ink of all these parts. Whether the
 * panel is open is the caller's state, which a press does not change by itself.
 */
import { StyleSheet } from 'react-native';

import { Press } from '@/ui/button/Press';
import type { GlassIconName } from '@/ui/looks/glass/glassGlyphs';
import { GlassIcon } from '@/ui/looks/glass/GlassIcon';
import { Text } from '@/ui/text/Text';

import { type Tone, TONES } from './ink';

interface Props {
  label: string;
  icon?: GlassIconName;
  tone?: Tone;
  /** In place of the label, for a screen reader. */
  says?: string;
  /** For a link that unfolds a panel under itself: whether that panel is open. */
  open?: boolean;
  onPress: () => void;
}

/**
 * `open` has three cases: left out, there is no chevron and no expanded state for a screen reader;
 * false points the chevron down; true points it up.
 */
export function TextLink({ label, icon, tone = 'blue', says = label, open, onPress }: Props) {
  const color = TONES[tone].fg;
  return (
    <Press accessibilityLabel={says} aria-expanded={open} hitSlop={6} dim={0.6} onPress={onPress} style={styles.link}>
      {icon && <GlassIcon name={icon} size={15} color={color} />}
      <Text variant="meta" weight="bold" style={[styles.label, { color }]}>
        {label}
      </Text>
      {open !== undefined && <GlassIcon name={open ? 'chevron-up' : 'chevron-down'} size={14} color={color} />}
    </Press>
  );
}

const styles = StyleSheet.create({
  link: { flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', gap: 5, minHeight: 32 },
  label: { flexShrink: 1 },
});
