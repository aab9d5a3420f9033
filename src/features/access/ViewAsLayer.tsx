import { type PropsWithChildren, use, useCallback, useState } from 'react';
import { View } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';

import { isolate } from '@/core/format/bidi';
import { useT } from '@/core/lang/useT';
import { useViewAs } from '@/core/session/view-as/viewAs';
import { Toast } from '@/ui/status/Toast';

import { ViewedPersonBar } from './parts/ViewedPersonBar';

/** Around all signed-in screens: says whose app it is, and that nothing can be changed in it. */
export function ViewAsLayer({ children }: PropsWithChildren) {
  const target = useViewAs((state) => state.target);
  const insets = use(SafeAreaInsetsContext);
  return (
    <View style={{ flex: 1 }}>
      {target && <ViewedPersonBar name={target.name} top={insets?.top ?? 0} />}
      <SafeAreaInsetsContext value={target && insets ? { ...insets, top: 0 } : insets}>
        <View style={{ flex: 1 }}>{children}</View>
      </SafeAreaInsetsContext>
      <ViewOnlyNotice />
    </View>
  );
}

/** Says that a change was refused, on whatever screen it was tried. */
function ViewOnlyNotice() {
  const t = useT();
  const { noticeAt, target } = useViewAs();
  const [seenAt, setSeenAt] = useState(noticeAt);
  const close = useCallback(() => setSeenAt(noticeAt), [noticeAt]);
  if (!target || noticeAt === seenAt) return null;
  return <Toast text={t('view_as.refused', { name: isolate(target.name) })} onDone={close} />;
}
