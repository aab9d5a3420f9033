import { useEffect, useEffectEvent } from 'react';

import { useInView } from '@/core/feature/useInView';
import { hardwareBack } from '@/platform/hardware-back/hardwareBack';

/** Android's back button goes one step back inside the screen, not out of it. */
export function useBackPress(onBack: () => void): void {
  const isInView = useInView();
  const back = useEffectEvent(onBack);
  useEffect(() => (isInView ? hardwareBack.onPress(() => (back(), true)) : undefined), [isInView]);
}
