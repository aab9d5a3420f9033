/*
 * Puts charts, tiles and list rows through values at the edge of what they can hold, using fixed
 * view models and handlers that do nothing. ExtremesSection draws the long numbers itself and
 * leaves the other cases to Dials, Nothing and Rows, which each call useSay and build their own
 * data. There is no state, so the section changes only when what it gets from say or the sample
 * builders changes.
 */
import { View } from 'react-native';

import { BarsCard } from '@/ui/chart/BarsCard';
import { CumulativeCard } from '@/ui/chart/CumulativeCard';
import type { CumulativeModel } from '@/ui/chart/cumulativeChart';
import { Gauge } from '@/ui/chart/Gauge';
import type { MonthBar } from '@/ui/chart/monthChart';
import { Tiles } from '@/ui/chart/Tiles';
import { PulseCard } from '@/ui/list/PulseCard';
import { Cell } from '@/ui/read/cells/Cell';
import type { ItemHandlers } from '@/ui/read/cells/readItem';
import { RepGroupCell } from '@/ui/read/sales/RepGroupCell';
import { RepHeroCard } from '@/ui/read/sales/RepHeroCard';
import { RepCell } from '@/ui/read/team/RepCell';

import { halfYearChart } from './chartSamples';
import { longItems } from './longItems';
import { Sample } from './Sample';
import { useSay } from './useSay';

const nothing = () => undefined;
/**
 * Answers each item event with the same empty function, so the cells can be pressed without any
 * effect.
 */
const HANDLERS: ItemHandlers = { open: nothing, chip: nothing, action: nothing, toggle: nothing };

/** What breaks a layout: long numbers, nothing at all, a target that is passed, the first day of a month. */
export function ExtremesSection() {
  const say = useSay();
  return (
    <View style={{ gap: 26 }}>
      <Sample name="Long numbers">
        <View>
          {longItems(say).map((item) => (
            <Cell key={item.key} item={item} h={HANDLERS} />
          ))}
        </View>
        <Tiles
          tiles={[
            { ...TILE, key: 'pieces', tone: 'green', label: say('القطع المباعة', 'Pieces sold'), figure: '12,846,000' },
            { ...TILE, key: 'cover', tone: 'stone', label: say('تغطية المخزون', 'Stock cover'), figure: '0' },
          ]}
        />
      </Sample>
      <Dials />
      <Nothing />
      <Rows />
    </View>
  );
}

/**
 * The fields both tiles leave empty. It stands below the component that spreads it, which works
 * because it is read only on render, after the whole module has run.
 */
const TILE = { small: null, note: null, noteTone: null };

function Dials() {
  const say = useSay();
  // Builds one gauge, with the centre text also used as its spoken text. A null pace drops the
  // caption, since there is nothing to compare with: dial(51, 54, '51%') reads "54% expected",
  // while the dial with two nulls shows just its long figure.
  const dial = (pct: number | null, pace: number | null, centre: string) => (
    <Gauge
      g={{ pct, pace, centre, a11y: centre }}
      of={pace === null ? null : say(`المتوقع ${pace}%`, `${pace}% expected`)}
    />
  );
  // The numbers here belong together: the ring stands at 0 with a pace of 3, which is the "3
  // points behind" of the pace line. Change one and the other has to follow.
  return (
    <Sample name="Just behind, beyond the target, without one">
      <PulseCard style={{ gap: 20, padding: 16 }}>
        {dial(51, 54, '51%')}
        {dial(134, 100, '134%')}
        {dial(null, null, '12,846,000')}
      </PulseCard>
      <RepHeroCard
        paceLabel={say('وتيرة الشهر', 'Pace of the month')}
        vm={{
          hero: null,
          paceLine: { text: say('متأخر 3 نقاط', '3 points behind'), tone: 'down' },
          source: { text: say('من أهداف الفريق', 'From the team’s targets'), tone: 'stone' },
          ring: { pct: 0, pace: 3, value: '0', of: null, line: null, lineTone: null, a11y: '0%' },
        }}
      />
    </Sample>
  );
}

/**
 * Takes the sales, target, last value and hit mark out of a bar but keeps the rest through the
 * spread, so the months still stand on the chart with nothing above them. It returns a copy and
 * leaves the sample bar as it was.
 */
const emptied = (bar: MonthBar): MonthBar => ({ ...bar, value: 0, text: '0', target: null, ly: null, hit: null });

function Nothing() {
  const say = useSay();
  const months = halfYearChart(say);
  // A month of 31 slots with a single point. Its i of 0 is the first slot, counted from zero,
  // while the axis labels count from 1. With max at 0 there is no height to scale the line by.
  const firstDay: CumulativeModel = {
    title: say('أول يوم في الشهر', 'The first day of the month'),
    unit: null,
    hint: null,
    slots: 31,
    points: [{ i: 0, v: 0, tip: say('1 مايو: 0', '1 May: 0') }],
    target: null,
    max: 0,
    axis: ['1', '15', '31'],
    legend: [],
    a11y: say('لا مبيعات بعد', 'No sales yet'),
  };
  return (
    <Sample name="Nothing sold">
      <BarsCard
        vm={{
          ...months,
          hint: null,
          legend: [],
          legendHint: null,
          bars: months.bars.map(emptied),
        }}
        isolate={null}
        onIsolate={nothing}
      />
      <CumulativeCard vm={firstDay} />
    </Sample>
  );
}

function Rows() {
  const say = useSay();
  const name = say('علي فاضل', 'Ali Fadhil');
  // The parts of a rep row that have nothing to show. It is spread first, so the fields written
  // after it fill in what the row does have.
  const none = { meta: null, pace: null, bar: null, fill: null, pills: [], extra: null, target: null };
  const title = say('بلا قائد فريق', 'No team leader');
  // Both cells are first and last at once, the case of a list with one row, where a cell has to
  // close its card at the top and at the bottom.
  return (
    <Sample name="Alone in their card">
      <RepCell
        vm={{ ...none, initials: say('ع ف', 'AF'), name, pctText: '0%', behind: true, flagged: true, a11y: name }}
        first
        last
        onOpen={nothing}
      />
      <RepGroupCell
        row={{ key: 'none', initial: '', title, meta: null, value: null, unit: null, open: false, teams: [], reps: [] }}
        first
        last
        indent={0}
        onToggle={nothing}
      />
    </Sample>
  );
}
