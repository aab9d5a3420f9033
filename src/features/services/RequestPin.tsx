import { use } from 'react';
import { useTranslation } from 'react-i18next';

import { PinButton } from './shortcuts/PinButton';
import { PinContext } from './useRequestPins';

interface Props {
  row: { readonly key: string; readonly title: string; readonly pinned: boolean };
}

/** Beside something that can go on Today. */
export function RequestPin({ row: { key, title: name, pinned } }: Props) {
  const { t } = useTranslation();
  const toggle = use(PinContext);
  const label = t(pinned ? 'shortcuts.remove_a11y' : 'shortcuts.pin_a11y', { name });
  return toggle && <PinButton on={pinned} label={label} onPress={() => toggle(key)} />;
}
