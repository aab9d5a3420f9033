import { StyleSheet, View } from 'react-native';

import { PulseCard } from '@/ui/list/PulseCard';
import { CardHead } from '@/ui/read/cells/CardHead';
import { SourceChip } from '@/ui/read/SourceChip';
import { Figure } from '@/ui/text/Figure';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { CardLink } from './kpi/CardLink';
import { SoldRow } from './kpi/SoldRow';
import type { TeamNoTargetView } from './teamNoTargetVM';

interface Props {
  vm: TeamNoTargetView;
  onAll?: () => void;
  /** The label of the way to the same by representative. */
  byRep?: string;
  onByRep?: () => void;
}

/** In place of a team's scores while it has no target. */
export function TeamNoTargetCard({ vm, onAll, byRep, onByRep }: Props) {
  const all = vm.all && onAll && <CardLink label={vm.all} onPress={onAll} />;
  const reps = byRep && onByRep && <CardLink label={byRep} onPress={onByRep} />;
  return (
    <PulseCard style={styles.card}>
      <CardHead heading title={vm.title} aside={<SourceChip label={vm.source} />} />
      <View style={styles.figure}>
        <Figure size={40} color={tokens.textColors.primary}>
          {vm.figure}
        </Figure>
        <Text variant="meta" style={styles.quiet}>
          {vm.unit}
        </Text>
      </View>
      <Text variant="meta" style={styles.quiet}>
        {vm.note}
      </Text>
      {vm.rows.length > 0 && (
        <View style={styles.rows}>
          {vm.rows.map(({ key, ...row }) => (
            <SoldRow key={key} {...row} />
          ))}
        </View>
      )}
      {(all || reps) && (
        <View style={styles.foot}>
          {all || <View />}
          {reps}
        </View>
      )}
    </PulseCard>
  );
}

const styles = StyleSheet.create({
  card: { gap: 4, padding: 16 },
  figure: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 8 },
  quiet: { color: tokens.textColors.secondary },
  rows: { marginTop: 8, paddingTop: 8, borderTopWidth: 1, borderTopColor: tokens.line.hair },
  foot: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', columnGap: 16 },
});
