import { View } from 'react-native';

import { useT } from '@/core/lang/useT';

import { Line } from './Line';
import type { PersonLines } from './personVM';
import { PickRow } from './PickRow';

/** People of whom one is picked. */
export function PersonChoices({ people, onPick }: { people: readonly PersonLines[]; onPick: (id: string) => void }) {
  const t = useT();
  if (people.length === 0) return <Line text={t('team_rules.no_one')} variant="body" />;
  return (
    <View>
      {people.map(({ id, name, meta }) => (
        <PickRow key={id} name={name} meta={meta} onPress={() => onPick(id)} />
      ))}
    </View>
  );
}
