import { useCallback, useState } from 'react';

import { choose, firstChoices, type Opening } from '../model/choices';
import type { ChipGroup } from '../model/visitsItem';

export function useChoices(opening: Opening) {
  const [choices, setChoices] = useState(() => firstChoices(opening));
  const onChip = useCallback((group: ChipGroup, key: string) => setChoices((held) => choose(held, group, key)), []);
  return { choices, onChip };
}
