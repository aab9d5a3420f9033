import { useCallback, useRef, useState } from 'react';

import { review360Store } from './review360Store';
import { type ReviewFailure, submitReviewForm } from './reviewCalls';
import { emptyDraft, type ReviewDraft } from './reviewDraft';

/** Every change is stored at once. */
export function useReviewDraft(id: string, store = review360Store, send = submitReviewForm) {
  const [draft, setDraft] = useState(() => store.loadDraft(id) ?? emptyDraft());
  const [outcome, setOutcome] = useState<'sent' | ReviewFailure | null>(null);
  // two taps can come before the next render; null once the form is sent, so that no late tap stores it again
  const latest = useRef<ReviewDraft | null>(draft);
  const apply = useCallback(
    (change: (draft: ReviewDraft) => ReviewDraft) => {
      if (!latest.current) return;
      latest.current = change(latest.current);
      store.saveDraft(id, latest.current);
      setDraft(latest.current);
      setOutcome(null);
    },
    [id, store],
  );
  async function submit(body: object) {
    setOutcome(null);
    const end = await send(id, body);
    if (end === 'sent') {
      latest.current = null;
      store.clearDraft(id);
    }
    setOutcome(end);
    return end;
  }
  return { draft, outcome, apply, submit };
}
