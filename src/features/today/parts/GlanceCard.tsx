import { StyleSheet, View } from 'react-native';

import { PulseCard } from '@/ui/list/PulseCard';
import { Pressed } from '@/ui/read/cells/Pressed';
import { Figure } from '@/ui/text/Figure';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { GlanceCell } from '../model/glanceVM';

type Open = (target: string) => void;

/** The day in four figures. */
export const GlanceCard = ({ cells, onOpen }: { cells: readonly GlanceCell[]; onOpen: Open }) => (
  <PulseCard style={styles.card}>
    {cells.map((cell, at) => (
      <Cell key={cell.label} {...cell} first={at % 2 === 0} top={at < 2} onOpen={onOpen} />
    ))}
  </PulseCard>
);

/** The lines between the cells are drawn, and none around them. */
function Cell({ first, top, onOpen, ...cell }: GlanceCell & { first: boolean; top: boolean; onOpen: Open }) {
  const { label, value, unit, target } = cell;
  return (
    <View style={[styles.cell, first && styles.first, top && styles.top]}>
      <Pressed target={target} onOpen={onOpen} label={joinA11y(label, [value, unit].filter(Boolean).join(' '))}>
        {(pressed) => <Content {...cell} pressed={pressed} />}
      </Pressed>
    </View>
  );
}

const Content = ({ label, value, unit, dot, pressed }: GlanceCell & { pressed: boolean }) => (
  <View style={[styles.content, pressed && styles.pressed]}>
    <View style={styles.head}>
      {dot && <View style={styles.dot} />}
      <Text narrow variant="meta" numberOfLines={1} style={styles.label}>
        {label}
      </Text>
    </View>
    <View style={styles.figure}>
      <Figure
        size={20}
        weight="bold"
        color={textColors.primary}
        numberOfLines={1}
        adjustsFontSizeToFit
        minimumFontScale={0.75}
        style={styles.value}
      >
        {value}
      </Figure>
      {unit && (
        <Text variant="caption" weight="medium" style={styles.unit}>
          {unit}
        </Text>
      )}
    </View>
  </View>
);

const { textColors, line, brand } = tokens;
const styles = StyleSheet.create({
  card: { flexDirection: 'row', flexWrap: 'wrap' },
  cell: { width: '50%' },
  pressed: { opacity: 0.6 },
  content: { minHeight: 72, justifyContent: 'center', gap: 2, paddingVertical: 13, paddingHorizontal: 14 },
  first: { borderEndWidth: 1, borderEndColor: line.hair },
  top: { borderBottomWidth: 1, borderBottomColor: line.hair },
  head: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  dot: { width: 7, height: 7, borderRadius: 4, backgroundColor: brand.onlineDot },
  label: { flexShrink: 1, color: textColors.secondary },
  figure: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 5 },
  value: { flexShrink: 1, lineHeight: 26 },
  unit: { flexShrink: 0, color: textColors.secondary },
});
