/*
 * Shows a month as a grid of days with coloured dots for events, and below it the events of the
 * selected day. The selected day is the only state of the screen: the month, the query and the
 * rows all follow from it. Picking another month therefore means selecting a day in it, and the
 * grid can be drawn before its events arrive.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { lookUp } from '@/core/feature/lookUp';
import { isolate } from '@/core/format/bidi';
import { dmy } from '@/core/format/days';
import { joined } from '@/core/format/joined';
import { Press } from '@/ui/button/Press';
import { Loading } from '@/ui/looks/collect/Loading';
import { SectionHead } from '@/ui/looks/collect/SectionHead';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { pathToDebt } from '../data/attentionView';
import { type CalendarEvent, useCollectCalendar } from '../data/homeReads';
import { isolateWritten } from '../data/sayer';
import { AmountRow } from '../kit/AmountRow';
import { Meta } from '../kit/captions';
import { MonthHead, weeksOf } from '../kit/MonthHead';
import { Page } from '../kit/Page';
import { Paged } from '../kit/Paged';
import { BRAND_RED, TEAL } from '../kit/RedBox';
import { useCollect } from '../kit/useCollect';
import { CollectTabs } from './CollectTabs';

/**
 * Dot colours by event kind. A kind that isn't listed gets the tertiary text colour in `DayCell`.
 */
const EVENT_COLOR = { due: BRAND_RED, reminder: '#D98A00', promise: TEAL, receipt: '#1B8A5A' };
const MAX_DOTS = 3;

export function CollectCalendarScreen() {
  const { t, today } = useCollect();
  const [selected, setSelected] = useState(today);
  // Day strings start with year and month, so the first seven characters name the month, and
  // `startsWith` can test whether a day belongs to it.
  const month = selected.slice(0, 7);
  const query = useCollectCalendar(month);
  // Going back to the current month selects today, and any other month selects its first day, so
  // the selection always lies in the month on show.
  const setMonth = (next: string) => setSelected(today.startsWith(next) ? today : `${next}-01`);
  // offline, a month that was never read must not be a dead end
  const head = (
    <>
      <CollectTabs active="calendar" />
      <MonthHead month={month} onChange={setMonth} />
    </>
  );
  // Dimmed data is passed on as null, so the grid stays usable with a loading sign below it and no
  // dots from the wrong month.
  return (
    <Page title={t('collect.title')} query={query} tabs={head}>
      {({ events }) => <Month events={query.dimmed ? null : events} selected={selected} onSelect={setSelected} />}
    </Page>
  );
}

/** `events` is null while they are on their way. */
function Month({
  events,
  selected,
  onSelect,
}: {
  /**
   * Null and an empty list differ: null draws the loading sign, an empty list the "nothing" text.
   */
  events: readonly CalendarEvent[] | null;
  selected: string;
  onSelect: (day: string) => void;
}) {
  const { t, word } = useCollect();
  const month = selected.slice(0, 7);
  // Gives an empty list while events are null, so cells and rows need no check of their own.
  const on = (day: string) => events?.filter((event) => event.day === day) ?? [];
  // Events carry no id here and two may look alike on one day, so the key is the day plus the
  // position in its list.
  const rows = on(selected).map((event, at) => ({ event, key: `${selected}-${at}` }));
  // Days of the neighbouring months become blank cells, not gaps, so each date stays under its
  // weekday.
  return (
    <>
      <View>
        {weeksOf(month).map((week) => (
          <View key={week[0]} style={styles.week}>
            {week.map((day) =>
              day.startsWith(month) ? (
                <DayCell
                  key={day}
                  day={day}
                  events={on(day)}
                  selected={day === selected}
                  onPress={() => onSelect(day)}
                />
              ) : (
                <View key={day} style={styles.cell} />
              ),
            )}
          </View>
        ))}
      </View>
      <SectionHead title={isolate(dmy(selected))} />
      {events ? rows.length === 0 && <Meta text={t('collect.cal_nothing')} /> : <Loading />}
      <Paged key={selected} items={rows}>
        {({ key, event }) => (
          <AmountRow
            key={key}
            title={event.name}
            meta={joined(word('collect.cal_', event.kind), event.note && isolateWritten(event.note)) ?? ''}
            amount={event.amount_iqd}
            path={pathToDebt(event)}
          />
        )}
      </Paged>
    </>
  );
}

function DayCell({
  day,
  events,
  selected,
  onPress,
}: {
  day: string;
  events: readonly CalendarEvent[];
  selected: boolean;
  onPress: () => void;
}) {
  const { today } = useCollect();
  // Repeats are removed before the cut. Events of kinds due, due, receipt and promise give three
  // dots, where cutting first would give two. A fourth kind is dropped, in order of appearance.
  const kinds = [...new Set(events.map(({ kind }) => kind))].slice(0, MAX_DOTS);
  // Drops the leading zero: a day ending in 07 shows as 7.
  const date = String(Number(day.slice(8)));
  const { onFill, primary, tertiary } = tokens.textColors;
  // Selected wins over today, so today loses its red ring while it is selected. The dots of a
  // selected day all take the colour of its text, to stay visible on the fill.
  return (
    <Press
      accessibilityLabel={joinA11y(date, dmy(day))}
      selected={selected}
      onPress={onPress}
      style={[styles.cell, selected ? styles.selected : day === today && styles.today]}
    >
      <Text narrow variant="body" style={{ color: selected ? onFill : primary }}>
        {date}
      </Text>
      <View style={styles.dots}>
        {kinds.map((kind) => (
          <View
            key={kind}
            style={[styles.dot, { backgroundColor: selected ? onFill : (lookUp(EVENT_COLOR, kind) ?? tertiary) }]}
          />
        ))}
      </View>
    </Press>
  );
}

/**
 * Each cell has a transparent border, so the ring of today changes only a colour and moves
 * nothing. The dot row has a fixed height, so dates line up with or without events.
 */
const styles = StyleSheet.create({
  week: { flexDirection: 'row' },
  cell: {
    flex: 1,
    minHeight: 46,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 14,
    borderWidth: 1.5,
    borderColor: 'transparent',
  },
  selected: { backgroundColor: TEAL },
  today: { borderColor: BRAND_RED },
  dots: { flexDirection: 'row', gap: 3, height: 5 },
  dot: { width: 5, height: 5, borderRadius: 3 },
});
