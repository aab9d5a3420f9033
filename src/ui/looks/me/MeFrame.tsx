import type { ReactElement, ReactNode } from 'react';
import type { RefreshControlProps } from 'react-native';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { KeyboardAvoid } from '@/ui/form/KeyboardAvoid';
import { KeyboardScroll } from '@/ui/form/KeyboardScroll';
import { pullOf, type Refresh } from '@/ui/list/PullToRefresh';
import { PulseCanvas } from '@/ui/page/PulseCanvas';
import { TitleBar, type TitleBarProps } from '@/ui/page/TitleBar';

/** Draws the container that scrolls. A route gives one that moves the dock. */
export type ScrollBuilder = (parts: {
  readonly refreshControl?: ReactElement<RefreshControlProps>;
  readonly children: ReactNode;
}) => ReactNode;

interface Props extends TitleBarProps {
  children: ReactNode;
  /** A bar below the content. With it the page scrolls by itself, whatever `scroll` is. */
  bottom?: ReactNode;
  scroll?: ScrollBuilder;
  /** With it the page can be pulled down. */
  refresh?: boolean | Refresh;
  /** Stays between the title and the content. */
  top?: ReactNode;
  /** Sheets and whatever else lies over the page. */
  over?: ReactNode;
}

/** The page of the Me screens. */
export function MeFrame({ children, bottom, scroll, refresh, top, over, ...bar }: Props) {
  const insets = useSafeAreaInsets();
  const refreshControl = pullOf(refresh);
  return (
    <View style={{ flex: 1 }}>
      <PulseCanvas />
      <KeyboardAvoid style={{ paddingTop: insets.top, paddingBottom: bottom ? insets.bottom : 0 }}>
        <View style={{ paddingHorizontal: 16 }}>
          <TitleBar {...bar} />
        </View>
        {top}
        {scroll && !bottom ? (
          scroll({ children, refreshControl })
        ) : (
          <KeyboardScroll
            refreshControl={refreshControl}
            keyboardShouldPersistTaps="handled"
            keyboardDismissMode="on-drag"
            showsVerticalScrollIndicator={false}
            contentContainerStyle={{ paddingHorizontal: 16, paddingTop: 8, paddingBottom: bottom ? 140 : 48 }}
          >
            {children}
          </KeyboardScroll>
        )}
        {bottom}
        {over}
      </KeyboardAvoid>
    </View>
  );
}
