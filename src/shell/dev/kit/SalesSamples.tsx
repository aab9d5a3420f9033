/*
 * Draws the sales cards and rows with fixed figures, picked to cover both good and poor results as
 * well as missing values. Summary builds its two ring cards from one shared model, Pharmacies
 * shows a split and a row for each status, and Tree puts a group, its representatives and their
 * products under one another. The only state is whether the group in Tree is open. The figures are
 * written out by hand, so a number and the text that repeats it must be changed together.
 */
import { useState } from 'react';
import { View } from 'react-native';

import { isolateNumber } from '@/core/format/bidi';
import type { RingModel } from '@/ui/chart/Ring';
import type { SplitEntry } from '@/ui/chart/SplitBar';
import { KpiRowsCard } from '@/ui/read/sales/KpiRowsCard';
import { PharmacyHeroCard } from '@/ui/read/sales/PharmacyHeroCard';
import { PharmacyRowCell } from '@/ui/read/sales/PharmacyRowCell';
import { PharmacySplitCard } from '@/ui/read/sales/PharmacySplitCard';
import { RepGroupCell } from '@/ui/read/sales/RepGroupCell';
import { RepHeroCard } from '@/ui/read/sales/RepHeroCard';
import { RepRowCell, type RepRow } from '@/ui/read/sales/RepRowCell';
import { RepSkusCell } from '@/ui/read/sales/RepSkusCell';
import { SummaryRingCard } from '@/ui/read/sales/SummaryRingCard';

import { Sample } from './Sample';
import { useSay } from './useSay';

/**
 * Stands in for the presses on contacts, rows and links, so no call is started and no page is
 * opened from here.
 */
const nothing = () => undefined;

/** The ordering channel: teams, representatives and pharmacies. */
export function SalesSamples() {
  return (
    <>
      <Summary />
      <Pharmacies />
      <Tree />
    </>
  );
}

/**
 * Named and called as a hook because it reads the wording through useSay. The figures fit
 * together: 184.6 of 271 million is about 68%, and with 54% expected by now the line counts as
 * "up".
 */
function useRing(): RingModel {
  const say = useSay();
  return {
    pct: 68,
    pace: 54,
    value: '184.6',
    of: say('من 271 مليون د.ع', 'of 271 M IQD'),
    line: say('68% من الهدف، والمتوقع 54%', '68% of the target, 54% expected'),
    lineTone: 'up',
    a11y: say('68% من الهدف', '68% of the target'),
  };
}

function Summary() {
  const say = useSay();
  // Used as it is in the first card. The second spreads it and replaces the figures with a case
  // that lags: 1,284,600 of 4,100,000 is about 31%, while the pace of 54 carries over, so the tone
  // turns to "down".
  const ring = useRing();
  // Bar heights are shares of the tallest, which is 1, and the last bar is marked as the present
  // one: index 5 of six, index 2 of three. These indexes are fixed, so adding a bar means moving
  // the mark. The three rows cover a normal run, a run of zeros, and no bars or change at all. The
  // signed percentages go through isolateNumber so that the sign keeps its place in right-to-left
  // text.
  return (
    <Sample name="SummaryRingCard, RepHeroCard, KpiRowsCard">
      <SummaryRingCard
        vm={{
          title: say('مبيعات إبريل', 'April sales'),
          delta: { text: isolateNumber('+12%'), tone: 'up' },
          sub: say('كل المحافظات', 'All provinces'),
          ring,
          hero: null,
          note: say('العلامة السوداء: أين يجب أن نكون اليوم', 'The black mark: where we should be today'),
          source: { text: say('من أهداف الفريق', 'From the team’s targets'), tone: 'stone' },
          yoy: { text: say('أعلى من إبريل الماضي بـ 9%', '9% above last April'), tone: 'up' },
        }}
      />
      <RepHeroCard
        paceLabel={say('السرعة', 'Pace')}
        vm={{
          hero: null,
          ring: {
            ...ring,
            pct: 31,
            value: '1,284,600',
            of: say('قطعة من 4,100,000', 'pcs of 4,100,000'),
            line: say('31%، والمتوقع 54%', '31%, 54% expected'),
            lineTone: 'down',
          },
          paceLine: { text: say('متأخر', 'Behind'), tone: 'down' },
          source: null,
        }}
      />
      <KpiRowsCard
        rows={[
          {
            key: 'pharmacies',
            label: say('صيدليات طلبت', 'Pharmacies that ordered'),
            value: '214',
            delta: { text: isolateNumber('+6%'), tone: 'up' },
            bars: [0.6, 0.72, 0.7, 0.85, 1, 0.8].map((h, i) => ({ h, now: i === 5 })),
            a11y: '214',
          },
          {
            key: 'orders',
            label: say('الطلبيات', 'Orders'),
            value: '412',
            delta: { text: isolateNumber('−3%'), tone: 'down' },
            bars: [0, 0, 0].map((h, i) => ({ h, now: i === 2 })),
            a11y: '412',
          },
          {
            key: 'avg',
            label: say('متوسط الطلبية', 'Average order'),
            value: '448K',
            delta: null,
            bars: [],
            a11y: '448K',
          },
        ]}
      />
    </Sample>
  );
}

