/*
 * Builds a page of sample lists, cards, notes and tiles from fixed data, with no state. The texts
 * depend on say, which comes from a hook, so approvals, clients, steps and nodes are functions
 * that a component calls during render with its own say. Each component then maps its data onto
 * the shared list parts and puts the dividers between rows itself. Rows that can be opened get an
 * empty handler.
 */
import { Fragment } from 'react';
import { View } from 'react-native';

import type { IconName } from '@/ui/icon/glyphs';
import { Card } from '@/ui/list/Card';
import { CardSlice } from '@/ui/list/CardSlice';
import { Divider } from '@/ui/list/Divider';
import { RouteNodes, type RouteNode } from '@/ui/list/RouteNodes';
import { RouteStepper } from '@/ui/list/RouteStepper';
import type { RouteStep } from '@/ui/list/routeSteps';
import { Row } from '@/ui/list/Row';
import { SectionTitle } from '@/ui/list/SectionTitle';
import { Tile } from '@/ui/list/Tile';
import { ErrorBanner } from '@/ui/status/ErrorBanner';
import { Note } from '@/ui/status/Note';
import { Pill, type PillRecord } from '@/ui/status/Pill';
import { Text } from '@/ui/text/Text';
import type { TileTone } from '@/ui/theme/tones';

import { useSay } from './useSay';

/**
 * Taken from the hook itself, so the data builders follow if its signature changes.
 */
type Say = ReturnType<typeof useSay>;
const nothing = () => undefined;

/** Rows, cards and statuses as an employee of the office would see them. */
export function ListSection() {
  return (
    <View>
      <Approvals />
      <Clients />
      <OneRequest />
      <Notes />
      <Tones />
    </View>
  );
}

/**
 * Apart from id and pill, the fields carry the names of Row's own props, because Approvals spreads
 * them straight into the row. A field added here reaches Row too unless it is taken out first.
 */
interface Approval {
  /**
   * Serves as the list key and as the target of the row, so it must be unique.
   */
  id: string;
  tile: TileTone;
  icon: IconName;
  title: string;
  meta: string;
  /**
   * Used twice: drawn at the end of the row, and its label passed on as the extra spoken text, so
   * the status is not left to colour and icon alone.
   */
  pill: PillRecord;
}

const approvals = (say: Say): Approval[] => [
  {
    id: 'leave',
    tile: 'blue',
    icon: 'cal',
    title: say('إجازة سنوية، 3 أيام', 'Annual leave, 3 days'),
    meta: say('علي حسن، من 12 إلى 14 إبريل', 'Ali Hasan, 12 to 14 April'),
    pill: { tone: 'amber', label: say('بانتظارك', 'Waiting') },
  },
  {
    id: 'expense',
    tile: 'green',
    icon: 'wallet',
    title: say('مطالبة مصاريف', 'Expense claim'),
    meta: say('نور كريم، 85,000 د.ع', 'Noor Kareem, IQD 85,000'),
    pill: { tone: 'blue', label: say('جديد', 'New'), icon: 'clock' },
  },
  {
    id: 'letter',
    tile: 'stone',
    icon: 'doc',
    title: say(
      'كتاب رسمي إلى نقابة الصيادلة بشأن تجديد إجازة المكتب',
      'Letter to the pharmacists’ union on the licence',
    ),
    meta: say('مكتب بغداد، الكرادة', 'Baghdad office, Karrada'),
    pill: { tone: 'green', label: say('موقّع', 'Signed'), icon: 'check' },
  },
  {
    id: 'order',
    tile: 'red',
    icon: 'box',
    title: say('طلب شراء 1,200 علبة', 'Order of 1,200 packs'),
    meta: say('مخزن أربيل', 'Erbil store'),
    pill: { tone: 'stone', label: say('يُرسل', 'Sending'), icon: 'spinner' },
  },
];

function Approvals() {
  const say = useSay();
  // A divider goes before each row but the first, so four rows get three lines and none at the
  // edges. Fragment is written out because the short form cannot take a key.
  return (
    <View>
      <SectionTitle
        title={say('بانتظار موافقتك', 'Waiting for you')}
        link={say('عرض الكل', 'See all')}
        onLink={nothing}
      />
      <Card>
        {approvals(say).map(({ id, pill, ...row }, at) => (
          <Fragment key={id}>
            {at > 0 && <Divider />}
            <Row {...row} trailing={<Pill pill={pill} />} a11yExtra={pill.label} target={id} onOpen={nothing} />
          </Fragment>
        ))}
      </Card>
    </View>
  );
}

/**
 * Order carries the meaning: name, place, debt. The inner lists are plain arrays of strings, so
 * the types would not notice two of them swapped.
 */
