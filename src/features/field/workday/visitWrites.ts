import { useMutation } from '@tanstack/react-query';

import type { Failure } from '@/core/feature/failureOf';
import { queryClient } from '@/core/storage/queryCache';

import { saveVisitVoiceNotes, updateVisit, type VisitEdit } from './visit/editVisit';
import { ENDED_BEFORE, type EndedVisit, endVisit } from './visit/endVisit';
import { startVisit } from './visit/startVisit';

// Those that are mutations fail with an error whose message is a code, such as "session_changed".

export const useStartVisit = () => useMutation({ mutationFn: startVisit }, queryClient);
export const useSaveVisitVoiceNotes = () => useMutation({ mutationFn: saveVisitVoiceNotes }, queryClient);

/** The others are for `useWrite`. */
export const visitWrites = {
  end: (ended: EndedVisit) => endVisit(ended),
  update: (edit: VisitEdit) => updateVisit(edit),
};
/** Another phone had ended the visit, with other answers: these are not saved. */
export const wasEndedBefore = ({ code }: Failure): boolean => code === ENDED_BEFORE;