function Pharmacies() {
  const say = useSay();
  // The values add up to the large figure on the card: 142 + 38 + 0 = 180. Each part holds its
  // number twice, as text to show and as a value to draw with. The stopped part is 0, to show how
  // the bar treats an empty share.
  const split: SplitEntry[] = [
    {
      key: 'active',
      label: say('فعّالة', 'Active'),
      sub: say('طلبت هذا الشهر', 'ordered this month'),
      count: '142',
      value: 142,
    },
    { key: 'quiet', label: say('هادئة', 'Quiet'), sub: null, count: '38', value: 38 },
    { key: 'stopped', label: say('متوقفة', 'Stopped'), sub: null, count: '0', value: 0 },
  ];
  // One row is drawn for each of the three statuses and one for null, a pharmacy without a status.
  // The first and last flags use the positions 0 and 3, so a longer or shorter list needs the 3
  // changed. String(status) turns the null into text, since the row's key is given as a string.
  return (
    <Sample name="PharmacySplitCard, PharmacyHeroCard, PharmacyRowCell">
      <PharmacySplitCard big="180" note={say('صيدلية في المنطقة', 'pharmacies in the area')} split={split} />
      <PharmacyHeroCard
        lastOrderLabel={say('آخر طلبية', 'Last order')}
        vm={{
          status: { label: say('هادئة', 'Quiet'), tone: 'amber' },
          days: say('قبل 34 يوماً', '34 days ago'),
          late: true,
          rhythm: say('تطلب عادةً كل 12 يوماً', 'Usually orders every 12 days'),
          contacts: [
            { kind: 'phone', label: say('اتصال', 'Call'), href: 'tel:+9647701234567' },
            { kind: 'whatsapp', label: say('واتساب', 'WhatsApp'), href: 'https://wa.me/9647701234567' },
          ],
          noPhone: null,
        }}
        onContact={nothing}
      />
      <View>
        {(['active', 'quiet', 'stopped', null] as const).map((status, i) => (
          <PharmacyRowCell
            key={status}
            row={{
              key: String(status),
              title: say('صيدلية الشفاء', 'Al-Shifa Pharmacy'),
              meta: say('المنصور، آخر طلبية قبل 5 أيام', 'Mansour, last order 5 days ago'),
              value: say('1.4 مليون د.ع', '1.4 M IQD'),
              status,
              target: '/sales/pharmacy/1',
              a11y: say('صيدلية الشفاء', 'Al-Shifa Pharmacy'),
            }}
            first={i === 0}
            last={i === 3}
            onPress={nothing}
          />
        ))}
      </View>
    </Sample>
  );
}

function Tree() {
  const say = useSay();
  // Starts open, so that the nested rows are visible without a press.
  const [open, setOpen] = useState(true);
  // The base for both representatives. This one is ahead, with a fill of 92 against a mark of 54.
  // The second row spreads it and overrides what differs: 1,240 of 4,000 pieces is 31%, which is
  // below the same mark, so onPace is false and a chip says so.
  const rep: RepRow = {
    key: '1003',
    initial: say('س', 'S'),
    title: say('سارة حسن', 'Sara Hassan'),
    meta: say('الكرخ، 42 صيدلية', 'Karkh, 42 pharmacies'),
    value: '38.2',
    unit: say('مليون د.ع', 'M IQD'),
    pct: '92%',
    fill: 92,
    mark: 54,
    onPace: true,
    target: '/sales/reps/1003',
    a11y: say('سارة حسن', 'Sara Hassan'),
  };
  // The group's own lists of teams and representatives stay empty, because its children are placed
  // by hand below it. While closed, the group is the bottom row and takes last itself; once open,
  // the flag belongs to the final RepSkusCell. The product lines include a fill of 104, over the
  // full target, and a title that mixes Latin and Arabic script. The final RepSkusCell gets null
  // for its lines and labels, to show it with nothing to list.
  return (
    <Sample name="RepGroupCell, RepRowCell, RepSkusCell">
      <View>
        <RepGroupCell
          row={{
            key: 'omar',
            initial: say('ع', 'O'),
            title: say('عمر ناصر', 'Omar Nasser'),
            meta: say('6 مندوبين', '6 representatives'),
            value: '121',
            unit: say('مليون د.ع', 'M IQD'),
            open,
            teams: [],
            reps: [],
          }}
          first
          last={!open}
          indent={0}
          onToggle={() => setOpen(!open)}
        />
        {open && (
          <>
            <RepRowCell row={rep} first={false} last={false} indent={22} onPress={nothing} />
            <RepSkusCell
              lines={[
                {
                  key: '1',
                  title: say('باراسيتامول 500 ملغ', 'Paracetamol 500 mg'),
                  value: '8,420',
                  stats: say('104% من الهدف', '104% of the target'),
                  bar: { fill: 104, mark: 54, tone: 'up' },
                },
                {
                  key: '2',
                  title: 'Omega 3 فيتامينات',
                  value: '310',
                  stats: null,
                  bar: { fill: 12, mark: 54, tone: 'down' },
                },
              ]}
              note={null}
              unit={say('قطعة', 'pcs')}
              openLabel={say('صفحة سارة', 'Sara’s page')}
              onOpen={nothing}
              indent={22}
              last={false}
            />
            <RepRowCell
              row={{
                ...rep,
                key: '1007',
                initial: say('ع', 'A'),
                title: say('علي فاضل', 'Ali Fadhil'),
                pct: null,
                meta: null,
                compact: true,
                line2: say('1,240 من 4,000 قطعة · 21.7 مليون د.ع', '1,240 of 4,000 pcs · 21.7 M IQD'),
                chip: { text: say('متأخر', 'Behind'), tone: 'down' },
                fill: 31,
                onPace: false,
              }}
              first={false}
              last={false}
              indent={22}
              onPress={nothing}
            />
            <RepSkusCell lines={null} note={null} unit={null} openLabel={null} onOpen={nothing} indent={22} last />
          </>
        )}
      </View>
    </Sample>
  );
}