const clients = (say: Say) => [
  [
    say('صيدلية الشفاء', 'Al-Shifa Pharmacy'),
    say('المنصور، آخر زيارة 2 إبريل', 'Mansour, last visit 2 April'),
    '1,450,000',
  ],
  [say('د. زينب العبيدي', 'Dr Zainab Al-Obaidi'), say('أطفال، الكاظمية', 'Paediatrics, Kadhimiya'), '620,000'],
  [say('مذخر دجلة للأدوية', 'Dijla Drug Store'), say('شارع السعدون', 'Saadoun Street'), '12,300,000'],
];

/** Items of a long list: three slices that read as one card. */
function Clients() {
  const say = useSay();
  const rows = clients(say);
  // Each client is a slice of its own, and first and last tell it which end of the card it closes:
  // of three rows, index 0 is first and index 2 is last. The person icon goes to index 1, the
  // doctor, by position and not by data, so moving the clients around means changing that check.
  // Names act as key and target and must differ.
  return (
    <View>
      <SectionTitle title={say('عملاء المنطقة', 'Clients of the area')} />
      {rows.map(([name = '', place, debt], at) => (
        <CardSlice key={name} first={at === 0} last={at === rows.length - 1}>
          {at > 0 && <Divider />}
          <Row
            tile={at === 1 ? 'trust' : 'amber'}
            icon={at === 1 ? 'person' : 'store'}
            title={name}
            meta={place}
            a11yExtra={debt}
            end={
              <Text variant="label" weight="semibold">
                {debt}
              </Text>
            }
            target={name}
            onOpen={nothing}
          />
        </CardSlice>
      ))}
    </View>
  );
}

/**
 * Listed in the order the request travels, with what is done before the current step and what is
 * still to come after it.
 */
const steps = (say: Say): RouteStep[] => [
  { label: say('أُرسل', 'Sent'), state: 'done' },
  { label: say('المدير المباشر', 'Line manager'), state: 'now' },
  { label: say('الموارد البشرية', 'HR'), state: 'next' },
];
const nodes = (say: Say): RouteNode[] => [
  { label: say('سارة محمود', 'Sara Mahmood'), tone: 'person' },
  { label: say('الموارد البشرية', 'HR'), tone: 'hr' },
  { label: say('توقيع المالك', 'Owner’s signature'), tone: 'final' },
];

function OneRequest() {
  const say = useSay();
  // The row has no handler or target, unlike those above, as the whole request is already on show.
  // Its stepper makes it tall, which is why it asks for alignTop.
  return (
    <View>
      <SectionTitle title={say('طلب واحد', 'One request')} />
      <Card>
        <Row
          tile="trust"
          icon="cal"
          title={say('إجازة مرضية، يومان', 'Sick leave, 2 days')}
          meta={say('من 6 إلى 7 إبريل، التقرير الطبي مرفق', '6 to 7 April, medical report attached')}
          below={<RouteStepper steps={steps(say)} />}
          alignTop
        />
        <Divider inset={14} />
        <View style={{ padding: 14 }}>
          <RouteNodes nodes={nodes(say)} />
        </View>
      </Card>
    </View>
  );
}

function Notes() {
  const say = useSay();
  // A note takes its words in two ways: a single text, or a title with a list of lines, as the
  // warning about two invoices does.
  return (
    <View style={{ gap: 10, marginTop: 22 }}>
      <ErrorBanner
        text={say('تعذّر الإرسال. طلبك محفوظ في الهاتف وسيُرسل لاحقاً.', 'Not sent. It is kept on your phone.')}
      />
      <Note text={say('يوافق عليها علي حسن ثم الموارد البشرية', 'Ali Hasan approves it, then HR')} />
      <Note
        tone="warning"
        title={say('فاتورة مشابهة', 'A similar invoice')}
        lines={[
          say('رقم 4471، 320,000 د.ع', 'No. 4471, IQD 320,000'),
          say('رقم 4475، 318,500 د.ع', 'No. 4475, IQD 318,500'),
        ]}
      />
      <Note tone="success" text={say('وصل الطلب', 'The request has arrived')} />
      <Note tone="danger" text={say('الرصيد المتبقي 9 أيام فقط', 'Only 9 days are left')} />
    </View>
  );
}

/**
 * One entry for each tone shown, as the tone is also the key. The annotation keeps each pair a
 * tuple, so a misspelt tone or icon fails the type check.
 */
const TILES: readonly [TileTone, IconName][] = [
  ['trust', 'cal'],
  ['blue', 'chart'],
  ['green', 'wallet'],
  ['amber', 'store'],
  ['red', 'alert'],
  ['stone', 'doc'],
];

function Tones() {
  return (
    <View style={{ flexDirection: 'row', flexWrap: 'wrap', gap: 10, marginTop: 22 }}>
      {TILES.map(([tone, icon]) => (
        <Tile key={tone} tone={tone} icon={icon} />
      ))}
    </View>
  );
}
