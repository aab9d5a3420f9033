/*
 * Draws the head of a group that folds, with its total at the end. The open state comes in with
 * the row, and a press just reports the group's key through onToggle.
 */
import { memo } from 'react';

import { joinA11y } from '@/ui/text/joinA11y';

import { GroupHead } from '../cells/GroupHead';
import { Amount, type RepRow } from './RepRowCell';

export interface RepGroup {
  readonly key: string;
  /** Empty for those without a leader. */
  readonly initial: string;
  readonly title: string;
  readonly meta: string | null;
  readonly value: string | null;
  readonly unit: string | null;
  readonly open: boolean;
  /**
   * Groups can nest; this cell draws neither teams nor reps.
   */
  readonly teams: readonly RepGroup[];
  readonly reps: readonly RepRow[];
}

interface Props {
  row: RepGroup;
  first: boolean;
  last: boolean;
  indent: number;
  onToggle: (key: string) => void;
}

/** A supervisor or a team leader, over the people under them. */
export const RepGroupCell = memo(function RepGroupCell({ row, first, last, indent, onToggle }: Props) {
  const { key, initial, title, meta, value, unit, open } = row;
  // The spoken text joins value and unit as Amount shows them: '310' and 'pcs' give '310 pcs', and
  // a unit without a value is dropped.
  return (
    <GroupHead
      first={first}
      last={last}
      initials={initial}
      size={38}
      title={title}
      meta={meta}
      a11y={joinA11y(title, meta, value && [value, unit].filter(Boolean).join(' '))}
      open={open}
      onPress={() => onToggle(key)}
      style={{ minHeight: 62, paddingVertical: 11, paddingStart: 14 + indent }}
    >
      <Amount value={value} unit={unit} />
    </GroupHead>
  );
});
