import { useState } from 'react';
import { View } from 'react-native';

import { useCtx } from '@/core/feature/useCtx';
import { useNow } from '@/core/feature/useNow';
import { AgingBar } from '@/ui/collect/AgingBar';
import { CardRow } from '@/ui/collect/CardRow';
import { iqd } from '@/ui/collect/collectText';
import { Hair } from '@/ui/collect/Hair';
import { KV } from '@/ui/collect/KV';
import { Loading } from '@/ui/collect/Loading';
import { MessageCard } from '@/ui/collect/MessageCard';
import type { PaymentReport } from '@/ui/collect/paymentReport';
import { Pill } from '@/ui/collect/Pill';
import { ReportPills } from '@/ui/collect/ReportPills';
import { SectionHead } from '@/ui/collect/SectionHead';
import { SoldBy } from '@/ui/collect/SoldBy';
import { Strip } from '@/ui/collect/Strip';
import { UpdatedLine } from '@/ui/collect/UpdatedLine';
import { WaitingCard } from '@/ui/collect/WaitingCard';
import { PulseCta } from '@/ui/pulse/PulseCta';
import { FilterPills } from '@/ui/studio/FilterPills';
import { OptionSheet } from '@/ui/studio/OptionSheet';
import { StudioRowCell } from '@/ui/studio/StudioRowCell';

import { LiveCards } from './LiveCards';
import { Sample } from './Sample';
import { useSay } from './useSay';

const nothing = () => undefined;
const minutesAgo = (now: number, minutes: number) => new Date(now - minutes * 60_000).toISOString();

export function CollectSection() {
  return (
    <View style={{ gap: 26 }}>
      <Waiting />
      <Sample name="ReturnsCard, ReportsCard, DiscountsCard: sign in as the collector or the owner">
        <LiveCards />
      </Sample>
      <Account />
      <Studio />
    </View>
  );
}

function Waiting() {
  const ctx = useCtx(useNow());
  const mine = [{ status: 'pending_cm' }, { status: 'pending' }, { status: 'open' }];
  return (
    <Sample name="WaitingCard, UpdatedLine">
      <UpdatedLine ctx={ctx} asOf={minutesAgo(ctx.now, 0)} />
      <UpdatedLine ctx={ctx} asOf={minutesAgo(ctx.now, 4)} />
      <UpdatedLine ctx={ctx} asOf={minutesAgo(ctx.now, 150)} />
      <WaitingCard ctx={ctx} kind="returns" data={{ waiting: [1, 2, 3], mine }} onOpen={nothing} />
      <WaitingCard ctx={ctx} kind="reports" data={{ waiting: [], mine }} onOpen={nothing} />
      <WaitingCard ctx={ctx} kind="discounts" data={{ waiting: [], mine }} onOpen={nothing} />
    </Sample>
  );
}

const REPORT: PaymentReport = { status: 'extended', new_date: '2026-05-03', at: '2026-04-12T08:00:00Z', in_time: true };
const STATUSES = ['extended', 'open', 'cm_handles', 'stop_supply'] as const;

function Account() {
  const say = useSay();
  const ctx = useCtx(useNow());
  return (
    <Sample name="CardRow, KV, AgingBar, Strip, ReportPills, Pill, SoldBy, MessageCard">
      <SectionHead title={say('الحسابات', 'Accounts')} />
      <CardRow label={say('صيدلية الشفاء', 'Al-Shifa Pharmacy')} onPress={nothing}>
        <KV k={say('صيدلية الشفاء', 'Al-Shifa Pharmacy')} v={iqd(ctx, 1_450_000)} strong />
        <AgingBar row={{ aging: [600_000, 450_000, 250_000, 150_000] }} />
        <Hair />
        <KV k={say('أقدم فاتورة', 'Oldest invoice')} v={say('قبل 61 يوماً', '61 days ago')} />
        <SoldBy ctx={ctx} driver={say('حسين جبار', 'Hussein Jabbar')} />
      </CardRow>
      <CardRow>
        <Strip shares={[0, 5, 0, 5]} />
        <Strip shares={[0, 0, 0]} />
        {STATUSES.map((status) => (
          <ReportPills key={status} ctx={ctx} r={{ ...REPORT, status, in_time: status === 'extended' }} />
        ))}
        <Pill tone="blue" text={say('عميل جديد', 'New client')} />
      </CardRow>
      <MessageCard
        icon="wifioff"
        body={say('ما عندك إنترنت', 'You’re offline')}
        action={say('حاول مرة ثانية', 'Try again')}
        onAction={nothing}
      />
      <Loading />
    </Sample>
  );
}

const STATUS = ['', 'new', 'review', 'done'] as const;

function Studio() {
  const say = useSay();
  const [choosing, setChoosing] = useState(false);
  const [status, setStatus] = useState<string>('');
  const [search, setSearch] = useState('');
  const names: Record<string, string> = {
    '': say('كل الحالات', 'All states'),
    new: say('جديد', 'New'),
    review: say('بانتظار الموافقة', 'Awaiting approval'),
    done: say('منجز', 'Done'),
  };
  const pills = [
    { key: 'status', label: names[status] ?? '', active: status !== '' },
    { key: 'day', label: say('الثلاثاء 14 إبريل', 'Tuesday 14 April'), active: true },
    { key: 'brand', label: say('كل الماركات', 'All brands'), active: false },
  ];
  const row = {
    title: say('بوستر رمضان', 'Ramadan poster'),
    meta: null,
    due: null,
    priority: null,
    target: '/design/1',
  };
  return (
    <Sample name="StudioRowCell, FilterPills, OptionSheet">
      <FilterPills pills={pills} onPress={() => setChoosing(true)} />
      <View>
        <StudioRowCell
          vm={{
            ...row,
            title: say('بروشور فيتامين د للأطباء، وجهان', 'Vitamin D leaflet for doctors, two sides'),
            meta: say('مريم صباح، طلبها فريق التسويق', 'Maryam Sabah, for marketing'),
            due: { tone: 'red', label: say('اليوم', 'Today') },
            priority: say('مستعجل', 'Urgent'),
            tone: 'red',
          }}
          first
          last={false}
          onOpen={nothing}
        />
        <StudioRowCell
          vm={{ ...row, tone: 'amber', due: { tone: 'amber', label: say('غداً', 'Tomorrow') } }}
          first={false}
          last={false}
          onOpen={nothing}
        />
        <StudioRowCell vm={{ ...row, tone: 'green' }} first={false} last onOpen={nothing} />
      </View>
      <PulseCta label={say('افتح الخيارات', 'Open the choices')} onPress={() => setChoosing(true)} />
      <OptionSheet
        visible={choosing}
        title={say('الحالة', 'State')}
        options={STATUS.filter((key) => names[key]?.includes(search)).map((key, i) => ({
          key,
          label: names[key] ?? '',
          count: i === 0 ? null : String(i * 3 - 3),
          selected: key === status,
        }))}
        search={{ value: search, onChange: setSearch, placeholder: say('بحث', 'Search') }}
        onChoose={(key) => {
          setStatus(key);
          setChoosing(false);
          setSearch('');
        }}
        onClose={() => setChoosing(false)}
      />
    </Sample>
  );
}
