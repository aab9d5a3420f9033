let waiting = 0;

/** For the answer of another app that was opened, as a share sheet or a picker of documents. */
export async function fromOtherApp<Answer>(answer: Promise<Answer>): Promise<Answer> {
  waiting += 1;
  try {
    return await answer;
  } finally {
    waiting -= 1;
  }
}

/** Under a new screen it means that the answer went with the old one: the phone waits for it, and refuses every later call. */
export const awaitsOtherApp = (): boolean => waiting > 0;
