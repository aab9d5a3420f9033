import { use } from 'react';

import { useT } from '@/core/lang/useT';
import { PinContext, type PinProps } from '@/features/requests/requestPins';

import { PinButton } from './PinButton';

/** Beside something that can go on Today. */
export function RequestPin({ row: { key, title: name, pinned } }: PinProps) {
  const t = useT();
  const toggle = use(PinContext)?.toggle;
  const label = t(pinned ? 'shortcuts.remove_a11y' : 'shortcuts.pin_a11y', { name });
  return toggle && <PinButton on={pinned} label={label} onPress={() => toggle(key)} />;
}
