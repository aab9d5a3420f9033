import { StyleSheet, View } from 'react-native';

import { Press } from '@/ui/button/Press';
import { PulseCard } from '@/ui/list/PulseCard';
import { Pill } from '@/ui/status/Pill';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { MonthCardView } from './month-rules/monthCardVM';
import { PILL_TONE } from './month-rules/ruleTones';
import { TallyRow } from './month-rules/TallyRow';

/** What the month will cost, and the way to the rules. */
export const MonthRulesCard = ({ vm, onOpen }: { vm: MonthCardView; onOpen: () => void }) => (
  <PulseCard>
    <Press accessibilityLabel={spoken(vm)} dim={0.7} onPress={onOpen} style={styles.card}>
      <View style={styles.line}>
        <Text variant="bodyLarge" weight="bold" style={styles.title}>
          {vm.title}
        </Text>
        {vm.pill && <Pill pill={vm.pill} />}
      </View>
      {vm.line ? (
        <Text variant="meta" style={styles.quiet}>
          {vm.line}
        </Text>
      ) : null}
      {vm.chips.length > 0 && (
        <View style={styles.chips}>
          {vm.chips.map(({ key, tone, text }) => (
            <Pill key={key} pill={{ tone: PILL_TONE[tone], label: text }} />
          ))}
        </View>
      )}
      {vm.tally && <TallyRow silent tally={vm.tally} labels={vm.tallyLabels} />}
      {vm.me && (
        <View style={styles.line}>
          <Text variant="meta" style={styles.quiet}>
            {vm.ownMonth}
          </Text>
          <Pill pill={vm.me} />
        </View>
      )}
      <Text variant="label" style={styles.link}>
        {vm.link}
      </Text>
    </Press>
  </PulseCard>
);

const spoken = ({ a11y, own, line, ownMonth, me, chips, link }: MonthCardView): string =>
  joinA11y(a11y, !own && line, me && `${ownMonth} ${me.label}`, ...chips.map(({ text }) => text), link);

const { textColors } = tokens;
const styles = StyleSheet.create({
  card: { gap: 8, padding: 16 },
  line: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: 10,
    rowGap: 6,
  },
  title: { flexShrink: 1, color: textColors.primary },
  quiet: { color: textColors.secondary },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  link: { marginTop: 2, color: textColors.redInk },
});
