/*
 * Decides when a founder may be moved to the founders' home and starts that move. The component
 * gathers the state of gates, boot and navigation; landingPlan chooses from it what to do, and
 * runLanding carries it out with the functions given here.
 */
import { usePathname, useRootNavigationState, useRouter } from 'expo-router';
import { useEffect, useState } from 'react';

import { launchLeftToday } from '@/core/launch/launch';
import { launchDone } from '@/core/nav/signals';
import { useBootDecision } from '@/core/nav/useBootDecision';
import { reportError } from '@/core/report/report';
import { FOUNDERS_HOME } from '@/features/founders/links';
import { useIsFounder } from '@/features/founders/useIsFounder';
import { noteFoundersVisited, wasFoundersVisited } from '@/features/founders/visited';
import { frames } from '@/platform/frames/frames';

import { rootHasChild } from '../boot/AuthGate';
import { useRequiredGate } from '../boot/gateInputs';
import { landingPlan, runLanding } from './landing';

/** Leads founders from Today to their own area. Draws nothing. */
export function FoundersLanding(): null {
  const isFounder = useIsFounder();
  // Keeps the answer of the first render, since useState ignores later arguments. The plan can
  // thus tell a founder known from the start from one recognised later.
  const [knownAtMount] = useState(isFounder);
  const pathname = usePathname();
  const router = useRouter();
  const hasChild = rootHasChild(useRootNavigationState());
  const isDecided = useBootDecision() === 'decided';
  // behind a gate the path is the home's as well, and the gate would lead back to it afterwards
  const mayLand = useRequiredGate() === null && isDecided && hasChild;

  useEffect(() => {
    if (!mayLand) return undefined;
    // Read when the effect runs, not while rendering: neither the visited mark nor launchDone is a
    // dependency, so a change in them alone doesn't start the effect again.
    const moment = { isFounder, alreadyLanded: wasFoundersVisited(), pathname, knownAtMount };
    return runLanding(landingPlan({ ...moment, launchDone: launchDone.fired() }), {
      replace: () => router.replace(FOUNDERS_HOME),
      launchDone,
      leftToday: launchLeftToday,
      nextFrame: frames.next,
      isLanded: wasFoundersVisited,
      markLanded: noteFoundersVisited,
      report: (error) => reportError(error, { where: 'founders_landing_after_launch' }),
    });
  }, [mayLand, isFounder, pathname, knownAtMount, router]);
  return null;
}
