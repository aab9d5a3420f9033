import { useState } from 'react';
import { View } from 'react-native';

import { EmptyState } from '@/ui/read/EmptyState';
import { OfflineLine } from '@/ui/read/OfflineLine';
import { SectionError } from '@/ui/read/SectionError';
import { SkeletonCard } from '@/ui/read/SkeletonCard';
import { CallAnswers } from '@/ui/read/team/CallAnswers';
import { DetailHeader } from '@/ui/read/team/DetailHeader';
import { Facts } from '@/ui/read/team/Facts';
import { FlagCard } from '@/ui/read/team/FlagCard';
import { FlagListCell } from '@/ui/read/team/FlagListCell';
import { KpiRow } from '@/ui/read/team/KpiRow';
import { MapBlock } from '@/ui/read/team/MapBlock';
import { OrderCheck } from '@/ui/read/team/OrderCheck';
import { PaceCard } from '@/ui/read/team/PaceCard';
import { RepCell, type TeamRep } from '@/ui/read/team/RepCell';
import { TeamGroupCell } from '@/ui/read/team/TeamGroupCell';
import { VisitCell } from '@/ui/read/team/VisitCell';

import { Sample } from './Sample';
import { useSay } from './useSay';

const nothing = () => undefined;

/** The field team as its leader sees it. */
export function TeamSamples() {
  return (
    <>
      <Pace />
      <Team />
      <Visits />
      <Visit />
      <States />
    </>
  );
}

function Pace() {
  const say = useSay();
  const base = { unit: null, legend: null, meta: null, title: null, a11y: '' };
  return (
    <Sample name="PaceCard, KpiRow">
      <PaceCard
        scope={say('فريق الكرخ، إبريل', 'Karkh team, April')}
        vm={{
          ...base,
          figure: '486',
          unit: say('زيارة من 900', 'visits of 900'),
          pctText: '54%',
          fill: 0.54,
          marker: 0.54,
          legend: say('المتوقع حتى اليوم 486', '486 expected by today'),
        }}
      />
      <PaceCard
        scope={null}
        vm={{
          ...base,
          figure: '',
          title: say('علي فاضل', 'Ali Fadhil'),
          pctText: '49%',
          fill: 0.49,
          marker: 0.54,
          meta: say('74 زيارة من 150', '74 visits of 150'),
        }}
      />
      <PaceCard
        scope={null}
        vm={{
          ...base,
          figure: '12',
          unit: say('زيارة اليوم', 'visits today'),
          pctText: null,
          fill: null,
          marker: null,
          legend: say('بلا هدف يومي', 'No daily target'),
        }}
      />
      <KpiRow
        tiles={[
          { key: 'a', figure: '31', label: say('طبيب', 'doctors') },
          { key: 'b', figure: '18', label: say('صيدلية', 'pharmacies') },
        ]}
      />
    </Sample>
  );
}

function Team() {
  const say = useSay();
  const [open, setOpen] = useState(true);
  const rep: TeamRep = {
    initials: say('س ح', 'SH'),
    name: say('سارة حسن', 'Sara Hassan'),
    pctText: '61%',
    behind: false,
    meta: say('92 زيارة', '92 visits'),
    pace: { tone: 'up', text: say('متقدمة', 'Ahead') },
    bar: null,
    fill: 0.61,
    pills: [],
    extra: null,
    flagged: false,
    target: '/field/team/1003',
    a11y: say('سارة حسن، 61%', 'Sara Hassan, 61%'),
  };
  return (
    <View>
      <TeamGroupCell
        vm={{
          key: 'karkh',
          open,
          initials: say('ع ن', 'ON'),
          name: say('عمر ناصر', 'Omar Nasser'),
          meta: say('فريق الكرخ، 6 مندوبين', 'Karkh team, 6 representatives'),
          pctText: '54%',
          behind: false,
        }}
        first
        last={!open}
        onToggle={(_, wanted) => setOpen(wanted)}
      />
      {open && (
        <>
          <RepCell vm={rep} first={false} last={false} onOpen={nothing} indent />
          <RepCell
            vm={{
              ...rep,
              initials: say('ع ف', 'AF'),
              name: say('علي فاضل عبد الحسين الموسوي', 'Ali Fadhil Abdul-Hussein Al-Mousawi'),
              pctText: '38%',
              behind: true,
              fill: 0.38,
              pace: { tone: 'down', text: say('متأخر 24 زيارة', '24 visits behind') },
              pills: [
                { tone: 'red', label: say('زيارتان للمراجعة', '2 visits to check'), icon: 'alert' },
                { tone: 'stone', label: say('بدأ 10:40', 'Began 10:40') },
              ],
              extra: say('آخر زيارة أمس', 'Last visit yesterday'),
              flagged: true,
            }}
            first={false}
            last={false}
            onOpen={nothing}
            indent
          />
          <RepCell
            vm={{ ...rep, bar: { fill: 72, mark: 54, tone: 'up' }, target: null }}
            first={false}
            last
            onOpen={nothing}
          />
        </>
      )}
    </View>
  );
}

