import { storedJson } from '@/core/feature/storedJson';

import { parseDraft, type ReviewDraft } from './reviewDraft';

const draft = (formId: string) => storedJson(`review360.draft.${formId}`, parseDraft);
const intro = (cycleId: string) => storedJson(`review360.intro.${cycleId}`, (mark) => (mark === 1 ? 1 : null));

/** In the employee's vault and nowhere else: what one thinks of a colleague must not reach the next person on the phone. */
export const review360Store = {
  loadDraft: (formId: string): ReviewDraft | null => draft(formId).get(),
  saveDraft: (formId: string, value: ReviewDraft): void => void draft(formId).set(value),
  clearDraft: (formId: string): void => draft(formId).remove(),
  introSeen: (cycleId: string): boolean => intro(cycleId).get() !== null,
  markIntroSeen: (cycleId: string): void => void intro(cycleId).set(1),
};
