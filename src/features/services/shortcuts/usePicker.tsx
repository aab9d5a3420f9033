import { useState } from 'react';

import { keysOf, placeAt } from '../slots';
import type { HomeShortcutsView } from '../useHomeShortcuts';
import { ShortcutPicker } from './ShortcutPicker';

/** `choose` asks what is to stand in a slot; `picker` goes on the page. */
export function usePicker({ slots, groups, save }: HomeShortcutsView) {
  const [index, choose] = useState<number | null>(null);
  // Today's first frame does not pay for a sheet that few ever open
  const [wasOpened, setWasOpened] = useState(false);
  if (index !== null && !wasOpened) setWasOpened(true);
  const picker = wasOpened && (
    <ShortcutPicker
      visible={index !== null}
      groups={groups}
      pinned={new Set(keysOf(slots))}
      onClose={() => choose(null)}
      onPick={(card) => {
        if (index !== null) save(placeAt(slots, card, index));
        choose(null);
      }}
    />
  );
  return { choose, picker };
}
