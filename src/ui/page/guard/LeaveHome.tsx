import { useRouter } from 'expo-router';
import { useEffect } from 'react';

import { useInView } from '@/core/feature/useInView';

/**
 * In place of a page that the employee may no longer see. A plain redirect only changes the tab: the page would stay in its
 * own one, and send the employee home again at every visit to it.
 */
export function LeaveHome({ to = '/' }: { to?: string }) {
  const router = useRouter();
  const isInView = useInView();
  useEffect(() => {
    if (!isInView) return;
    if (router.canDismiss()) router.dismissAll();
    router.replace(to);
  }, [isInView, router, to]);
  return null;
}
