/*
 * Joins the viewer, the navigation and the tasks read into what both task screens need. A
 * withdrawn right is told apart from other failures, so that the screens can redirect before they
 * draw the frame.
 */
import { isWithdrawn } from '@/core/feature/failureOf';

import type { FrameTexts } from '../../kit/TeamFrame';
import { useTeamScreen } from '../../kit/useTeamScreen';
import { useTasksRead } from '../data/useTasksRead';

const TEXTS: FrameTexts = {
  offline: 'tasks.offline_note',
  error: 'tasks.couldnt_load',
  retry: 'tasks.try_again',
  forbidden: 'tasks.err_forbidden',
};

/** `frame` goes into `TeamFrame`. */
export function useTasksScreen() {
  const screen = useTeamScreen('/');
  const read = useTasksRead();
  const isForbidden = read.failure !== null && isWithdrawn(read.failure);
  // `meId` is null while no viewer is known, and callers must allow for that.
  return { ...screen, read, isForbidden, meId: screen.viewer?.id ?? null, frame: { screen, read, texts: TEXTS } };
}
