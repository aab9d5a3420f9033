import { replaceEqualDeep } from '@tanstack/react-query';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { LinkButton } from '@/ui/button/LinkButton';
import { PulseCard } from '@/ui/list/PulseCard';
import { Hair } from '@/ui/read/cells/Hair';
import { SmallPill } from '@/ui/read/cells/SmallPill';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { RepCard, SkuView } from '../model/repCardVM';
import { NumberBox } from './boxes';

interface Props {
  card: RepCard;
  onType: (employeeId: string, sku: string, text: string) => void;
  onReset: (employeeId: string) => void;
}

/** One person: what is suggested, and why. */
export const RepCardView = memo(
  function RepCardView({ card, onType, onReset }: Props) {
    const { key, name, basis, totals, tags, skus, reset } = card;
    return (
      <PulseCard style={styles.card}>
        <View style={styles.head}>
          <Text variant="heading" accessibilityRole="header" style={styles.title}>
            {name}
          </Text>
          {totals ? (
            <Text variant="label" weight="semibold" style={styles.title}>
              {totals}
            </Text>
          ) : null}
          {basis ? (
            <Text variant="caption" style={styles.quiet}>
              {basis}
            </Text>
          ) : null}
          {tags.length > 0 && (
            <View accessibilityLiveRegion="polite" style={styles.tags}>
              {tags.map((tag) => (
                <SmallPill key={tag.text} {...tag} />
              ))}
            </View>
          )}
        </View>
        {skus.map((row) => (
          <Product key={row.sku} row={row} onChange={(text) => onType(key, row.sku, text)} />
        ))}
        {reset ? <LinkButton small label={reset} onPress={() => onReset(key)} /> : null}
      </PulseCard>
    );
  },
  // every figure that is typed makes all cards anew
  (a, b) => a.onType === b.onType && a.onReset === b.onReset && replaceEqualDeep(a.card, b.card) === a.card,
);

const Product = ({ row, ...box }: { row: SkuView; onChange: (text: string) => void }) => (
  <>
    <Hair show />
    <View style={styles.row}>
      <View style={styles.texts}>
        <Text variant="label" weight="semibold" style={styles.title}>
          {row.title}
        </Text>
        <Text variant="caption" style={styles.quiet}>
          {row.meta}
        </Text>
      </View>
      <NumberBox label={row.title} value={row.value} {...box} />
    </View>
    <Text variant="caption" style={styles.history}>
      {row.history}
    </Text>
  </>
);

const { textColors } = tokens;
const styles = StyleSheet.create({
  card: { marginBottom: 12, paddingVertical: 4 },
  head: { gap: 3, paddingVertical: 10, paddingHorizontal: 14 },
  title: { color: textColors.primary },
  quiet: { color: textColors.secondary },
  tags: { flexDirection: 'row', flexWrap: 'wrap', gap: 6, marginTop: 4 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10, paddingTop: 10, paddingHorizontal: 14 },
  texts: { flex: 1, gap: 2 },
  history: { paddingTop: 3, paddingBottom: 10, paddingHorizontal: 14, color: textColors.tertiary },
});
