/*
 * Offers the visit classes as tick boxes in a filter sheet. The parent owns the choice: a press
 * hands it the whole next list, not just the class that was pressed.
 */
import { toggled } from '@/core/feature/toggled';
import { useT } from '@/core/lang/useT';

import { CLASSES } from '../model/visitEntries';
import { Group, Opt } from './Options';

interface Props {
  chosen: readonly string[];
  disabled?: boolean;
  onChange: (chosen: readonly string[]) => void;
}

export const ClassGroup = ({ chosen, disabled, onChange }: Props) => (
  <Group several title={useT()('myDay.filter.class')}>
    {CLASSES.map((cls) => (
      <Opt
        check
        key={cls}
        label={cls}
        disabled={disabled}
        on={chosen.includes(cls)}
        onPress={() => onChange(toggled(chosen, cls))}
      />
    ))}
  </Group>
);
