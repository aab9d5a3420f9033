/*
 * Shows the parts that present people, from the greeting header and avatars to a searchable list,
 * together with the lines about freshness and loading. The people are fixed samples whose names,
 * initials and jobs are worded anew on each render. Directory holds the only state: typed text is
 * debounced, filters the samples by name, and opening a row puts that name in a toast.
 */
import { useState } from 'react';
import { View } from 'react-native';

import { SearchBox } from '@/ui/form/SearchBox';
import { useDebouncedValue } from '@/ui/form/useDebouncedValue';
import { Card } from '@/ui/list/Card';
import { Divider } from '@/ui/list/Divider';
import { Avatar } from '@/ui/people/Avatar';
import { PersonPhotoLayer } from '@/ui/people/PersonPhotoLayer';
import { PersonRow, type PersonRowModel } from '@/ui/people/PersonRow';
import { personPhoto } from '@/ui/people/photoSources';
import { SkeletonRows } from '@/ui/people/SkeletonRows';
import { TodayAvatar } from '@/ui/people/TodayAvatar';
import { TodayHeader } from '@/ui/people/TodayHeader';
import { FreshLine } from '@/ui/status/FreshLine';
import { SyncLine } from '@/ui/status/SyncLine';
import { Toast } from '@/ui/status/Toast';

import { Sample } from './Sample';
import { useSay } from './useSay';

type Say = ReturnType<typeof useSay>;

/** Of the stand-in server: their photos need somebody who is signed in. */
const person = (id: string, version: number | null, name: string, initials: string, job: string) =>
  ({
    name,
    initials,
    meta: job,
    photoUrl: null,
    avatar: personPhoto(id, version),
    target: id,
    a11y: `${name}, ${job}`,
  }) satisfies PersonRowModel<string>;

/**
 * A function rather than a constant, because the names follow the current wording. Two people have
 * a photo version and two have null, and the last has a long name and job to show how a row copes
 * with text that may not fit.
 */
const colleagues = (say: Say) => [
  person('1003', 1, say('سارة حسن', 'Sara Hassan'), say('س ح', 'SH'), say('مندوبة علمية', 'Medical representative')),
  person('1002', 1, say('عمر ناصر', 'Omar Nasser'), say('ع ن', 'ON'), say('مشرف المنطقة', 'Area supervisor')),
  person('1030', null, say('هدى كريم', 'Huda Karim'), say('هـ ك', 'HK'), say('الموارد البشرية', 'HR')),
  person(
    '1020',
    null,
    say('مصطفى عادل عبد الحسين الموسوي', 'Mustafa Adel Abdulhussein Al-Musawi'),
    say('م ع', 'MA'),
    say('مدير المخزن المركزي في بغداد، فريق التوزيع', 'Manager of the central store in Baghdad, distribution'),
  ),
];

export function PeopleSection() {
  const say = useSay();
  return (
    <View style={{ gap: 26 }}>
      <Sample name="TodayHeader">
        <TodayHeader
          vm={{
            photoId: '1003',
            photoV: 1,
            photoUrl: null,
            initials: say('س ح', 'SH'),
            tone: 'trust',
            date: say('الاثنين، 5 إبريل', 'Monday, 5 April'),
            greeting: say('صباح الخير، سارة', 'Good morning, Sara'),
          }}
        />
      </Sample>
      <Avatars />
      <Directory />
      <Sample name="FreshLine, SyncLine">
        <FreshLine tone="green" icon="check" text={say('محدّث قبل دقيقتين', 'Updated 2 minutes ago')} />
        <FreshLine tone="quiet" icon="clock" text={say('محدّث اليوم، 09:40', 'Updated today, 09:40')} />
        <FreshLine tone="warn" icon="alert" text={say('تعذّر التحديث، هذه نسخة أمس', 'Not updated since yesterday')} />
        <SyncLine text={say('نحمّل دليل الزملاء…', 'Loading your colleagues…')} />
      </Sample>
      <Sample name="SkeletonRows">
        <SkeletonRows a11y={say('تحميل', 'Loading')} />
      </Sample>
    </View>
  );
}

function Avatars() {
  const say = useSay();
  // All the avatars share these initials, so what differs between them is only tone, size, ring,
  // radius and photo.
  const initials = say('ع ن', 'ON');
  // In the last sample the initials are drawn first and the photo layer after them in the same
  // box, so the avatar is there whether or not a photo arrives.
  return (
    <Sample name="TodayAvatar, Avatar, PersonPhotoLayer">
      <View style={{ flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 14 }}>
        <TodayAvatar tone="trust" initials={initials} />
        <TodayAvatar tone="stone" initials={initials} size={40} ring={2} dot={false} />
        <TodayAvatar tone="red" initials={initials} size={34} ring={0} dot={false} />
        <Avatar initials={initials} size={56} radius={28} a11y={say('عمر ناصر', 'Omar Nasser')} />
        <Avatar initials={initials} person={personPhoto('1002', 1)} size={56} radius={18} />
        <View>
          <TodayAvatar tone="stone" initials={initials} dot={false} />
          <PersonPhotoLayer person={personPhoto('1001', 1)} size={46} />
        </View>
      </View>
    </Sample>
  );
}

function Directory() {
  const say = useSay();
  // Feeds the search box directly, so typing shows at once while the list follows the debounced
  // copy.
  const [text, setText] = useState('');
  const [toast, setToast] = useState<string | null>(null);
  // The outer function is the initialiser, which React runs once; the inner one is the value kept.
  // Toast therefore gets the same onDone on every render. With a single arrow, React would call it
  // at once and keep its result instead.
  const [hide] = useState(() => () => setToast(null));
  // Trimmed after the delay, so a search of spaces alone counts as empty.
  const searched = useDebouncedValue(text).trim();
  // Matches any part of the shown name, and case counts: in English "ar" finds three of the four
  // and "AR" finds none. An empty search is part of every name, so it keeps the whole list.
  const found = colleagues(say).filter(({ name }) => name.includes(searched));
  // A divider goes before each row but the first, so three matches get two dividers and a single
  // match gets none.
  return (
    <Sample name="SearchBox, PersonRow, Toast">
      <SearchBox
        value={text}
        onChange={setText}
        placeholder={say('ابحث بالاسم', 'Search by name')}
        clearLabel={say('مسح', 'Clear')}
      />
      <Card>
        {found.map((vm, at) => (
          <View key={vm.target}>
            {at > 0 && <Divider inset={72} />}
            <PersonRow vm={vm} onOpen={() => setToast(vm.name)} />
          </View>
        ))}
      </Card>
      <View style={{ height: 44 }}>
        <Toast text={toast} onDone={hide} bottom={0} />
      </View>
    </Sample>
  );
}
