import { View } from 'react-native';

import { useT } from '@/core/lang/useT';

import { DayField } from '../../kit/DayField';
import { GhostChange } from '../../kit/GhostChange';
import { layout } from '../../kit/layout';
import { Line } from '../../kit/Line';
import { ChosenPerson } from './ChosenPerson';
import type { SectionProps } from './sectionProps';

interface Props extends SectionProps<'standin'> {
  canSend: boolean;
  onRemove: () => void;
}

export function StandinSection({ vm, edit, onPick, minDate, canSend, onRemove }: Props) {
  const t = useT();
  // Each setter changes one end and leaves the other alone, so moving from past to does not move
  // to along.
  const set = (end: 'from' | 'to') => (day: string) => edit(({ standin }) => ({ standin: { ...standin, [end]: day } }));
  return (
    <>
      <ChosenPerson person={vm.person} onPick={() => onPick({ kind: 'standin' })} />
      <View style={layout.days}>
        <DayField label={t('team_rules.from')} value={vm.from} min={minDate} onChange={set('from')} />
        <DayField
          label={t('team_rules.to')}
          value={vm.to}
          min={vm.from && vm.from > minDate ? vm.from : minDate}
          onChange={set('to')}
        />
      </View>
      {vm.canRemove && (
        <View style={layout.row}>
          <Line text={vm.active} ink="success" style={layout.grow} />
          <GhostChange danger label={t('team_rules.standin_remove')} disabled={!canSend} onPress={onRemove} />
        </View>
      )}
    </>
  );
}
