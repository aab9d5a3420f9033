import { useLayoutEffect, useRef, type ReactNode, type RefObject } from 'react';
import { View, type ScrollView } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { KeyboardAvoid } from '@/ui/form/KeyboardAvoid';
import { KeyboardScroll } from '@/ui/form/KeyboardScroll';
import { StillWhileSending } from '@/ui/form/StillWhileSending';
import { pullOf, type Refresh } from '@/ui/list/PullToRefresh';
import { OnceRead } from '@/ui/sheet/OnceRead';
import { FlatFinish, type Choice } from '@/ui/theme/finish';

import { PulseCanvas } from './PulseCanvas';
import { TitleBar, type TitleBarProps } from './TitleBar';
import { useStepBack } from './useStepBack';

interface Props extends Omit<TitleBarProps, 'trailing'> {
  children: ReactNode;
  /** The foot of the screen, normally a `StickyBar` with `bottom` 0: the frame keeps clear of the screen's edge. */
  bar?: ReactNode;
  choice?: Choice;
  /** For a screen that scrolls the body itself. */
  scrollRef?: RefObject<ScrollView | null>;
  /** To the step before this one, in place of `onBack`: for the title's arrow and for the phone's own button alike. */
  onStepBack?: (() => void) | null;
  /** What the body shows. When it changes, the body goes back to the top, and the bar waits until that can have been read. */
  page?: string | number | boolean | null | undefined;
  /** Stays under the title while the body scrolls. */
  top?: ReactNode;
  /** With it the body can be pulled down. Give it from the start: the body is made anew when it comes or goes. */
  refresh?: boolean | Refresh;
  /** The body stands still, such as under a finger that draws. */
  still?: boolean;
}

/** The frame of a form or a task: title, scrolling body, and an action bar that rides above the keyboard. */
export function TaskFrame({
  title,
  onBack,
  onStepBack = null,
  backLabel,
  children,
  bar,
  choice,
  scrollRef,
  page,
  top,
  refresh,
  still,
}: Props) {
  const insets = useSafeAreaInsets();
  const own = useRef<ScrollView>(null);
  const scroll = scrollRef ?? own;
  const shown = useRef(page);
  useStepBack(onStepBack);

  useLayoutEffect(() => {
    if (Object.is(shown.current, page)) return;
    shown.current = page;
    scroll.current?.scrollTo({ y: 0, animated: false });
  }, [page, scroll]);

  return (
    <FlatFinish choice={choice}>
      <View style={{ flex: 1 }}>
        <PulseCanvas />
        <View style={{ flex: 1, paddingTop: insets.top }}>
          <KeyboardAvoid>
            <View style={{ paddingHorizontal: 16 }}>
              <TitleBar title={title} onBack={onStepBack ?? onBack} backLabel={backLabel} />
              {top}
            </View>
            <KeyboardScroll
              ref={scroll}
              scrollEnabled={!still}
              refreshControl={pullOf(refresh)}
              keyboardShouldPersistTaps="handled"
              keyboardDismissMode="on-drag"
              contentContainerStyle={{ paddingHorizontal: 16, paddingTop: 12, paddingBottom: 120 }}
            >
              <StillWhileSending>{children}</StillWhileSending>
            </KeyboardScroll>
            <OnceRead of={page}>
              {/* the bar brings 12 of its own */}
              <View style={{ paddingBottom: Math.max(0, insets.bottom - 12) }}>{bar}</View>
            </OnceRead>
          </KeyboardAvoid>
        </View>
      </View>
    </FlatFinish>
  );
}
