/*
 * Draws one card row from a title and a meta text and hands both to RowShell as one label.
 * RowShell gets the target and onOpen, and passes back the trailing element that closes the row.
 */
import { PulseCard } from '@/ui/list/PulseCard';
import { Tile } from '@/ui/list/Tile';
import { joinA11y } from '@/ui/text/joinA11y';

import type { LeaveCompactVM } from '../model/leaveVM';
import { RowShell, RowWords } from './RowShell';

interface Props {
  vm: LeaveCompactVM;
  target: string | null;
  onOpen: (target: string) => void;
}

/** The leave balance in one line. */
export const LeaveCompact = ({ vm: { title, meta }, target, onOpen }: Props) => (
  <PulseCard>
    <RowShell target={target} onOpen={onOpen} label={joinA11y(title, meta)}>
      {(trailing) => (
        <>
          <Tile tone="blue" icon="cal" />
          <RowWords title={title} meta={meta} />
          {trailing}
        </>
      )}
    </RowShell>
  </PulseCard>
);
