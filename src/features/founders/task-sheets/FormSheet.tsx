import { type ReactNode, useState } from 'react';

import { useWhileLeaving } from '@/ui/looks/me/useWhileLeaving';
import { PulseSheet } from '@/ui/sheet/PulseSheet';

export interface FormTools {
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

/** A form in a sheet. It begins anew at every opening. */
export function FormSheet<Target>({ target, title, onClose, onClosed, children }: Props<Target>) {
  const [picksDay, setPicksDay] = useState(false);
  const shown = useWhileLeaving(target !== null, target);
  function leave(): void {
    if (picksDay) return setPicksDay(false);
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
      {shown !== null && children(shown, { picksDay, setPicksDay })}
    </PulseSheet>
  );
}
