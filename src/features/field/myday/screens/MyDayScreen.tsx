import { type ComponentType, Fragment, type PropsWithChildren, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';

import { useCtx } from '@/core/feature/useCtx';
import { useIsLookedAt } from '@/core/feature/useInView';
import { useNow } from '@/core/feature/useNow';
import { useAuthStore } from '@/core/session/sessionStore';
import { DockScrollView } from '@/ui/dock/DockScrollView';
import { PullToRefresh } from '@/ui/list/PullToRefresh';
import { Text } from '@/ui/text/Text';

import { GlassPage } from '../../kit/GlassPage';
import { look } from '../../kit/look';
import { TabBar } from '../../kit/TabBar';
import { useFieldRole } from '../../useFieldRole';
import { pullFlags } from '../../useFlagStore';
import { WorkDayBar } from '../../workday/WorkDayBar';
import { greeting } from '../model/greeting';
import { ChangesBanner } from '../parts/ChangesBanner';
import { MineView } from '../parts/MineView';
import { TeamView } from '../parts/TeamView';

interface Props {
  /** Around the view of somebody who leads no team. A pharmacy collector's day takes its place there. */
  OwnDay?: ComponentType<PropsWithChildren>;
}

/** A country manager begins with the team, also when the role comes after the first frame, and may switch back. */
function useSegment(level: string | undefined) {
  const isCountryManager = level === 'country_manager';
  const [segment, setSegment] = useState<'me' | 'team'>(isCountryManager ? 'team' : 'me');
  const [seen, see] = useState(isCountryManager);
  if (seen !== isCountryManager) {
    see(isCountryManager);
    if (isCountryManager) setSegment('team');
  }
  return [segment, setSegment] as const;
}

/** The home of people who work outside, and of those who lead them. */
export function MyDayScreen({ OwnDay = Fragment }: Props) {
  useIsLookedAt(); // a return to the screen moves its clock
  const ctx = useCtx(useNow());
  const user = useAuthStore((state) => state.user);
  const { role } = useFieldRole();
  const [segment, setSegment] = useSegment(role?.level);
  const isLeader = role?.manages_team === true;
  const showsTeam = isLeader && segment === 'team';
  const { title, date } = greeting(ctx, user?.full_name);
  const Around = isLeader ? Fragment : OwnDay;
  const segments = [
    ['me', ctx.t('myDay.tabMine')],
    ['team', ctx.t('myDay.tabTeam')],
  ] as const;

  return (
    <GestureHandlerRootView>
      <GlassPage>
        <DockScrollView
          contentContainerStyle={look.stack}
          refreshControl={<PullToRefresh onRefresh={() => void pullFlags()} />}
        >
          <View style={styles.head}>
            <Text variant="title" weight="bold" accessibilityRole="header" style={look.ink}>
              {title}
            </Text>
            <Text variant="meta" style={look.soft}>
              {date}
            </Text>
          </View>
          {isLeader && <TabBar tabs={segments} value={segment} onChange={setSegment} />}
          {!showsTeam && <WorkDayBar variant="pill" />}
          <ChangesBanner ctx={ctx} />
          {showsTeam ? (
            <TeamView ctx={ctx} />
          ) : (
            <Around key={user?.id}>
              <MineView ctx={ctx} />
            </Around>
          )}
        </DockScrollView>
      </GlassPage>
    </GestureHandlerRootView>
  );
}

// below the line at the upper edge that says "offline"
const styles = StyleSheet.create({ head: { paddingTop: 8 } });
