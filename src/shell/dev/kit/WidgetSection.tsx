import { useState } from 'react';
import { View } from 'react-native';

import { PrimaryAction } from '@/ui/button/PrimaryAction';
import { F6Icon } from '@/ui/icon/F6Icon';
import { TodayIcon } from '@/ui/icon/TodayIcon';
import { DragList, type Grip } from '@/ui/list/DragList';
import { PulseCard } from '@/ui/list/PulseCard';
import { SummaryHero } from '@/ui/list/SummaryHero';
import { HeroPill } from '@/ui/status/HeroPill';
import { SkeletonCard } from '@/ui/status/SkeletonCard';
import { SkeletonRows } from '@/ui/status/SkeletonRows';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { Sample } from './Sample';
import { useSay } from './useSay';

const { textColors, status } = tokens;

export function WidgetSection() {
  return (
    <View style={{ gap: 26 }}>
      <Heroes />
      <Plan />
      <Actions />
      <Sample name="SkeletonCard, SkeletonRows">
        <SkeletonCard />
        <SkeletonRows count={2} />
      </Sample>
      <Icons />
    </View>
  );
}

function Heroes() {
  const say = useSay();
  return (
    <Sample name="SummaryHero, HeroPill">
      <SummaryHero
        tone="trust"
        label={say('الإجازة السنوية', 'Annual leave')}
        big="14"
        unit={say('يوماً متبقياً من 21', 'days left of 21')}
        progress={0.66}
        marker={54}
        minis={[
          { key: 'used', label: say('مستخدمة', 'Used'), value: '7', unit: say('أيام', 'days') },
          { key: 'waiting', label: say('بانتظار الموافقة', 'Awaiting approval'), value: '2', unit: null },
          { key: 'sick', label: say('مرضية هذه السنة', 'Sick this year'), value: '1', unit: say('يوم', 'day') },
        ]}
      />
      <SummaryHero
        tone="green"
        label={say('راتب آذار', 'March salary')}
        big="1,450,000"
        unit={say('د.ع', 'IQD')}
        sub={say('يُصرف يوم 28', 'Paid on the 28th')}
        split={0.82}
      />
      <SummaryHero
        tone="stone"
        label={say('طلب كتاب', 'Letter request')}
        word={say('يظهر رصيدك بعد أن تضيفه الموارد البشرية', 'Your balance appears once HR has posted it')}
      >
        <HeroPill label={say('بانتظار المدير', 'With the manager')} ink={status.warning.ink} />
      </SummaryHero>
    </Sample>
  );
}

interface Stop {
  id: string;
  ar: string;
  en: string;
}
const STOPS: readonly Stop[] = [
  { id: '1', ar: 'صيدلية الشفاء، المنصور', en: 'Al-Shifa Pharmacy, Mansour' },
  { id: '2', ar: 'د. زينب العبيدي، الكاظمية', en: 'Dr Zainab Al-Obaidi, Kadhimiya' },
  { id: '3', ar: 'مذخر دجلة للأدوية', en: 'Dijla Drug Store' },
  { id: '4', ar: 'مستشفى ابن سينا', en: 'Ibn Sina Hospital' },
];
const idOf = ({ id }: Stop) => id;

function Plan() {
  const say = useSay();
  const [stops, setStops] = useState(STOPS);
  const row = ({ ar, en }: Stop, index: number, grip: Grip) => (
    <PulseCard style={{ flexDirection: 'row', alignItems: 'center', minHeight: 56, paddingStart: 16 }}>
      <Text variant="body" weight="semibold" style={{ flex: 1, color: textColors.primary }}>
        {`${index + 1}. ${say(ar, en)}`}
      </Text>
      {grip(
        <Text testID={`grip-${index}`} weight="bold" style={{ padding: 16, color: textColors.tertiary }}>
          ⋮⋮
        </Text>,
      )}
    </PulseCard>
  );
  return (
    <Sample name={`DragList · ${stops.map(idOf).join(' ')}`}>
      <DragList
        enabled
        data={stops}
        keyOf={idOf}
        render={row}
        onDrop={(keys) => setStops(keys.flatMap((key) => STOPS.filter(({ id }) => id === key)))}
      />
    </Sample>
  );
}

function Actions() {
  const say = useSay();
  const nothing = () => undefined;
  return (
    <Sample name="PrimaryAction">
      <PrimaryAction label={say('طلب إجازة', 'Request leave')} icon="plus" onPress={nothing} />
      <PrimaryAction label={say('كل الطلبات', 'All requests')} variant="secondary" onPress={nothing} />
      <PrimaryAction label={say('سحب الطلب', 'Withdraw')} variant="destructive" busy onPress={nothing} />
    </Sample>
  );
}

const TODAY = ['doc', 'box', 'plus', 'share', 'seal', 'award', 'clipboard', 'target'] as const;
const PEOPLE = ['share', 'mail', 'qr', 'copy', 'shield', 'link', 'card', 'users', 'search', 'check'] as const;

function Icons() {
  const color = textColors.primary;
  const row = { flexDirection: 'row', flexWrap: 'wrap', gap: 16 } as const;
  return (
    <Sample name="TodayIcon, F6Icon">
      <View style={row}>
        {TODAY.map((name) => (
          <TodayIcon key={name} name={name} size={28} color={color} />
        ))}
      </View>
      <View style={row}>
        {PEOPLE.map((name) => (
          <F6Icon key={name} name={name} size={28} color={color} />
        ))}
      </View>
    </Sample>
  );
}
