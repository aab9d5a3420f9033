/*
 * Draws the glass set of controls, cards and icons, split over four groups that share the line
 * style and the empty handler. Controls and Plain hold a little state, for a chip, a text and the
 * month shown; Cards and Icons only draw. The tints and icons are listed from the keys of their
 * own tables, so a new entry there appears here without a change.
 */
import { useState } from 'react';
import { View } from 'react-native';

import { Button } from '@/ui/looks/glass/Button';
import { Card } from '@/ui/looks/glass/Card';
import { formatIqd, formatPeriod } from '@/ui/looks/glass/figures';
import { GlassCard } from '@/ui/looks/glass/GlassCard';
import { GlassChip } from '@/ui/looks/glass/GlassChip';
import { GlassCta } from '@/ui/looks/glass/GlassCta';
import { GLASS_GLYPHS, type GlassIconName } from '@/ui/looks/glass/glassGlyphs';
import { GlassIcon } from '@/ui/looks/glass/GlassIcon';
import { GlassIconBtn } from '@/ui/looks/glass/GlassIconBtn';
import { GlassInput } from '@/ui/looks/glass/GlassInput';
import { GX, type TintTone } from '@/ui/looks/glass/gx';
import { LiveDot } from '@/ui/looks/glass/LiveDot';
import { MonthStepper } from '@/ui/looks/glass/MonthStepper';
import { Ring } from '@/ui/looks/glass/Ring';
import { Ticks } from '@/ui/looks/glass/Ticks';
import { Tint } from '@/ui/looks/glass/Tint';
import { Text } from '@/ui/text/Text';

import { Sample } from './Sample';
import { useSay } from './useSay';

const nothing = () => undefined;
/**
 * as const keeps 'row', 'wrap' and 'center' as exact words. Without it they would widen to string,
 * which the style type of a View does not accept.
 */
const line = { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 10 } as const;

/** The look of the field screens. */
export function GlassSection() {
  return (
    <View style={{ gap: 26 }}>
      <Controls />
      <Cards />
      <Plain />
      <Icons />
    </View>
  );
}

/**
 * Object.keys is typed as plain strings, so the cast gives the tones back their type. It holds as
 * long as the table has no keys outside TintTone.
 */
const TONES = Object.keys(GX.tint) as TintTone[];

function Controls() {
  const say = useSay();
  // Drives only the first chip. The one beside it gets no on value and an empty handler, so it
  // stays as it is when pressed.
  const [on, setOn] = useState(true);
  // Belongs to the single-line input. The multiline one gets neither a value nor a handler, and
  // keeps what is typed to itself.
  const [text, setText] = useState('');
  return (
    <Sample name="GlassCta, GlassChip, Tint, GlassIconBtn, GlassInput, Ticks, LiveDot">
      <GlassCta icon="navigate-outline" label={say('ابدأ الزيارة', 'Start the visit')} onPress={nothing} />
      <GlassCta dark label={say('سجّل اتصالاً', 'Log a call')} onPress={nothing} />
      <GlassCta disabled label={say('انتهى اليوم', 'The day is over')} onPress={nothing} />
      <View style={line}>
        <GlassChip on={on} icon="location-outline" label={say('قريبة', 'Nearby')} onPress={() => setOn(!on)} />
        <GlassChip label={say('لم تُزر', 'Not visited')} onPress={nothing} />
      </View>
      <View style={line}>
        {TONES.map((tone) => (
          <Tint key={tone} tone={tone} label={say('موعد اليوم', 'Due today')} icon="time-outline" />
        ))}
      </View>
      <View style={line}>
        <GlassIconBtn icon="search-outline" label={say('بحث', 'Search')} onPress={nothing} />
        <GlassIconBtn icon="people-outline" label={say('الفريق', 'Team')} badge={0} onPress={nothing} />
        <GlassIconBtn icon="call-outline" label={say('اتصال', 'Call')} badge={12} size={50} onPress={nothing} />
        <LiveDot />
        <LiveDot size={12} />
      </View>
      <GlassInput placeholder={say('ابحث عن صيدلية', 'Find a pharmacy')} value={text} onChangeText={setText} />
      <GlassInput multiline placeholder={say('ملاحظة عن الزيارة', 'A note on the visit')} />
      <Ticks total={5} filled={2} />
    </Sample>
  );
}

