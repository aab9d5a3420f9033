import { useCallback, useMemo, useState } from 'react';
import { View } from 'react-native';

import { baghdadDay } from '@/core/format/days';
import { mirrorChevron } from '@/core/format/direction';
import { monthYear } from '@/core/format/figures';
import { shiftPeriod } from '@/core/format/periods';
import { dateLong } from '@/core/format/when';
import { GhostButton } from '@/ui/button/GhostButton';
import { LinkButton } from '@/ui/button/LinkButton';
import { RoundIcon } from '@/ui/button/RoundIcon';
import { onwardGlyph } from '@/ui/list/Chevron';
import { LongList } from '@/ui/list/LongList';
import { PullToRefresh } from '@/ui/list/PullToRefresh';
import { Text } from '@/ui/text/Text';

import { observancesRead } from '../../data/apiPaths';
import { type Load, readPages } from '../../data/readPages';
import { useSocialRead } from '../../data/useSocialRead';
import { useSocialWalk } from '../../data/useSocialWalk';
import { Hint } from '../../kit/Hint';
import { look } from '../../kit/look';
import { PostRowCell } from '../../kit/PostRowCell';
import { SectionHead } from '../../kit/SectionHead';
import { SocialGate } from '../../kit/SocialGate';
import type { SocialBase } from '../../kit/useSocialBase';
import { Waiting } from '../../kit/Waiting';
import { composePath } from '../../links';
import { MonthCard } from './MonthCard';
import { monthDays, monthPostsRead, monthVM, postsByDay } from './monthVM';
import { coversDay, observanceVM, parseObservances } from './observance';
import { ObservanceRow } from './ObservanceRow';

export function CalendarTab({ base: { ctx, nav } }: { base: SocialBase }) {
  const { t } = ctx;
  const today = baghdadDay(ctx.now);
  const [day, setDay] = useState(today);
  const month = day.slice(0, 7);
  const read = useSocialRead(observancesRead(`${month}-01`, monthDays(month).at(-1) ?? day), parseObservances);
  // to the month's last page, or its last days would lose their dots
  const walk = useCallback((load: Load) => readPages(load, (cursor) => monthPostsRead(month, cursor)), [month]);
  const { result, hasFailed, refresh: refreshPosts } = useSocialWalk(walk, read.online);
  const byDay = useMemo(() => postsByDay(result?.rows ?? []), [result]);
  const observances = read.data ?? [];
  const wait = read.online ? (result ? null : hasFailed ? 'error' : 'loading') : 'offline';

  function refresh(): void {
    read.refresh();
    void refreshPosts();
  }
  function turn(by: number): void {
    const next = shiftPeriod(month, by);
    setDay(today.startsWith(next) ? today : `${next}-01`);
  }

  const agenda = [
    ...observances
      .filter((each) => coversDay(each, day))
      .map((each) => ({ type: 'obs', key: `o:${each.id}`, vm: observanceVM(ctx, each) }) as const),
    ...(byDay.get(day) ?? []).map((post) => ({ type: 'row', key: post.id, post }) as const),
  ];
  const header = (
    <>
      <View style={look.line}>
        <Text variant="heading" accessibilityRole="header" style={[look.primary, look.fill]}>
          {monthYear(ctx, month)}
        </Text>
        <LinkButton small label={t('common.today')} onPress={() => setDay(today)} />
        <RoundIcon
          icon={mirrorChevron('chevronLeft', 'chevronRight')}
          accessibilityLabel={t('team_leave.prev_month_a11y')}
          onPress={() => turn(-1)}
        />
        <RoundIcon icon={onwardGlyph()} accessibilityLabel={t('team_leave.next_month_a11y')} onPress={() => turn(1)} />
      </View>
      {wait ? (
        <Waiting state={wait} onRetry={refresh} />
      ) : (
        <>
          <MonthCard ctx={ctx} weeks={monthVM(ctx, month, byDay, observances)} selected={day} onPick={setDay} />
          {read.status === 'error' && <Hint text={t('social.observances_not_loaded')} />}
          <SectionHead
            quiet
            title={dateLong(ctx, day) ?? day}
            aside={byDay.has(day) ? null : t('events.posts_count', { count: 0 })}
          />
        </>
      )}
    </>
  );
  const footer = (
    <View style={[look.aboveFab, { paddingTop: 10 }]}>
      {!wait && day >= today && (
        <GhostButton
          icon="plus"
          label={t('social.new_post_on_day')}
          onPress={() => nav.open(composePath({ date: day }))}
        />
      )}
    </View>
  );
  return (
    <SocialGate read={read}>
      <LongList
        data={wait ? [] : agenda}
        ListHeaderComponent={header}
        ListFooterComponent={footer}
        refreshControl={<PullToRefresh />}
        renderItem={({ item, index }) => {
          const place = { first: index === 0, last: index === agenda.length - 1 };
          return item.type === 'obs' ? (
            <ObservanceRow vm={item.vm} {...place} />
          ) : (
            <PostRowCell ctx={ctx} post={item.post} onOpen={nav.open} {...place} />
          );
        }}
      />
    </SocialGate>
  );
}
