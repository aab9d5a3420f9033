import { type ReactNode, useState } from 'react';

import { useWhileLeaving } from '@/ui/looks/me/useWhileLeaving';
import { PulseSheet } from '@/ui/sheet/PulseSheet';

import { type Act, useAct } from '../data/useAct';

export interface FormTools {
  readonly act: Act;
  /** Whether the calendar takes the place of the form. Back then leads to the form. */
  readonly picksDay: boolean;
  readonly setPicksDay: (picksDay: boolean) => void;
}

interface Props<Target> {
  /** What the form is about; null while the sheet is closed. */
  target: Target | null;
  title: string;
  onClose: () => void;
  onClosed?: () => void;
  children: (target: Target, tools: FormTools) => ReactNode;
}

/** A form in a sheet. It begins anew at every opening, and stays while it is sent. */
export function FormSheet<Target>({ target, title, onClose, onClosed, children }: Props<Target>) {
  const act = useAct();
  const [picksDay, setPicksDay] = useState(false);
  const shown = useWhileLeaving(target !== null, target);
  function leave(): void {
    if (act.busy) return;
    if (picksDay) return setPicksDay(false);
    act.clear();
    onClose();
  }
  return (
    <PulseSheet
      scroll
      persistTaps
      visible={target !== null}
      accessibilityLabel={title}
      onClose={leave}
      onClosed={onClosed}
    >
      {shown !== null && children(shown, { act, picksDay, setPicksDay })}
    </PulseSheet>
  );
}
