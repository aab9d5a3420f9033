import { useState } from 'react';
import { View } from 'react-native';

import { isolateNumber } from '@/core/format/bidi';
import { BarsCard } from '@/ui/chart/BarsCard';
import { CumulativeCard } from '@/ui/chart/CumulativeCard';
import { DeltaPill } from '@/ui/chart/DeltaPill';
import { Gauge } from '@/ui/chart/Gauge';
import type { MonthChart } from '@/ui/chart/monthChart';
import type { Isolate } from '@/ui/chart/monthFilter';
import { Progress } from '@/ui/chart/Progress';
import { ProgressTrack } from '@/ui/chart/ProgressTrack';
import { SourcePill } from '@/ui/chart/SourcePill';
import { StatusChip } from '@/ui/chart/StatusChip';
import { StockSplit } from '@/ui/chart/StockSplit';
import { TargetBar } from '@/ui/chart/TargetBar';
import { TargetHeroBody } from '@/ui/chart/TargetHeroBody';
import { Tiles } from '@/ui/chart/Tiles';
import { PulseCard } from '@/ui/list/PulseCard';

import { halfYearChart, quarterChart, tenderChart, yearChart } from './chartSamples';
import { Sample } from './Sample';
import { useSay } from './useSay';

const padded = { padding: 16, gap: 14 };

/** The charts as a sales manager opens them in the morning. */
export function ChartSection() {
  const say = useSay();
  return (
    <View style={{ gap: 26 }}>
      <Sample name="BarsCard">
        <Months vm={halfYearChart(say)} />
        <Months vm={yearChart(say)} />
        <Months vm={tenderChart(say)} />
        <Months vm={quarterChart(say)} />
      </Sample>
      <Dials />
      <Growth />
      <Stock />
      <Bars />
    </View>
  );
}

function Months({ vm }: { vm: MonthChart }) {
  const [isolate, setIsolate] = useState<Isolate>(null);
  return <BarsCard vm={vm} isolate={isolate} onIsolate={setIsolate} />;
}

function Dials() {
  const say = useSay();
  const left = say('بقي 14 يوماً', '14 days left');
  return (
    <Sample name="Gauge, TargetHeroBody">
      <PulseCard style={padded}>
        <Gauge
          g={{ pct: 68, pace: 54, centre: '68%', a11y: say('68% من الهدف', '68% of the target') }}
          of={say('184.6 من 271 مليون د.ع', '184.6 of 271 M IQD')}
        />
      </PulseCard>
      <PulseCard style={padded}>
        <Gauge
          g={{ pct: 31, pace: null, centre: '3.1%', a11y: say('المرتجعات 3.1%', 'Returns 3.1%') }}
          of={say('1,240 قطعة و 5.7 مليون د.ع', '1,240 pcs and 5.7 M IQD')}
          width={170}
          tone="amber"
        />
      </PulseCard>
      <PulseCard style={padded}>
        <TargetHeroBody
          h={{
            label: say('هدف إبريل', 'April target'),
            tag: say('كل البراندات', 'All brands'),
            big: '68%',
            bigUnit: say('من الهدف', 'of the target'),
            pieces: say('8,420 من 12,400 قطعة', '8,420 of 12,400 pcs'),
            bar: { fill: 68, mark: 54, tone: 'up' },
            needed: say('284 قطعة في اليوم', '284 pcs a day'),
            left,
            paceLine: { text: say('متقدم 14 نقطة', '14 points ahead'), tone: 'up' },
            source: say('من أهداف الفريق', 'From the team’s targets'),
            money: say('184.6 من 271 مليون د.ع', '184.6 of 271 M IQD'),
            brands: [
              { key: '1', name: say('فيتامينات الرافدين', 'Rafidain Vitamins'), pct: '81%', fill: 81 },
              { key: '2', name: say('أدوية الأطفال', 'Children’s medicines'), pct: '44%', fill: 44 },
              { key: '3', name: say('مستلزمات الجروح', 'Wound care'), pct: null, fill: 0 },
            ],
            a11y: say('هدف إبريل: 68%', 'April target: 68%'),
          }}
        />
      </PulseCard>
    </Sample>
  );
}