function Cards() {
  const say = useSay();
  // The dark variant needs light text, so both lines choose their colour by variant: white and a
  // 70% white on dark, the label colours of the theme on glass and soft.
  return (
    <Sample name="GlassCard">
      {(['glass', 'soft', 'dark'] as const).map((variant) => (
        <GlassCard key={variant} variant={variant} style={{ gap: 6, padding: 16 }}>
          <Text variant="heading" style={{ color: variant === 'dark' ? '#FFFFFF' : GX.label }}>
            {say('صيدلية الشفاء، المنصور', 'Al-Shifa Pharmacy, Mansour')}
          </Text>
          <Text variant="meta" style={{ color: variant === 'dark' ? 'rgba(255,255,255,0.7)' : GX.label2 }}>
            {`${formatPeriod('2026-04')} · ${formatIqd(1_450_000)}`}
          </Text>
        </GlassCard>
      ))}
    </Sample>
  );
}

/**
 * Oldest first, since the stepper moves back by lowering the index and forward by raising it.
 */
const MONTHS = ['2026-02', '2026-03', '2026-04'];

function Plain() {
  const say = useSay();
  // An index into MONTHS, starting at the last entry, 2026-04. A handler exists only when there is
  // a month to go to: at 0 there is no onPrev and at 2 no onNext, so the index never leaves the
  // list. The 2 is written out in that check, so a longer list needs it raised too.
  const [month, setMonth] = useState(2);
  // The rings cover a part, a full circle, more than full and no number at all. NaN is not equal
  // to itself, so the centre text has to ask Number.isNaN to show a dash; as a key it becomes the
  // text "NaN", which is unique in this list.
  return (
    <Sample name="Button, Card, MonthStepper, Ring">
      <MonthStepper
        label={formatPeriod(MONTHS[month])}
        onPrev={month > 0 ? () => setMonth(month - 1) : undefined}
        onNext={month < 2 ? () => setMonth(month + 1) : undefined}
        prevLabel={say('الشهر السابق', 'Previous month')}
        nextLabel={say('الشهر التالي', 'Next month')}
      />
      <Card className="gap-3">
        <Button label={say('حفظ', 'Save')} onPress={nothing} />
        <Button variant="secondary" label={say('لاحقاً', 'Later')} onPress={nothing} />
        <Button variant="ghost" label={say('إلغاء', 'Cancel')} onPress={nothing} />
        <Button variant="danger" label={say('حذف', 'Delete')} onPress={nothing} />
        <Button loading label={say('يُحفظ', 'Saving')} onPress={nothing} />
        <Button disabled fullWidth={false} label={say('غير متاح', 'Not available')} onPress={nothing} />
      </Card>
      <View style={line}>
        {[25, 100, 150, NaN].map((pct) => (
          <Ring key={pct} size={72} stroke={8} pct={pct} color={GX.trust} track={GX.sep}>
            <Text variant="caption" weight="bold">
              {Number.isNaN(pct) ? '—' : pct}
            </Text>
          </Ring>
        ))}
      </View>
    </Sample>
  );
}

/**
 * Typed by a cast for the same reason as TONES, and read once when the module loads.
 */
const ICONS = Object.keys(GLASS_GLYPHS) as GlassIconName[];

function Icons() {
  // The wider gap comes after the spread of line, because the later value wins. In the other order
  // the icons would stand 10 apart.
  return (
    <Sample name="GlassIcon">
      <View style={{ ...line, gap: 14 }}>
        {ICONS.map((name) => (
          <GlassIcon key={name} name={name} size={24} color={GX.label} />
        ))}
      </View>
    </Sample>
  );
}
