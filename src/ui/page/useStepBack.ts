import { useEffect, useEffectEvent } from 'react';

import { useInView } from '@/core/feature/useInView';
import { hardwareBack } from '@/platform/hardware-back/hardwareBack';

/** The phone's own back button, or the gesture in its place, does this and does not leave the page. Null leaves it. */
export function useStepBack(onStepBack: (() => void) | null): void {
  const takesBack = useInView() && onStepBack !== null;
  const press = useEffectEvent(() => onStepBack?.());
  useEffect(() => (takesBack ? hardwareBack.onPress(() => (press(), true)) : undefined), [takesBack]);
}