const DAYS = [4, 11, 15, 27, 38, 41, 58, 72, 80, 96, 104, 123, 138, 149, 171, 184.6];

function Growth() {
  const say = useSay();
  return (
    <Sample name="CumulativeCard">
      <CumulativeCard
        vm={{
          title: say('مبيعات إبريل يوماً بعد يوم', 'April sales day by day'),
          unit: say('مليون د.ع', 'M IQD'),
          hint: say('مرّر إصبعك على الخط', 'Slide along the line'),
          slots: 30,
          points: DAYS.map((v, i) => ({ i, v, tip: say(`${i + 1} إبريل: ${v}`, `${i + 1} April: ${v}`) })),
          target: 271,
          max: 271,
          axis: ['1', '15', '30'],
          legend: [
            { kind: 'line', label: say('المبيعات', 'Sales') },
            { kind: 'dash', label: say('المسار إلى الهدف', 'The way to the target') },
          ],
          a11y: say('بلغت المبيعات 184.6 مليون دينار', 'Sales have reached 184.6 million dinars'),
        }}
      />
    </Sample>
  );
}

function Stock() {
  const say = useSay();
  return (
    <Sample name="Tiles, StockSplit">
      <Tiles
        tiles={[
          {
            key: 'pieces',
            tone: 'green',
            label: say('القطع المباعة', 'Pieces sold'),
            figure: '41.2k',
            small: null,
            note: say(`${isolateNumber('+9%')} عن مارس`, '+9% on March'),
            noteTone: 'up',
          },
          {
            key: 'returns',
            tone: 'amber',
            label: say('المرتجعات', 'Returns'),
            figure: '3.1%',
            small: null,
            note: say('1,240 قطعة', '1,240 pcs'),
            noteTone: null,
          },
          {
            key: 'provinces',
            tone: 'blue',
            label: say('المحافظات', 'Provinces'),
            figure: '16',
            small: say('من 18', 'of 18'),
            note: say('فيها مبيعات هذا الشهر', 'with sales this month'),
            noteTone: null,
          },
        ]}
      />
      <PulseCard style={padded}>
        <StockSplit
          split={[
            { key: 'sellable', label: say('صالح للبيع', 'Sellable'), figure: '182k', value: 182 },
            { key: 'analysis', label: say('قيد التحليل', 'In analysis'), figure: '34k', value: 34 },
            { key: 'soon', label: say('ينتهي قريباً', 'Expires soon'), figure: '12k', value: 12 },
            { key: 'expired', label: say('منتهي', 'Expired'), figure: '2.1k', value: 2.1 },
          ]}
        />
      </PulseCard>
    </Sample>
  );
}

function Bars() {
  const say = useSay();
  return (
    <Sample name="TargetBar, Progress, ProgressTrack, pills">
      <PulseCard style={padded}>
        <TargetBar bar={{ fill: 68, mark: 54, tone: 'up' }} />
        <TargetBar bar={{ fill: 27, mark: 54, tone: 'down' }} />
        <TargetBar bar={{ fill: 0, mark: 54, tone: 'blue' }} big />
        <Progress fill={0} mark={20} />
        <Progress fill={100} mark={100} tone="up" />
        <ProgressTrack fill={68} marker={54} />
        <View style={{ flexDirection: 'row', flexWrap: 'wrap', gap: 8 }}>
          <DeltaPill d={{ text: isolateNumber('+12%'), tone: 'up' }} />
          <DeltaPill d={{ text: isolateNumber('−4%'), tone: 'down' }} size="sm" />
          <StatusChip label={say('فعّالة', 'Active')} tone="green" />
          <StatusChip label={say('هادئة', 'Quiet')} tone="amber" />
          <StatusChip label={say('متوقفة', 'Stopped')} tone="red" />
          <SourcePill text={say('بلا هدف معتمد', 'No approved target')} tone="amber" />
        </View>
      </PulseCard>
    </Sample>
  );
}
