import { useState, useSyncExternalStore } from 'react';

import { type OpenQuestion, useQuestion } from '@/core/feature/ask';
import { appState } from '@/platform/app-state/appState';
import { GhostButton } from '@/ui/button/GhostButton';
import { PulseCta } from '@/ui/button/PulseCta';

import { QuestionSheet } from './QuestionSheet';
import { SheetsHidden } from './SheetsHidden';

/** Draws the questions of `ask`. There is one, at the root. */
export function AskHost() {
  const question = useQuestion();
  const isInUse = useSyncExternalStore(appState.subscribe, appState.current) === 'active';
  return <SheetsHidden value={!isInUse}>{question && <Asked key={question.id} question={question} />}</SheetsHidden>;
}

function Asked({ question }: { question: OpenQuestion }) {
  const { title, body, buttons } = question;
  const [chosen, setChosen] = useState<{ readonly key: string | null } | null>(null);
  const choose = (key: string | null) => setChosen((first) => first ?? { key });
  const actions = buttons.filter(({ style }) => style !== 'cancel');
  const main = actions.find(({ style }) => style !== 'destructive') ?? actions[0];
  const others = [...actions.filter((button) => button !== main), ...buttons.filter(({ style }) => style === 'cancel')];
  return (
    <QuestionSheet
      visible={!chosen}
      title={title}
      body={body}
      onClose={() => choose(null)}
      // only now: whoever asked may go on with a camera or another sheet
      onClosed={() => question.answer(chosen?.key ?? null)}
    >
      {main && <PulseCta label={main.label} onPress={() => choose(main.key)} />}
      {others.map(({ key, label, style }) => (
        <GhostButton key={key} label={label} danger={style === 'destructive'} onPress={() => choose(key)} />
      ))}
    </QuestionSheet>
  );
}
