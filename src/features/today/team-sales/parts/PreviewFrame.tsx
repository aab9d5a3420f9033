/*
 * Draws the shell around the sales card: heading and side tabs in one row, the span tabs below,
 * then whatever the caller puts inside. Either switch is left out when its tabs are null.
 */
import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';

import { PulseCard } from '@/ui/list/PulseCard';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { Span } from '../data/useSalesPreview';
import type { SalesPreview, Side } from '../model/salesPreview';
import { SideSwitch } from './SideSwitch';

/**
 * The frame itself calls just `onSide` and `onSpan`.
 */
export interface PreviewHandlers {
  readonly onSide: (side: Side) => void;
  readonly onSpan: (span: Span) => void;
  readonly onOpen: (target: string) => void;
  readonly onRetry: () => void;
}

/**
 * Picks only members common to all kinds of `SalesPreview`, so the frame need not know which one
 * it holds.
 */
type Props = PropsWithChildren<Pick<SalesPreview, 'title' | 'tabs' | 'spans'> & { h: PreviewHandlers }>;

/** The card in all its states: what was picked can be changed in each of them. */
export const PreviewFrame = ({ title, tabs, spans, h, children }: Props) => (
  <PulseCard style={styles.card}>
    <View style={styles.top}>
      <Text variant="heading" accessibilityRole="header" numberOfLines={2} style={styles.title}>
        {title}
      </Text>
      {tabs && <SideSwitch tabs={tabs} onSide={h.onSide} />}
    </View>
    {spans && <SideSwitch tabs={spans} onSide={h.onSpan} />}
    {children}
  </PulseCard>
);

/**
 * `flex: 1` gives the title the width the switch leaves, so a long one wraps.
 */
const styles = StyleSheet.create({
  card: { gap: 12, padding: 16 },
  top: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  title: { flex: 1, color: tokens.textColors.primary },
});
