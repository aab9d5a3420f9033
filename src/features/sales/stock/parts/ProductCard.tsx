/*
 * Draws one alert card: a pressable head with title, chips and meta, and below it the card's rows
 * while open is true. The card keeps no state, so a press just calls onToggle and the rows appear
 * once the caller passes a new open. Head and rows share the pills helper, since both are entries
 * with chips.
 */
import { StyleSheet, View } from 'react-native';

import { PressRow } from '@/ui/list/PressRow';
import { PulseCard } from '@/ui/list/PulseCard';
import { FoldMark } from '@/ui/read/cells/FoldMark';
import { SmallPill } from '@/ui/read/cells/SmallPill';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { SubLine } from '../../bi/SubLine';
import type { AlertCard, AlertEntry } from '../model/vendaroAlertsVM';

interface Props {
  card: AlertCard;
  open: boolean;
  onToggle: () => void;
  label: string;
}

/**
 * The chip's text is its React key, so two chips of one entry must not read the same.
 */
const pills = ({ chips }: AlertEntry) => chips.map((chip) => <SmallPill key={chip.text} {...chip} />);

/** A product, which unfolds into its distributors. */
export const ProductCard = ({ card, open, onToggle, label }: Props) => (
  <PulseCard style={styles.card}>
    <PressRow
      accessibilityLabel={joinA11y(card.title, ...card.chips.map(({ text }) => text), card.meta, label)}
      aria-expanded={open}
      onPress={onToggle}
      style={styles.head}
    >
      <View style={styles.line}>
        <Text variant="label" weight="bold" numberOfLines={2} style={styles.title}>
          {card.title}
        </Text>
        <FoldMark open={open} />
      </View>
      <View style={styles.line}>{pills(card)}</View>
      <SubLine text={card.meta} />
    </PressRow>
    {open &&
      card.rows.map((row) => (
        <View key={row.key} style={styles.row}>
          <View style={styles.line}>
            <Text variant="label" numberOfLines={2} style={styles.title}>
              {row.title}
            </Text>
            {pills(row)}
          </View>
          <SubLine text={row.sub} />
          <SubLine text={row.meta} />
        </View>
      ))}
  </PulseCard>
);

/**
 * line wraps and title has a minWidth of 110, so chips that would squeeze the title below that
 * move to the next line instead.
 */
const styles = StyleSheet.create({
  card: { marginBottom: 10, paddingHorizontal: 14 },
  head: { flexDirection: 'column', alignItems: 'stretch', gap: 6, paddingVertical: 12 },
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 6 },
  title: { flex: 1, minWidth: 110, color: tokens.textColors.primary },
  row: { gap: 2, paddingVertical: 10, borderTopWidth: 1, borderTopColor: tokens.line.hair },
});
