import { CheckBox } from '@/ui/form/CheckBox';
import { PressRow } from '@/ui/list/PressRow';
import { joinA11y } from '@/ui/text/joinA11y';

import { layout } from './layout';
import { PersonRow } from './PersonRow';

interface Props {
  name: string;
  meta: string | null;
  /** With it the row is a check box, one of several that may be chosen. */
  on?: boolean;
  onPress: () => void;
}

export const PickRow = ({ name, meta, on, onPress }: Props) => (
  <PressRow
    accessibilityRole={on === undefined ? 'button' : 'checkbox'}
    accessibilityLabel={joinA11y(name, meta)}
    selected={on}
    onPress={onPress}
    style={layout.pressRow}
  >
    <PersonRow name={name} meta={meta} end={on !== undefined && <CheckBox on={on} />} />
  </PressRow>
);
