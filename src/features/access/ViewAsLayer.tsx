import { Fragment, type PropsWithChildren, useCallback, useState } from 'react';
import { useTranslation } from 'react-i18next';

import { isolate } from '@/core/format/bidi';
import { useViewAs } from '@/core/session/viewAs';
import { Toast } from '@/ui/people/Toast';

/** Around the signed-in screens: what they hold of one employee must not stay for the next. */
export function ViewAsLayer({ children }: PropsWithChildren) {
  const epoch = useViewAs((state) => state.epoch);
  return (
    <>
      <Fragment key={epoch}>{children}</Fragment>
      <ViewOnlyNotice />
    </>
  );
}

/** Says that a change was refused, on whatever screen it was tried. */
function ViewOnlyNotice() {
  const { t } = useTranslation();
  const { noticeAt, target } = useViewAs();
  const [seenAt, setSeenAt] = useState(noticeAt);
  const close = useCallback(() => setSeenAt(noticeAt), [noticeAt]);
  if (!target || noticeAt === seenAt) return null;
  return <Toast text={t('view_as.refused', { name: isolate(target.name) })} onDone={close} />;
}
