import { Fragment, type PropsWithChildren, use, useCallback, useState } from 'react';
import { View } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';

import { isolate } from '@/core/format/bidi';
import { useT } from '@/core/lang/useT';
import { useViewAs } from '@/core/session/view-as/viewAs';
import { Toast } from '@/ui/status/Toast';

import { ViewedPersonBar } from './parts/ViewedPersonBar';

/** Around the signed-in screens: what they hold of one employee must not stay for the next. */
export function ViewAsLayer({ children }: PropsWithChildren) {
  const epoch = useViewAs((state) => state.epoch);
  const target = useViewAs((state) => state.target);
  const insets = use(SafeAreaInsetsContext);
  return (
    <View style={{ flex: 1 }}>
      {target && <ViewedPersonBar name={target.name} top={insets?.top ?? 0} />}
      <SafeAreaInsetsContext value={target && insets ? { ...insets, top: 0 } : insets}>
        <Fragment key={epoch}>{children}</Fragment>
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
