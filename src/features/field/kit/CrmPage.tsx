import type { PropsWithChildren, ReactNode, Ref } from 'react';
import { type ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useNav } from '@/core/feature/useNav';
import { mirrorChevron } from '@/core/format/direction';
import { useT } from '@/core/lang/useT';
import { KeyboardScroll } from '@/ui/form/KeyboardScroll';
import { pullOf, type Refresh } from '@/ui/list/PullToRefresh';
import { GlassIconBtn } from '@/ui/looks/glass/GlassIconBtn';
import { Text } from '@/ui/text/Text';

import { GlassPage } from './GlassPage';
import { look } from './look';

interface Props {
  title: string;
  sub?: string | null;
  /** At the end of the title's line. */
  end?: ReactNode;
  /** Stays below what scrolls. */
  footer?: ReactNode;
  /** In place of leaving the route. */
  onBack?: () => void;
}

/** A field screen above the tabs: the way back, a title, and below them a `CrmScroll` or a `LongList`. */
export function CrmPage({ title, sub, end, footer, onBack, children }: PropsWithChildren<Props>) {
  const t = useT();
  const nav = useNav();
  const { bottom } = useSafeAreaInsets();
  return (
    <GlassPage footer={footer ? <View style={[styles.footer, { paddingBottom: bottom + 12 }]}>{footer}</View> : null}>
      <View style={styles.head}>
        <GlassIconBtn
          icon={mirrorChevron('chevron-back', 'chevron-forward')}
          label={t('common.back')}
          onPress={onBack ?? (() => nav.back())}
        />
        <View style={styles.titles}>
          <Text variant="heading" weight="bold" accessibilityRole="header" numberOfLines={2} style={look.ink}>
            {title}
          </Text>
          {sub ? (
            <Text variant="caption" numberOfLines={1} style={look.soft}>
              {sub}
            </Text>
          ) : null}
        </View>
        {end}
      </View>
      {children}
    </GlassPage>
  );
}

export const CrmScroll = ({
  ref,
  refresh,
  children,
}: PropsWithChildren<{ ref?: Ref<ScrollView>; refresh?: boolean | Refresh }>) => (
  <KeyboardScroll
    ref={ref}
    style={look.grow}
    keyboardShouldPersistTaps="handled"
    showsVerticalScrollIndicator={false}
    refreshControl={pullOf(refresh)}
    contentContainerStyle={[styles.body, { paddingBottom: useSafeAreaInsets().bottom + 24 }]}
  >
    {children}
  </KeyboardScroll>
);

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 16, paddingVertical: 10 },
  titles: { flex: 1, alignItems: 'flex-start' },
  body: { gap: 12, paddingTop: 4, paddingHorizontal: 16 },
  footer: { gap: 8, paddingTop: 8, paddingHorizontal: 16 },
});
