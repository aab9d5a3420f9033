/*
 * Draws a row of mode chips for each team, with a person chooser below where the view model asks
 * for one. Another mode leaves the row's person in the draft, so switching back finds them again.
 */
import { View } from 'react-native';

import { Chips } from '@/ui/form/Chips';

import { layout } from '../../kit/layout';
import { ChosenPerson } from './ChosenPerson';
import type { SectionProps } from './sectionProps';

export const ShortSection = ({ vm, edit, onPick }: SectionProps<'short'>) =>
  vm.rows.map(({ team, teamLabel, modes, person, pickPerson }) => (
    <View key={team} style={[layout.apart, layout.stack]}>
      <Chips
        label={teamLabel}
        chips={modes}
        onSelect={(mode) =>
          edit(({ short }) => ({ short: short.map((row) => (row.team_label === team ? { ...row, mode } : row)) }))
        }
      />
      {pickPerson && <ChosenPerson person={person} onPick={() => onPick({ kind: 'short', team })} />}
    </View>
  ));
