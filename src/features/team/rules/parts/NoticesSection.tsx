/*
 * Draws one switch per notice. A press flips the value in the draft that edit passes in, not the
 * one drawn, so two quick presses cancel out.
 */
import { View } from 'react-native';

import type { SectionProps } from './sectionProps';
import { SwitchLine } from './SwitchLine';

export const NoticesSection = ({ vm, edit }: SectionProps<'notices'>) => (
  <View>
    {vm.rows.map(({ key, label, on }) => (
      <SwitchLine
        key={key}
        label={label}
        on={on}
        onPress={() => edit(({ notices }) => ({ notices: { ...notices, [key]: !notices[key] } }))}
      />
    ))}
  </View>
);
