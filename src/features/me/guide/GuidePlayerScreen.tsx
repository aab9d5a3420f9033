import { StatusBar } from 'expo-status-bar';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { ViewContext } from '@/core/format/viewContext';
import { Video } from '@/platform/video/Video';
import { PulseCta } from '@/ui/button/PulseCta';
import { RoundBack } from '@/ui/button/RoundBack';
import { StateCard } from '@/ui/status/StateCard';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { useMe } from '../data/useMe';
import { useMeCtx } from '../data/useMeCtx';
import { useMeNav } from '../useMeNav';
import { guideAllows, guidePosterUrl, guideVideoUrl } from './guideCatalogue';
import { guideViewer } from './guideViewer';
import { guideTitle } from './guideVM';
import { markWatched } from './watchedVideos';

/** Many leave during the last words. */
const WATCHED_SHARE = 0.9;

/** Plays one video of the guide in the app's language. */
export function GuidePlayerScreen({ n }: { n: number }) {
  const { snapshot, now } = useMe({ isShown: false });
  const ctx = useMeCtx(now);
  const { back } = useMeNav();
  const { top, bottom } = useSafeAreaInsets();
  const viewer = guideViewer(snapshot);
  const title = viewer && guideAllows(viewer.audience, n, viewer.design) ? guideTitle(ctx, n) : null;
  return (
    <View style={[styles.page, { paddingTop: top + 8, paddingBottom: bottom }]}>
      <StatusBar style="light" />
      <View style={styles.bar}>
        <RoundBack onPress={back} accessibilityLabel={ctx.t('common.back')} />
        {title && (
          <Text variant="barTitle" accessibilityRole="header" numberOfLines={2} style={styles.title}>
            {title}
          </Text>
        )}
      </View>
      {title && <Player n={n} title={title} ctx={ctx} />}
      {viewer && !title && (
        <View style={styles.state}>
          <StateCard icon="info" title={ctx.t('me.guide_unknown')} body={ctx.t('me.guide_unknown_body')} />
        </View>
      )}
    </View>
  );
}

function Player({ n, title, ctx: { t, lang } }: { n: number; title: string; ctx: ViewContext }) {
  const [failed, setFailed] = useState(false);
  if (failed) {
    return (
      <View style={styles.state}>
        <StateCard icon="wifioff" title={t('me.guide_failed')} body={t('me.guide_failed_body')}>
          <PulseCta label={t('me.guide_try_again')} icon="refresh" onPress={() => setFailed(false)} />
        </StateCard>
      </View>
    );
  }
  return (
    <View style={styles.video}>
      <Video
        uri={guideVideoUrl(n, lang)}
        poster={guidePosterUrl(n, lang)}
        accessibilityLabel={title}
        onProgress={(share) => share >= WATCHED_SHARE && markWatched(n)}
        onFail={() => setFailed(true)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: '#101114' },
  bar: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 52, paddingHorizontal: 16, paddingBottom: 8 },
  title: { flex: 1, color: tokens.textColors.onFill },
  state: { flex: 1, justifyContent: 'center', padding: 16 },
  video: { flex: 1 },
});
