import { View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { Chips } from '@/ui/form/Chips';

import { DayField } from '../../kit/DayField';
import { GhostChange } from '../../kit/GhostChange';
import { layout } from '../../kit/layout';
import { Line } from '../../kit/Line';
import { PersonRow } from '../../kit/PersonRow';
import { sortedSet } from '../data/rulesDraft';
import type { SectionProps } from './sectionProps';

export function BlockedSection({ vm, edit, minDate }: SectionProps<'blocked'>) {
  const t = useT();
  const add = (day: string) => edit(({ blocked }) => ({ blocked: sortedSet([...blocked, day]) }));
  const remove = (day: string) => edit(({ blocked }) => ({ blocked: blocked.filter((each) => each !== day) }));
  return (
    <>
      {vm.days.map(({ day, label }) => (
        <PersonRow
          key={day}
          name={label}
          end={
            <GhostChange
              danger
              label={t('team_rules.remove')}
              a11y={t('team_rules.remove_day', { date: label })}
              onPress={() => remove(day)}
            />
          }
        />
      ))}
      <Line text={vm.none} ink="tertiary" />
      <View style={layout.days}>
        <DayField label={t('team_rules.add_day')} value={null} min={minDate} onChange={add} />
      </View>
      <Chips
        label={vm.maxTitle}
        chips={vm.max}
        onSelect={(most) => edit(() => ({ maxOff: most === 'off' ? null : Number(most) }))}
      />
    </>
  );
}
