import { useState } from 'react';

import { keysOf, placeAt } from '../slots';
import type { HomeShortcutsView } from '../useHomeShortcuts';
import { ShortcutPicker } from './ShortcutPicker';

/** `choose` asks what is to stand in a slot; `picker` goes on the page. */
export function usePicker({ slots, groups, save }: HomeShortcutsView) {
  const [index, choose] = useState<number | null>(null);
  const picker = (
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
