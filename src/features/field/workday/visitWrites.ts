import { useMutation } from '@tanstack/react-query';

import { queryClient } from '@/core/storage/queryCache';

import { saveVisitVoiceNotes, updateVisit } from './visit/editVisit';
import { endVisit } from './visit/endVisit';
import { addVisitPhoto, type UploadedPhoto } from './visit/photos';
import { startVisit } from './visit/startVisit';

// Each fails with an error whose message is a code, such as "session_changed".

export const useStartVisit = () => useMutation({ mutationFn: startVisit }, queryClient);
export const useEndVisit = () => useMutation({ mutationFn: endVisit }, queryClient);
export const useUpdateVisit = () => useMutation({ mutationFn: updateVisit }, queryClient);
export const useSaveVisitVoiceNotes = () => useMutation({ mutationFn: saveVisitVoiceNotes }, queryClient);
/** For a visit that only the server has, after the upload. The phone's visits take `persistVisitPhoto`. */
export const recordVisitPhoto = (photo: UploadedPhoto) => addVisitPhoto(photo);
