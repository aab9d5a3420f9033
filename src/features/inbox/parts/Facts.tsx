import { useState } from 'react';
import { Pressable, StyleSheet, useWindowDimensions, View } from 'react-native';

import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { onwardGlyph } from '@/ui/list/Chevron';
import { Text } from '@/ui/text/Text';
import { pressDim } from '@/ui/theme/pressDim';
import { tokens } from '@/ui/theme/tokens';

import type { Fact, FactDetails } from '../model/fact';
import { TakenSheet } from './TakenSheet';

/** What an approver has to know, two facts in a row. Some open a sheet. */
export function Facts({ facts }: { facts: readonly Fact[] }) {
  const [shown, setShown] = useState<FactDetails | null>(null);
  // the sheet keeps its words while it leaves
  const [drawn, setDrawn] = useState<FactDetails | null>(null);
  function open(details: FactDetails): void {
    setShown(details);
    setDrawn(details);
  }
  if (facts.length === 0) return null;
  return (
    <View style={styles.grid}>
      {facts.map((fact) => (
        <FactView key={fact.key} fact={fact} onOpen={open} />
      ))}
      {drawn && (
        <TakenSheet
          vm={drawn}
          visible={shown !== null}
          onClose={() => setShown(null)}
          onClosed={() => setDrawn(null)}
        />
      )}
    </View>
  );
}

function FactView({ fact, onOpen }: { fact: Fact; onOpen: (details: FactDetails) => void }) {
  const { details } = fact;
  // in half a row large text would break an amount in two
  const isWide = useWindowDimensions().fontScale > 1.2 || fact.wide;
  const place = isWide ? styles.wide : styles.half;
  const spoken = `${fact.label}, ${fact.value}`;
  if (!details) {
    return (
      <View accessible accessibilityLabel={spoken} style={place}>
        <FactTile fact={fact} />
      </View>
    );
  }
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={spoken}
      accessibilityHint={details.a11yHint}
      onPress={() => onOpen(details)}
      style={pressDim(0.7, place)}
    >
      <FactTile fact={fact} />
    </Pressable>
  );
}

function FactTile({ fact: { label, value, details } }: { fact: Fact }) {
  const [onward] = useState(onwardGlyph);
  return (
    <View style={styles.tile}>
      <Text variant="caption" style={styles.label}>
        {label}
      </Text>
      <View style={styles.line}>
        <Text variant="body" weight="bold" style={details ? styles.link : styles.value}>
          {value}
        </Text>
        {details && <LeaveIcon name={onward} size={16} color={blueInk} />}
      </View>
    </View>
  );
}

const { primary, secondary, blueInk } = tokens.textColors;
const value = { flexShrink: 1, color: primary } as const;
const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
  half: { flexBasis: '46%', flexGrow: 1 },
  wide: { flexBasis: '100%' },
  tile: {
    flexGrow: 1,
    gap: 2,
    paddingVertical: 10,
    paddingHorizontal: 12,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: tokens.line.hair,
    backgroundColor: tokens.surfaces.canvas,
  },
  label: { fontSize: 12, color: secondary },
  line: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  value,
  link: { ...value, color: blueInk },
});
