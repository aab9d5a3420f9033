/*
 * Lays out a whole screen: padding for the safe area, the canvas, a header whose back button goes
 * through the app's navigation, then the children. The frame itself does not scroll. Content that
 * may outgrow the screen goes into the scroll view below, which also turns its `refresh` into the
 * pull control.
 */
import type { PropsWithChildren } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useNav } from '@/core/feature/useNav';
import { useT } from '@/core/lang/useT';
import { pullOf, type Refresh } from '@/ui/list/PullToRefresh';
import { PulseCanvas } from '@/ui/page/PulseCanvas';
import { FlatFinish } from '@/ui/theme/finish';

import type { HeaderChip } from './headerChip';
import { EnclaveHeader } from './parts/EnclaveHeader';

/** The frame of a screen of pay or papers. Its children fill what the header leaves. */
export function EnclavePage({ title, chip, children }: PropsWithChildren<{ title: string; chip?: HeaderChip | null }>) {
  const t = useT();
  const nav = useNav();
  const { top, bottom } = useSafeAreaInsets();
  return (
    <FlatFinish>
      <View style={{ flex: 1, paddingTop: top, paddingBottom: bottom }}>
        <PulseCanvas />
        <EnclaveHeader title={title} chip={chip} onBack={() => nav.back()} backLabel={t('common.back')} />
        {children}
      </View>
    </FlatFinish>
  );
}

export const EnclaveScroll = ({ refresh, children }: PropsWithChildren<{ refresh?: boolean | Refresh }>) => (
  <ScrollView refreshControl={pullOf(refresh)} contentContainerStyle={styles.body}>
    {children}
  </ScrollView>
);

/**
 * The side padding equals that of the header, so cards line up with the back button above them.
 */
const styles = StyleSheet.create({ body: { paddingHorizontal: 16, paddingTop: 8, paddingBottom: 32, gap: 12 } });
