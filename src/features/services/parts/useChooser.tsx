import { useState } from 'react';

import { onwardGlyph } from '@/ui/list/Chevron';
import { ChooserSheet } from '@/ui/sheet/ChooserSheet';

import type { Question } from '../model/card';

/** Asks which page of a card is meant. It is a sheet of our own, since the browser has no system dialog for that. */
export function useChooser() {
  const [question, setQuestion] = useState<Question | null>(null);
  const [answer, setAnswer] = useState<{ readonly choose?: () => void } | null>(null);
  const sheet = question && (
    <ChooserSheet
      visible={!answer}
      title={question.title}
      choices={[
        ...question.options.map(({ label }) => ({ key: label, icon: onwardGlyph(), label })),
        { key: question.cancel, icon: 'remove', label: question.cancel },
      ]}
      onChoose={(key) => setAnswer(question.options.find(({ label }) => label === key) ?? {})}
      onClose={() => setAnswer({})}
      // the page may ask for the fingerprint in a sheet of its own
      onClosed={() => answer?.choose?.()}
    />
  );
  function ask(next: Question): void {
    setQuestion(next);
    setAnswer(null);
  }
  return { ask, sheet };
}
