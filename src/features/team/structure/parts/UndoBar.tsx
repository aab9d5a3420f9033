/*
 * Shows the last move with a button to undo it for as long as `undoLine` gives a text for the
 * current time, and draws nothing afterwards.
 */
import { useEffect, useState } from 'react';

import type { ViewContext } from '@/core/format/viewContext';
import { clock } from '@/platform/clock/clock';

import { Block } from '../../kit/Block';
import { GhostChange } from '../../kit/GhostChange';
import { PersonRow } from '../../kit/PersonRow';
import type { StructureUndo } from '../data/parseStructure';
import { undoLine } from '../model/moveVM';

/**
 * The time is read only once per tick, so the bar may stay up to five seconds past the end.
 */
const TICK_MS = 5000;

interface Props {
  ctx: ViewContext;
  undo: StructureUndo;
  disabled: boolean;
  onUndo: () => void;
}

/** Goes away by itself when its time is up. */
export function UndoBar({ ctx, undo, disabled, onUndo }: Props) {
  // The function itself is passed, so React calls it once, on mount, for the starting time.
  const [now, setNow] = useState(clock.now);
  const line = undoLine(ctx, undo, now);
  const isShown = line !== null;
  // Depending on `isShown` rather than on `now` keeps one timer running across ticks and stops it
  // once the line is gone.
  useEffect(() => (isShown ? clock.every(TICK_MS, () => setNow(clock.now())) : undefined), [isShown]);
  if (!line) return null;
  const action = <GhostChange label={ctx.t('team_rules.structure_undo')} disabled={disabled} onPress={onUndo} />;
  return (
    <Block>
      <PersonRow name={line.done} meta={line.until} lines={0} end={action} />
    </Block>
  );
}
