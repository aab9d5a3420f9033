import { stripIsolates } from '@/core/format/bidi';

import type { HubRow } from '../hubRow';
import type { HubModel } from './hubVM';

const folded = (text: string): string => stripIsolates(text).toLocaleLowerCase();

/** The page with nothing but the services whose name or state has the words. */
export function searchHub(hub: HubModel, query: string): HubModel {
  const words = folded(query.trim());
  if (!words) return hub;
  const fits = ({ title, meta }: HubRow): boolean => folded([title, meta].filter(Boolean).join(' ')).includes(words);
  const big = hub.bento?.big && fits(hub.bento.big.card) ? hub.bento.big : null;
  const small = hub.bento?.small.filter(({ card }) => fits(card)) ?? [];
  const bento = big || small.length > 0 ? { big, small } : null;
  const groups = hub.groups.map((group) => ({ ...group, cards: group.cards.filter(fits) }));
  return {
    ...hub,
    banner: null,
    bento,
    mostUsed: bento && hub.mostUsed,
    chips: [],
    groups: groups.filter(({ cards }) => cards.length > 0),
  };
}
