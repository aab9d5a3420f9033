/*
 * Assembles read items with long figures: tiles, a year of bars, a comparison and a single table
 * row. The bars borrow keys, labels and targets from yearChart but get values of their own, and
 * `say` chooses the language of the words throughout.
 */
import { isolateNumber } from '@/core/format/bidi';
import { items, section } from '@/ui/read/cells/items';
import type { ReadItem } from '@/ui/read/cells/readItem';

import { yearChart } from './chartSamples';
import type { Say } from './useSay';

/** Items of a read screen, of several heights and with numbers as long as they come. */
export function longItems(say: Say): ReadItem[] {
  const pair = (label: string, value: string, fill: number) => ({ label, value, fill });
  return items(
    {
      type: 'kpis',
      key: 'kpis',
      cols: 3,
      tiles: [
        { key: 'a', figure: '1,284,600', label: say('قطعة', 'pieces') },
        { key: 'b', figure: '98,420', label: say('طلبية', 'orders') },
        { key: 'c', figure: '0', label: say('مرتجعات', 'returns') },
      ],
    },
    {
      type: 'bars',
      key: 'bars',
      a11y: say('قطع السنة', 'Pieces of the year'),
      note: null,
      bars: yearChart(say).bars.map(({ key, label, target }, i) => {
        // Gives uneven bars without randomness, so each call yields the same ones: i = 0, 1 and 2
        // give 40, 177 and 314. The remainder keeps values between 40 and 329, on the scale of the
        // borrowed targets of 240 to 320, while the text reads as thousands, such as 177,400.
        const value = 40 + ((i * 137) % 290);
        return { key, label, value, text: `${value},400`, target };
      }),
    },
    {
      type: 'sameDays',
      key: 'same',
      card: {
        title: say('الأيام نفسها', 'Same days'),
        meta: null,
        rows: [
          {
            key: 'pieces',
            label: say('القطع', 'Pieces'),
            delta: { text: isolateNumber('+31%'), tone: 'up' },
            now: pair(say('إبريل', 'April'), '1,284,600', 100),
            prev: pair(say('مارس', 'March'), '984,200', 77),
          },
        ],
      },
    },
    section('table', null, 'trow', [
      {
        key: '1',
        rank: '18',
        title: say('صلاح الدين', 'Salah al-Din'),
        value: '1,284,600',
        chip: { text: isolateNumber('+240%'), tone: 'green' },
        target: null,
      },
    ]),
  );
}
