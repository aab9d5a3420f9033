import { useFocusEffect, useRouter } from 'expo-router';
import { useCallback, useMemo } from 'react';

import type { SetupStep } from '@/core/session/setup/setupSteps';
import { hardwareBack } from '@/platform/hardware-back/hardwareBack';

import { goBack, navPorts } from '../model/setupMoves';

/** The moves of one step. While it is in view, the phone's own back button does what the one on the screen does. */
export function useSetupNav(step: SetupStep) {
  const router = useRouter();
  const ports = useMemo(() => navPorts(router), [router]);
  const back = useCallback(() => void goBack(step, ports), [step, ports]);
  const listen = useCallback(
    () =>
      hardwareBack.onPress(() => {
        back();
        return true;
      }),
    [back],
  );
  useFocusEffect(listen);
  return { ports, back };
}
