import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { lookUp } from '@/core/feature/lookUp';
import type { ReadState } from '@/core/feature/usePathRead';
import type { ViewContext } from '@/core/format/viewContext';
import { Press } from '@/ui/button/Press';
import { Note } from '@/ui/status/Note';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { Block, Line, Panel } from '../desk/Block';
import { Caption } from '../desk/Caption';
import { calendarOf, type Catalog, type DesignCategory } from '../desk/catalog';
import { Unread } from '../desk/Unread';
import { calendarVM } from './calendarVM';

const { textColors: ink, surfaces, brand } = tokens;
const bar = (color: string) => ({ backgroundColor: surfaces.sunken, borderBottomWidth: 3, borderColor: color });
const TONES = {
  sel: { backgroundColor: tokens.flat.charcoal },
  ok: { backgroundColor: surfaces.card, borderWidth: 1, borderColor: tokens.line.hair2 },
  day_off: { backgroundColor: 'rgba(23,24,27,0.06)' },
  team_full: bar(brand.amber),
  share_used: bar('#8C7656'),
};

interface Props {
  readonly ctx: ViewContext;
  /** The catalogue of a brand. */
  readonly read: ReadState<Catalog>;
  readonly category: DesignCategory | null;
  readonly selected: string | null;
  readonly onPick: (day: string) => void;
}

/** The days that can be promised. A closed day takes the press too, and tells why. */
export function CalendarView({ ctx, read, category, selected, onPick }: Props) {
  const [tapped, setTapped] = useState<string | null>(null);
  const calendar = calendarOf(ctx.now, read.data, category);
  if (!calendar) return <Unread ctx={ctx} read={read.data ? { ...read, status: 'error' } : read} />;
  const vm = calendarVM(ctx, calendar, {
    tapped,
    selected,
    leadDays: category?.min_lead_days ?? null,
    offlineAt: read.stale || !read.online ? read.receivedAt : null,
  });

  function press({ date, reason }: Cell): void {
    if (reason === 'past') return;
    setTapped(reason && date);
    if (!reason) onPick(date);
  }
  return (
    <Block gap={8}>
      <Caption text={vm.offline} ink="offlineInk" />
      <Panel gap={4}>
        <Text variant="bodyLarge">{vm.title}</Text>
        <Line gap={4}>
          {vm.heads.map((head) => (
            <Text key={head} variant="micro" fixed numberOfLines={1} style={styles.head}>
              {head}
            </Text>
          ))}
        </Line>
        {vm.weeks.map((week) => (
          <Line key={week[0]?.date} gap={4}>
            {week.map((cell) => (
              <Day key={cell.date} cell={cell} closed={ctx.t('design.day_closed')} onPress={() => press(cell)} />
            ))}
          </Line>
        ))}
        <View style={{ gap: 8, paddingTop: 6 }}>
          <Line wrap gap={12}>
            {vm.legend.map(({ key, label }) => (
              <Line key={key} gap={5}>
                <View style={[styles.swatch, TONES[key]]} />
                <Caption text={label} />
              </Line>
            ))}
          </Line>
          <View accessibilityRole="alert">{vm.why && <Note tone="warning" text={vm.why} />}</View>
        </View>
      </Panel>
      {vm.latest ? <Note text={vm.latest} /> : <Caption text={vm.hint} />}
    </Block>
  );
}

type Cell = ReturnType<typeof calendarVM>['weeks'][number][number];

function Day({
  cell: { reason, selected, label, small, spoken, isToday },
  closed,
  onPress,
}: {
  cell: Cell;
  closed: string;
  onPress: () => void;
}) {
  const color = selected ? ink.onFill : reason ? ink.tertiary : ink.primary;
  // not `disabled`, in any form: the browser would keep the press from it
  return (
    <Press
      accessibilityLabel={joinA11y(spoken, small, reason && closed)}
      selected={selected}
      onPress={onPress}
      style={[styles.cell, lookUp(TONES, selected ? 'sel' : (reason ?? 'ok'))]}
    >
      <Text variant="label" fixed weight={isToday ? 'heavy' : reason ? 'regular' : 'semibold'} style={{ color }}>
        {label}
      </Text>
      {small && (
        <Text variant="micro" fixed numberOfLines={1} style={{ color, fontSize: 9 }}>
          {small}
        </Text>
      )}
    </Press>
  );
}

const styles = StyleSheet.create({
  head: { flex: 1, textAlign: 'center', color: ink.tertiary },
  cell: { flex: 1, minHeight: 44, borderRadius: 10, alignItems: 'center', justifyContent: 'center' },
  swatch: { width: 14, height: 14, borderRadius: 4 },
});
