import { useState } from 'react';
import { View } from 'react-native';

import { useCtx } from '@/core/feature/useCtx';
import { useNow } from '@/core/feature/useNow';
import { PulseCta } from '@/ui/button/PulseCta';
import { FilterPills } from '@/ui/form/FilterPills';
import { AgingBar } from '@/ui/looks/collect/AgingBar';
import { CardRow } from '@/ui/looks/collect/CardRow';
import { iqd } from '@/ui/looks/collect/collectText';
import { Hair } from '@/ui/looks/collect/Hair';
import { KV } from '@/ui/looks/collect/KV';
import { Loading } from '@/ui/looks/collect/Loading';
import { MessageCard } from '@/ui/looks/collect/MessageCard';
import type { PaymentReport } from '@/ui/looks/collect/paymentReport';
import { Pill } from '@/ui/looks/collect/Pill';
import { ReportPills } from '@/ui/looks/collect/ReportPills';
import { SectionHead } from '@/ui/looks/collect/SectionHead';
import { SoldBy } from '@/ui/looks/collect/SoldBy';
import { Strip } from '@/ui/looks/collect/Strip';
import { UpdatedLine } from '@/ui/looks/collect/UpdatedLine';
import { WaitingCard } from '@/ui/looks/collect/WaitingCard';
import { StudioRowCell } from '@/ui/read/cells/StudioRowCell';
import { OptionSheet } from '@/ui/sheet/OptionSheet';

import { Sample } from './Sample';
import { useSay } from './useSay';

const nothing = () => undefined;
const minutesAgo = (now: number, minutes: number) => new Date(now - minutes * 60_000).toISOString();

export function CollectSection() {
  return (
    <View style={{ gap: 26 }}>
      <Waiting />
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
