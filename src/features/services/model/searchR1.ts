import { stripIsolates } from '@/core/format/bidi';

import { bentoOf } from './bentoVM';
import type { HubCard } from './card';
import type { ServicesHubVM } from './r1HubVM';

const folded = (text: string): string => stripIsolates(text).toLocaleLowerCase();

/** The page with nothing but the services whose name or state has the words. */
export function searchR1(vm: ServicesHubVM, query: string): ServicesHubVM {
  const words = folded(query.trim());
  if (!words) return vm;
  const fits = ({ search }: HubCard): boolean => folded(search).includes(words);
  const { big = null, small = [] } = vm.bento ?? {};
  const bento = bentoOf(
    big && fits(big.card) ? big : null,
    small.filter(({ card }) => fits(card)),
  );
  const groups = vm.groups.map((group) => ({ ...group, cards: group.cards.filter(fits) }));
  return {
    ...vm,
    idCard: null,
    banner: [],
    mostUsedTitle: bento && vm.mostUsedTitle,
    bento,
    chips: [],
    groups: groups.filter(({ cards }) => cards.length > 0),
  };
}