function Visits() {
  const say = useSay();
  return (
    <Sample name="VisitCell, FlagListCell">
      <View>
        <VisitCell
          vm={{
            title: say('صيدلية الشفاء', 'Al-Shifa Pharmacy'),
            meta: say('المنصور، 10:20 – 10:45', 'Mansour, 10:20 – 10:45'),
            icon: 'store',
            flag: null,
            pills: [{ tone: 'green', label: say('طلبية 320,000', 'Order 320,000') }],
            target: '/visit/1',
            a11y: say('صيدلية الشفاء', 'Al-Shifa Pharmacy'),
          }}
          first
          last={false}
          onOpen={nothing}
        />
        <VisitCell
          vm={{
            title: say(
              'د. زينب العبيدي، استشارية أطفال في مستشفى الكاظمية',
              'Dr Zainab Al-Obaidi, consultant, Kadhimiya',
            ),
            meta: say('بعيداً عن العيادة بـ 900 م', '900 m from the clinic'),
            icon: 'person',
            flag: 'red',
            pills: [],
            target: null,
            a11y: say('د. زينب العبيدي', 'Dr Zainab Al-Obaidi'),
          }}
          first={false}
          last
          onOpen={nothing}
        />
      </View>
      <View>
        <FlagListCell
          title={say('علي فاضل، مذخر دجلة', 'Ali Fadhil, Dijla Drug Store')}
          reason={say('الزيارة بدأت على بعد 2.1 كم من العنوان', 'It began 2.1 km from the address')}
          pill={{ tone: 'red', label: say('للمراجعة', 'To check') }}
          note={say('المندوب: العنوان تغيّر', 'Representative: they have moved')}
          target="/flags/1"
          first
          last={false}
          onOpen={nothing}
        />
        <FlagListCell
          title={say('نور كريم، صيدلية بابل', 'Noor Kareem, Babil Pharmacy')}
          reason=""
          pill={null}
          note={say('قُبلت أمس', 'Accepted yesterday')}
          target={null}
          first={false}
          last
          onOpen={nothing}
        />
      </View>
    </Sample>
  );
}

function Visit() {
  const say = useSay();
  return (
    <Sample name="DetailHeader, FlagCard, Facts, CallAnswers, MapBlock, OrderCheck">
      <DetailHeader
        vm={{
          title: say('مذخر دجلة للأدوية', 'Dijla Drug Store'),
          sub: say('الثلاثاء 14 إبريل، 11:05', 'Tuesday 14 April, 11:05'),
        }}
      />
      <FlagCard
        vm={{
          tone: 'red',
          reason: say('بعيد عن العنوان', 'Far from the address'),
          detail: say('2.1 كم بين نقطة البدء والعنوان', '2.1 km between its start and the address'),
          pill: { tone: 'red', label: say('مفتوحة', 'Open') },
          note: null,
        }}
      />
      <FlagCard
        vm={{
          tone: 'amber',
          reason: say('زيارة قصيرة', 'A short visit'),
          detail: null,
          pill: null,
          note: say('دقيقتان', '2 minutes'),
        }}
      />
      <Facts
        title={say('الزيارة', 'The visit')}
        facts={[
          { key: 'a', label: say('البداية', 'Began'), value: '11:05', warn: false },
          { key: 'b', label: say('المدة', 'Took'), value: say('دقيقتان', '2 minutes'), warn: true },
          { key: 'c', label: say('المندوب', 'Representative'), value: say('علي فاضل', 'Ali Fadhil'), warn: false },
        ]}
      />
      <CallAnswers
        title={say('المكالمة', 'The call')}
        lines={[
          { key: 'a', label: say('توفر المنتج؟', 'Is it in stock?'), value: say('نعم', 'Yes'), yes: true },
          { key: 'b', label: say('طلب عينات؟', 'Samples wanted?'), value: say('لا', 'No'), yes: false },
          { key: 'c', label: say('ملاحظة', 'Note'), value: say('يريد عرض سعر جديد', 'Wants a new offer'), yes: null },
        ]}
      />
      <MapBlock
        vm={{
          start: { lat: 33.3121, lng: 44.3607 },
          client: { lat: 33.3152, lng: 44.3661 },
          lines: [
            {
              key: 'start',
              tone: 'red',
              label: say('بداية الزيارة', 'Where it began'),
              value: say('شارع فلسطين', 'Palestine Street'),
            },
            {
              key: 'client',
              tone: 'trust',
              label: say('العنوان', 'The address'),
              value: say('على بعد 610 م', '610 m away'),
            },
          ],
        }}
      />
      <OrderCheck
        title={say('الطلبية وصلت النظام', 'The order has arrived')}
        pill={{ tone: 'green', label: say('مطابقة', 'Matches'), icon: 'check' }}
      />
    </Sample>
  );
}

function States() {
  const say = useSay();
  return (
    <Sample name="OfflineLine, SectionError, EmptyState, SkeletonCard">
      <OfflineLine
        banner={say('ما عندك إنترنت. هذا آخر تحديث وصلك', 'You’re offline. This is the last update you have')}
        stamp={say('آخر تحديث اليوم 09:40', 'Updated today at 09:40')}
      />
      <OfflineLine stamp={say('ما تحدّثت البيانات. هذه من الساعة 09:40', 'Not refreshed. This is from 09:40')} warn />
      <SectionError
        title={say('ما وصلت الزيارات', 'The visits have not come')}
        body={say('باقي الصفحة محدّث', 'The rest of the page is up to date')}
        retry={say('حاول مرة ثانية', 'Try again')}
        onRetry={nothing}
      />
      <EmptyState icon="pin" title={say('لا زيارات اليوم', 'No visits today')} body={say('يوم جمعة', 'It’s Friday')} />
      <SkeletonCard lines={2} />
    </Sample>
  );
}
