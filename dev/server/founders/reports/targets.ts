/*
 * Sets what was sold against the targets on two bases: the company and its brands in dinars,
 * through `standingOf`, and the representatives in pieces, through `achievementOf`. The two are
 * worked out apart and meet only in the body and the workbook, so the percents of representatives
 * do not add up to those of the brands. The hub needs just the company's percent.
 */
import { TARGETS_FROM } from '../../../../src/core/format/periods';
import { achievementOf, hasSalesAccount } from '../../company/achievement';
import { spanOf } from '../../company/calendar';
import { BRANDS } from '../../people';
import { LONG_RULES } from '../period';
import type { Asked, FoundersReport } from './report';
import { standingOf } from './standing';
import { sayIn } from './words';

/**
 * Taken by position, so a change in the order of LONG_RULES changes which periods this report
 * offers.
 */
const RULES = LONG_RULES.slice(0, 4);

function companyOf({ state, period }: Asked) {
  const brands = BRANDS.map(({ id, name }) => Object.assign({ id, name }, standingOf(state, period, id)));
  // A brand without a percent counts as 0 and so is not a hit, but it is still in `brands_total`.
  // The percent is already rounded to tenths, so 99.96 has become 100 and counts as a hit.
  const hit = brands.filter(({ pct }) => (pct ?? 0) >= 100).length;
  return { company: { ...standingOf(state, period), brands_hit: hit, brands_total: brands.length }, brands };
}

/** In pieces, as the targets of each are set: nobody had one before those began. */
function repsOf({ state, period, lang }: Asked) {
  // Days compare as text, which works because they are written year first. A period that began
  // earlier is cut to the first day of targets; one that ended earlier leaves `from` after `to`,
  // and the list is empty.
  const start = spanOf(TARGETS_FROM).from;
  const span = { from: period.from < start ? start : period.from, to: period.to };
  if (span.from > span.to) return [];
  const reps = [...state.people.values()].filter((person) => hasSalesAccount(person) && !person.blocked);
  return reps
    .flatMap((person) => {
      // Without a target there is no row, which also keeps the division below from a zero. The
      // percent is rounded to one decimal: 45 of 70 pieces is 642.86 in thousandths, then 643,
      // then 64.3.
      const { achieved, target } = achievementOf(state, [person], span);
      if (!target) return [];
      return {
        employee_id: person.id,
        name: person.name.en,
        name_ar: person.name.ar,
        area: person.team?.[lang] ?? null,
        brand: person.brands.map(({ name }) => name[lang]).join(lang === 'ar' ? '، ' : ', '),
        pct: Math.round((1000 * achieved) / target) / 10,
      };
    })
    .toSorted((a, b) => b.pct - a.pct);
}

export const targets: FoundersReport = {
  key: 'targets',
  sources: ['alpha', 'vendaro'],
  periods: { rules: RULES, custom: false, usual: 'last_quarter' },
  body(asked) {
    const { company, brands } = companyOf(asked);
    const reps = repsOf(asked);
    return {
      company,
      brands: brands.map(({ id, name, pct, pace_pct }) => ({
        brand_id: id,
        name: name.en,
        name_ar: name.ar,
        pct,
        pace_pct,
      })),
      reps: { total: reps.length, rows: reps },
    };
  },
  hub: ({ state, period }) => ({ headline: { pct: standingOf(state, period).pct, period } }),
  sheets(asked) {
    const { lang } = asked;
    const { say, money } = sayIn(lang);
    // The foot of the brands sheet is the company's own standing and not a sum of the rows above
    // it.
    const { company, brands } = companyOf(asked);
    return [
      {
        name: say('البراندات', 'Brands'),
        columns: [
          { head: say('البراند', 'Brand'), width: 24 },
          { head: say('المباع بالدينار', 'Sold (IQD)'), ...money },
          { head: say('الهدف بالدينار', 'Target (IQD)'), ...money },
          { head: say('المتحقق %', 'Reached %') },
          { head: say('لازم يكون %', 'Should be %') },
        ],
        rows: brands.map((row) => [row.name[lang], row.achieved_iqd, row.target_iqd, row.pct, row.pace_pct]),
        totals: [say('الشركة', 'Company'), company.achieved_iqd, company.target_iqd, company.pct, company.pace_pct],
      },
      {
        name: say('المندوبين', 'Representatives'),
        columns: [
          { head: say('المندوب', 'Representative'), width: 24 },
          { head: say('المنطقة', 'Area'), width: 24 },
          { head: say('البراند', 'Brand'), width: 24 },
          { head: say('المتحقق %', 'Reached %') },
        ],
        rows: repsOf(asked).map((row) => [lang === 'ar' ? row.name_ar : row.name, row.area, row.brand, row.pct]),
      },
    ];
  },
};
