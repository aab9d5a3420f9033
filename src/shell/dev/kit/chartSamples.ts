/*
 * Builds sample month charts from one fixed table of figures. Each exported function picks a slice
 * of the table and hands it to chartOf, which turns the rows into bars through monthBar and adds
 * title, legend and hints. Two of the charts then return a changed copy of that result. NOW
 * divides the months for all of them: those before it are closed, the one at it is running, and
 * those after it are ghosts without figures.
 */
import { isolateNumber } from '@/core/format/bidi';
import { MONTHS_AR } from '@/core/format/dates';
import type { MonthBar, MonthChart } from '@/ui/chart/monthChart';

import type { Say } from './useSay';

const MONTHS_EN = ['Jan', 'Feb', 'Mar', 'Apr', 'May', 'Jun', 'Jul', 'Aug', 'Sep', 'Oct', 'Nov', 'Dec'];

/** Sales, target and last year's sales of each month, in million dinars. */
const YEAR: readonly (readonly [number, number, number])[] = [
  [174.8, 240, 181.2],
  [219.2, 250, 190.4],
  [246.9, 260, 204.1],
  [288.3, 271, 233.5],
  [262.4, 280, 240.9],
  [301.7, 280, 251.6],
  [275.1, 285, 266.3],
  [292.6, 285, 259],
  [184.6, 290, 270.2],
  [0, 300, 288.1],
  [0, 310, 296.7],
  [0, 320, 334.5],
];
/**
 * Zero-based, so 8 is September, the last row of YEAR with sales. Both change together: monthBar
 * tells a ghost by its index, not by a value of 0.
 */
const NOW = 8;

function monthBar(say: Say, i: number, [value, target, ly]: readonly [number, number, number]): MonthBar {
  const name = say(MONTHS_AR[i] ?? '', MONTHS_EN[i] ?? '');
  const unit = say('مليون د.ع', 'M IQD');
  const ghost = i > NOW;
  const closed = i < NOW;
  const hit = value >= target;
  // Whole percent: January gives 100 × (174.8 − 181.2) / 181.2 = −3.5, shown as −4%. The sign is
  // written separately below, which is why the figure itself goes through Math.abs.
  const growth = Math.round((100 * (value - ly)) / ly);
  // quarterChart reads these lines by index, so their order has to stay: sales, last year, target,
  // achieved. A ghost keeps the target alone, which then stands at index 0.
  const lines = [
    !ghost && { label: '2026', value: `${value} ${unit}`, delta: null, tone: null },
    !ghost && {
      label: '2025',
      value: `${ly} ${unit}`,
      delta: closed ? isolateNumber(`${growth >= 0 ? '+' : '−'}${Math.abs(growth)}%`) : null,
      tone: growth >= 0 ? ('up' as const) : ('down' as const),
    },
    { label: say('الهدف', 'Target'), value: `${target} ${unit}`, delta: null, tone: null },
    !ghost && {
      label: say('المتحقق', 'Achieved'),
      value: say(`${Math.round((100 * value) / target)}% من الهدف`, `${Math.round((100 * value) / target)}% of target`),
      delta: null,
      tone: hit ? ('up' as const) : ('down' as const),
    },
  ].filter((line) => line !== false);
  return {
    key: `2026-${i + 1}`,
    label: name,
    value,
    text: ghost ? null : String(value),
    target,
    ly: closed ? ly : null,
    now: i === NOW,
    hit: ghost ? null : hit,
    ghost,
    tooltip: {
      title: `${name} 2026`,
      lines,
      a11y: [name, ...lines.map(({ label, value: v }) => `${label} ${v}`)].join(', '),
    },
  };
}

export const yearChart = (say: Say): MonthChart => chartOf(say, 0, 12, say('أشهر السنة', 'Months of the year'));
export const halfYearChart = (say: Say): MonthChart => chartOf(say, 3, 9, say('آخر 6 أشهر', 'Last 6 months'));

/** One month has a tender in it that is many times the others. */
export const tenderChart = (say: Say): MonthChart => {
  const chart = chartOf(say, 3, 9, say('مع مناقصة الوزارة', 'With the ministry’s tender'));
  // Index 2 counts within the slice that starts at April, so this is June: 301.7 gives way to
  // 1840. `with` returns a new array and leaves the first one as it was.
  return {
    ...chart,
    hint: null,
    bars: chart.bars.with(2, { ...(chart.bars[2] as MonthBar), value: 1840, text: '1,840' }),
  };
};

/** A quarter with its months in words. */
export const quarterChart = (say: Say): MonthChart => {
  // July to September holds no ghost, so the four tooltip lines read below are all there. August,
  // 292.6 against 285, comes out as 103% with tone up.
  const chart = chartOf(say, 6, 9, say('أشهر الفصل', 'Months of the quarter'));
  return {
    ...chart,
    months: chart.bars.map(({ key, tooltip, hit }) => ({
      key,
      title: tooltip.title,
      value: tooltip.lines[0]?.value ?? '',
      target: `${tooltip.lines[2]?.label} ${tooltip.lines[2]?.value}`,
      pct: tooltip.lines[3]?.value ?? null,
      tone: hit ? 'up' : 'down',
      ly: `${tooltip.lines[1]?.label}: ${tooltip.lines[1]?.value}`,
      a11y: tooltip.a11y,
    })),
  };
};

function chartOf(say: Say, from: number, to: number, title: string): MonthChart {
  // Adding `from` turns the place in the slice back into the month's index. Without it the half
  // year would begin with January's name, and closed months would be told wrongly.
  const bars = YEAR.slice(from, to).map((row, i) => monthBar(say, from + i, row));
  return {
    bars,
    months: [],
    title,
    unit: say('مليون د.ع', 'M IQD'),
    note: bars.some(({ ghost }) => ghost) ? say('الأشهر المخططة لم تأتِ بعد', 'Striped months are still to come') : null,
    hint: say('المس شهراً لترى أرقامه', 'Touch a month to see its figures'),
    legend: [
      { key: 'now', label: say('هذا الشهر', 'This month'), isolates: false },
      { key: 'hit', label: say('حقق الهدف', 'Hit the target'), isolates: true },
      { key: 'below', label: say('دون الهدف', 'Below the target'), isolates: true },
      { key: 'ly', label: say('السنة الماضية', 'Last year'), isolates: false },
      { key: 'target', label: say('هدف الشهر', 'Target'), isolates: false },
    ],
    legendHint: say('اضغط على لون لترى أشهره وحدها', 'Press a colour to see its months alone'),
    a11y: title,
  };
}
