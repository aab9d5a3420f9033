import type { Area, State } from '../area';
import { refuse } from '../http/refuse';
import { signedIn } from '../http/route';
import { monthAt } from '../sampleTime';

const PROVINCES = [
  { id: 'baghdad', name: { ar: 'بغداد', en: 'Baghdad' }, share: 0.49 },
  { id: 'basra', name: { ar: 'البصرة', en: 'Basra' }, share: 0.14 },
  { id: 'najaf', name: { ar: 'النجف', en: 'Najaf' }, share: 0.12 },
  { id: 'erbil', name: { ar: 'أربيل', en: 'Erbil' }, share: 0.1 },
  { id: 'ninawa', name: { ar: 'نينوى', en: 'Ninawa' }, share: 0.09 },
  { id: 'dhiqar', name: { ar: 'ذي قار', en: 'Dhi Qar' }, share: 0.06 },
] as const;
/** Million dinars, from the current month back. */
const SALES = [184.6, 246.9, 219.2, 174.8, 261, 203.4];
const TARGETS = [271, 260, 250, 240, 240, 230];

const monthsOf = (state: State) => SALES.map((_, back) => monthAt(state, -back));

/** One read that belongs to no part of the office: the development page of read screens lives on it. */
export const samplesArea: Area = {
  name: 'samples',
  routes: [
    signedIn('GET', '/samples/provinces', ({ query, state }) => {
      const months = monthsOf(state);
      const at = months.indexOf(query.get('month') ?? months[0] ?? '');
      const total = SALES[at];
      if (total === undefined) return refuse(404, 'not_found');
      return {
        body: {
          month: months[at],
          total,
          target: TARGETS[at],
          trend: months
            .map((month, i) => ({ month, total: SALES[i], target: TARGETS[i] }))
            .slice(at)
            .toReversed(),
          provinces: PROVINCES.map(({ id, name, share }) => ({
            id,
            name,
            total: Math.round(total * share * 10) / 10,
          })),
        },
      };
    }),
  ],
};
