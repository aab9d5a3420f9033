/*
 * Draws the row of a team leader as the head of a group that opens and closes. It keeps no state
 * of its own: open comes in with the view model, and a press asks the owner for the opposite
 * state.
 */
import { memo } from 'react';

import { Figure } from '@/ui/text/Figure';
import { joinA11y } from '@/ui/text/joinA11y';
import { tokens } from '@/ui/theme/tokens';

import { GroupHead } from '../cells/GroupHead';

export interface TeamGroup {
  readonly key: string;
  /** Its representatives are listed under it. */
  readonly open: boolean;
  readonly initials: string;
  readonly name: string;
  readonly meta: string | null;
  readonly pctText: string | null;
  /**
   * Colours the percentage only, so it has no effect when pctText is missing.
   */
  readonly behind: boolean;
}

interface Props {
  vm: TeamGroup;
  first: boolean;
  last: boolean;
  /** Gets the state that is wanted. */
  onToggle: (key: string, open: boolean) => void;
}

/** A team leader, over the people of the team. */
export const TeamGroupCell = memo(function TeamGroupCell({ vm, first, last, onToggle }: Props) {
  // On a closed group the press sends its key with true, on an open one with false. The owner can
  // store that value as it is, without toggling again.
  const { key, open, initials, name, meta, pctText, behind } = vm;
  return (
    <GroupHead
      first={first}
      last={last}
      initials={initials}
      size={40}
      title={name}
      meta={meta}
      a11y={joinA11y(name, pctText, meta)}
      open={open}
      onPress={() => onToggle(key, !open)}
      style={ROW}
    >
      {pctText ? (
        <Figure size={14} color={behind ? textColors.warningInk : textColors.primary}>
          {pctText}
        </Figure>
      ) : null}
    </GroupHead>
  );
});

const { textColors } = tokens;
/**
 * Kept outside the component so that GroupHead gets the same object on each render.
 */
const ROW = { minHeight: 66, paddingVertical: 12, paddingStart: 16 } as const;
