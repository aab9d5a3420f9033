/*
 * Groups content under headings: a card with an optional title row, a quiet card for an empty
 * list, and a small heading that stands without a card.
 */
import type { PropsWithChildren, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { PulseCard } from '@/ui/list/PulseCard';
import { tokens } from '@/ui/theme/tokens';

import type { BadgeTone } from '../model/tone';
import { Badge } from './Badge';
import { box } from './look';
import { Meta, PoText } from './PoText';

interface Props {
  title?: string;
  /**
   * A count above 0 takes the place of trailing, so the two are not shown together; 0 counts as
   * none and lets trailing through. Without a title neither is drawn.
   */
  count?: number;
  /** Of the count; a red one also rims the card. */
  tone?: BadgeTone;
  trailing?: ReactNode;
}

/**
 * The red rim depends on the tone alone, so it also appears when there is no count or no title.
 */
export function Section({ title, count, tone = 'ink', trailing, children }: PropsWithChildren<Props>) {
  return (
    <PulseCard style={tone === 'red' && styles.marked}>
      <View style={box.card}>
        {title !== undefined && (
          <View style={box.row}>
            <PoText grow accessibilityRole="header" weight="bold">
              {title}
            </PoText>
            {count ? <Badge tone={tone} text={String(count)} /> : trailing}
          </View>
        )}
        {children}
      </View>
    </PulseCard>
  );
}

/** What a list says when it is empty. */
export const QuietLine = ({ text }: { text: string }) => (
  <Section>
    <Meta>{text}</Meta>
  </Section>
);

export const MiniHead = ({ text, note }: { text: string; note?: string }) => (
  <View style={[box.row, styles.head]}>
    <PoText grow accessibilityRole="header" variant="label" weight="bold">
      {text}
    </PoText>
    <Meta variant="caption">{note}</Meta>
  </View>
);

const styles = StyleSheet.create({
  marked: { borderWidth: 1, borderColor: tokens.textColors.dangerInk },
  head: { paddingHorizontal: 4, paddingTop: 10, paddingBottom: 6 },
});
