import type { PropsWithChildren, ReactNode } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import type { CachedRead } from '@/core/feature/useCachedRead';
import { DockScrollView } from '@/ui/dock/DockScrollView';
import { TabPage } from '@/ui/dock/TabPage';
import { KeyboardAvoid } from '@/ui/form/KeyboardAvoid';
import { GlassCta } from '@/ui/looks/glass/GlassCta';
import { GlassIconBtn } from '@/ui/looks/glass/GlassIconBtn';
import { GX } from '@/ui/looks/glass/gx';

import { Say } from './Say';

interface Props {
  title: string;
  onBack: () => void;
  /** At the end of the title's line. */
  end?: ReactNode;
}

export const AdminFrame = ({ title, onBack, end, children }: PropsWithChildren<Props>) => (
  <TabPage>
    <View style={[styles.page, { direction: 'ltr' }]}>
      <View style={styles.head}>
        <GlassIconBtn icon="chevron-back" label="Back" onPress={onBack} />
        <Say variant="heading" accessibilityRole="header" numberOfLines={1} style={styles.title}>
          {title}
        </Say>
        {end}
      </View>
      <KeyboardAvoid>{children}</KeyboardAvoid>
    </View>
  </TabPage>
);

export const AdminScroll = ({ children }: PropsWithChildren) => (
  <DockScrollView contentContainerStyle={styles.body}>{children}</DockScrollView>
);

/** In place of what is on its way, or did not come. */
export function Waiting({ read: { error, refetch } }: { read: Pick<CachedRead<unknown>, 'error' | 'refetch'> }) {
  if (!error) return <ActivityIndicator accessibilityLabel="Loading" color={GX.trust} style={styles.waiting} />;
  return (
    <View style={styles.failed}>
      <Say role="alert">
        {error.message === 'not_found' ? 'This user no longer exists.' : 'This could not be loaded.'}
      </Say>
      <GlassCta dark label="Try again" onPress={() => void refetch()} />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 16, paddingVertical: 10 },
  title: { flex: 1 },
  body: { gap: 14 },
  waiting: { padding: 32 },
  failed: { gap: 14, padding: 16 },
});
