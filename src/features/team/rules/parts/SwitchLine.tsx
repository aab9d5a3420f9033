/*
 * Draws a row that acts as one switch: the press, the role and the label sit on the whole row, and
 * the Switch inside gets no handler and just shows the state. Changing the value is up to onPress.
 */
import { Switch } from '@/ui/form/Switch';
import { PressRow } from '@/ui/list/PressRow';
import { joinA11y } from '@/ui/text/joinA11y';

import { layout } from '../../kit/layout';
import { PersonRow } from '../../kit/PersonRow';

interface Props {
  label: string;
  hint?: string;
  on: boolean;
  onPress: () => void;
}

export const SwitchLine = ({ label, hint, on, onPress }: Props) => (
  <PressRow
    accessibilityRole="switch"
    accessibilityLabel={joinA11y(label, hint)}
    selected={on}
    onPress={onPress}
    style={layout.pressRow}
  >
    <PersonRow name={label} meta={hint} lines={0} end={<Switch on={on} />} />
  </PressRow>
);
