// not from `expo-router/react-navigation`: that loads every navigator, and tests of screens cannot
import { NavigationContext } from 'expo-router/build/react-navigation/core/NavigationContext';
import { Fragment, use, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { claimWhileFocused } from '@/core/sync/offlineClaim';
import { PulseCard } from '@/ui/list/PulseCard';
import { SectionTitle } from '@/ui/list/SectionTitle';
import { MeFrame, type ScrollBuilder } from '@/ui/looks/me/MeFrame';
import { tokens } from '@/ui/theme/tokens';

import { useMe } from '../data/useMe';
import { useMeCtx } from '../data/useMeCtx';
import { useMeNav } from '../useMeNav';
import { FeatureCard, ItemRow } from './GuideItems';
import { guideViewer } from './guideViewer';
import { type GuideGroup, guideVM } from './guideVM';
import { IntroCard } from './IntroCard';
import { readWatched } from './watchedVideos';

const nothing = () => undefined;

/** Read again whenever the screen comes into view: the player adds to it. */
function useWatched(): readonly number[] {
  const screen = use(NavigationContext);
  const [watched, setWatched] = useState(() => readWatched());
  useEffect(
    () =>
      claimWhileFocused(screen, () => {
        setWatched(readWatched());
        return nothing;
      }),
    [screen],
  );
  return watched;
}

/** The app's own videos, as far as they concern the employee's work. */
export function GuideScreen({ scroll }: { scroll?: ScrollBuilder }) {
  const { snapshot, now } = useMe({ isShown: false });
  const ctx = useMeCtx(now);
  const { open, back } = useMeNav();
  const watched = useWatched();
  const viewer = guideViewer(snapshot);
  if (!viewer) return null;

  const { title, intro, groups, ...progress } = guideVM(ctx, { ...viewer, watched });
  return (
    <MeFrame title={title ?? undefined} onBack={back} backLabel={ctx.t('common.back')} scroll={scroll}>
      {(intro.title || intro.body) && <IntroCard {...intro} {...progress} />}
      {groups.map((group) => (
        <Group key={group.key} group={group} onOpen={open} watchedLabel={ctx.t('me.guide_watched')} />
      ))}
    </MeFrame>
  );
}

interface GroupProps {
  group: GuideGroup;
  onOpen: (path: string) => void;
  watchedLabel: string;
}

function Group({ group: { key, title, items }, ...item }: GroupProps) {
  return (
    <View style={styles.group}>
      {title && <SectionTitle title={title} />}
      {key === 'start' ? (
        items.map((video) => <FeatureCard key={video.n} item={video} {...item} />)
      ) : (
        <PulseCard>
          {items.map((video, at) => (
            <Fragment key={video.n}>
              {at > 0 && <View style={styles.line} />}
              <ItemRow item={video} {...item} />
            </Fragment>
          ))}
        </PulseCard>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  group: { marginTop: 6 },
  line: { height: 1, marginStart: 80, backgroundColor: tokens.line.hair },
});
