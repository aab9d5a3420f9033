import { StyleSheet } from 'react-native';

import { PulseCard } from '@/ui/list/PulseCard';
import { CardHead } from '@/ui/read/cells/CardHead';

import { CardLink } from './kpi/CardLink';
import { ChoiceChips } from './kpi/ChoiceChips';
import { TeamRow } from './kpi/TeamRow';
import type { TeamKpiView } from './teamKpiVM';

interface Props {
  vm: TeamKpiView;
  onPick: (team: string) => void;
  /** To those whom the card leaves out. */
  onAll?: () => void;
}

/** The scores of a leader's people. */
export const TeamKpiCard = ({ vm, onPick, onAll }: Props) => (
  <PulseCard style={styles.card}>
    <CardHead heading title={vm.header} meta={vm.count} />
    <ChoiceChips choices={vm.teams.map((team) => ({ ...team, on: team.key === vm.selected }))} onPick={onPick} />
    {vm.rows.map((row) => (
      <TeamRow key={row.key} row={row} marker={vm.marker} />
    ))}
    {vm.all && onAll && <CardLink label={vm.all} onPress={onAll} />}
  </PulseCard>
);

const styles = StyleSheet.create({ card: { gap: 6, padding: 16 } });
