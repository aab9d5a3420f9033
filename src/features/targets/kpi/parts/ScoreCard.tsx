/*
 * Draws the head of the detail view from strings that `kpiDetailVM` has already finished. The band
 * appears twice, as the colour of the figure and in words on the pill, so it does not rest on
 * colour alone. `line` and `teamNote` go through one loop with their text as key; the view model
 * fills at most one of them, so the keys cannot clash. `note` follows in a sunken box, and is
 * absent for a score on a team basis.
 */
import { StyleSheet, View } from 'react-native';

import { PulseCard } from '@/ui/list/PulseCard';
import { Pill } from '@/ui/status/Pill';
import { Figure } from '@/ui/text/Figure';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { BAND } from '../band';
import type { KpiDetailView } from '../model/kpiDetailVM';

/** The score itself, and how it is made. */
export const ScoreCard = ({ vm }: { vm: KpiDetailView }) => (
  <PulseCard style={styles.card}>
    <View style={styles.score}>
      <Figure size={44} color={BAND[vm.tone].ink}>
        {vm.score}
      </Figure>
      <Text variant="label" style={styles.outOf}>
        {vm.outOf}
      </Text>
      <Pill pill={{ tone: vm.tone, label: vm.bandLabel }} />
    </View>
    {[vm.line, vm.teamNote].map(
      (text) =>
        text && (
          <Text key={text} variant="meta" style={styles.quiet}>
            {text}
          </Text>
        ),
    )}
    {vm.note && (
      <View style={styles.note}>
        <Text variant="meta" style={styles.quiet}>
          {vm.note}
        </Text>
      </View>
    )}
  </PulseCard>
);

const { surfaces, textColors } = tokens;
const styles = StyleSheet.create({
  card: { gap: 8, padding: 16 },
  score: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 8 },
  outOf: { flexGrow: 1, color: textColors.secondary },
  quiet: { color: textColors.secondary },
  note: { marginTop: 4, padding: 12, borderRadius: 12, backgroundColor: surfaces.sunken },
});
