/*
 * Times the directory without a browser: building the list with its search keys, then the first
 * letter typed and the letters after it. Each of the 20 rounds starts from new item objects,
 * builds the groups, and then searches them in the order a person would type.
 */
import { viewContext } from '@/core/format/viewContext';
import type { VaultItem } from '@/core/storage/vaultItems';
import { parsePeople } from '@/features/directory/colleagues';
import { directoryVM, prepareSearch } from '@/features/directory/people/model/directoryVM';
import { groupByTeam } from '@/features/directory/people/model/teams';
import { installAreas } from '@/shell/areas';

import { KARKH, makePeople } from '../../server/people';
import { type Figure, median, pair, timeOf } from '../measure';

const samples = [...makePeople().values()];

/**
 * Cycles through the sample people and adds n to each name, so all 2,000 names differ. The phone
 * loses its first character and gains the +964 prefix.
 */
const colleagues = (): VaultItem[] =>
  Array.from({ length: 2000 }, (_, n) => {
    const { name, job, team, phone } = samples[n % samples.length]!;
    const contacts = [{ type: 'work_phone', value: `+964${phone.slice(1)}` }];
    const own = { ar: `${name.ar} ${n}`, en: `${name.en} ${n}` };
    return {
      id: `${n}`,
      data: { employee_id: `${n}`, name: own, job_title: job, team: { name: team }, contacts },
    } as VaultItem;
  });

/** From the vault's items to the list with its search keys, and from a letter to the next list. */
export async function figures(): Promise<Figure[]> {
  installAreas();
  const ctx = viewContext(Date.now(), 'ar');
  const [built, first, later] = [[], [], []] as [number[], number[], number[]];
  for (let round = 0; round < 20; round++) {
    const items = colleagues();
    let groups: ReturnType<typeof groupByTeam> = [];
    // Reads groups when called, so the build below must assign it before any query is shown.
    const show = (query: string) =>
      directoryVM(ctx, { groups, query, filter: 'all', lastPulledAt: null, online: true, refreshFailed: false });
    built.push(
      timeOf(() => {
        groups = groupByTeam(parsePeople(items), KARKH, 'ar');
        show('');
        prepareSearch(parsePeople(items));
      }),
    );
    // Kept apart from the later letters, so a cost paid once per list shows up in its own figure.
    first.push(timeOf(() => show('ا')));
    for (const query of ['اح', 'احم', 'احمد']) later.push(timeOf(() => show(query)));
  }
  const [list, keystroke] = pair('ms', ['list 2,000 colleagues', 'a keystroke'], [median(built), median(later)]);
  // Copies the keystroke figure and replaces only its label and value.
  return [list!, keystroke!, { ...keystroke!, label: 'the first keystroke', value: median(first) }];
}
