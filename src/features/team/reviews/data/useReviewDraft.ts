import { useCallback, useRef, useState } from 'react';

import { review360Store } from './review360Store';
import { emptyDraft, type ReviewDraft } from './reviewDraft';

/** Every change is stored at once. */
export function useReviewDraft(id: string, store = review360Store) {
  const [draft, setDraft] = useState(() => store.loadDraft(id) ?? emptyDraft());
  // two taps can come before the next render; null once the form is sent, so that no late tap stores it again
  const latest = useRef<ReviewDraft | null>(draft);
  const apply = useCallback(
    (change: (draft: ReviewDraft) => ReviewDraft) => {
      if (!latest.current) return;
      latest.current = change(latest.current);
      store.saveDraft(id, latest.current);
      setDraft(latest.current);
    },
    [id, store],
  );
  /** The server has it. */
  function drop(): void {
    latest.current = null;
    store.clearDraft(id);
  }
  return { draft, apply, drop };
}
