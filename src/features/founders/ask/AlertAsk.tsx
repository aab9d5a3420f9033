/*
 * Sends questions about one alert and shows the latest accepted one in the same card. `useSender`
 * does the sending; what it reports through `onAccepted` lands in `asked`, which feeds both the
 * question on show and the thread for the next one.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useT } from '@/core/lang/useT';

import { Card } from '../kit/Card';
import { FoundersSection } from '../kit/FoundersSection';
import { useOpenThread } from '../kit/useOpenThread';
import { WordButton } from '../kit/WordButton';
import { EMPTY_FOCUS } from './data/focus';
import { DraftComposer } from './parts/DraftComposer';
import { Loose } from './question/QuestionView';
import { Unsent } from './question/Unsent';
import { useSender } from './question/useSender';
import type { AskAccepted } from './wire';

interface Props {
  alertId: string;
  /** Where it was asked about before. */
  threadId: string | null;
}

/** Asks about an alert, and answers on its page. */
export function AlertAsk({ alertId, threadId }: Props) {
  const t = useT();
  const openThread = useOpenThread();
  // Holds one question: the next accepted one takes its place, and the `key` on `Loose` makes that
  // start afresh.
  const [asked, setAsked] = useState<(AskAccepted & { readonly text: string }) | null>(null);
  // The thread of the question just accepted goes before the one from the props. So a follow-up
  // joins it even where the alert had no thread before; while both are null, no link is drawn.
  const thread = asked?.thread_id ?? threadId;
  const sender = useSender({
    threadId: thread,
    context: { kind: 'alert', id: alertId },
    focus: EMPTY_FOCUS,
    onAccepted: (accepted, text) => setAsked({ ...accepted, text }),
  });
  // The composer and the follow-ups both send through here, so one `sender.busy` holds back both.
  const ask = (question: string) => void sender.send(question);
  return (
    <>
      <FoundersSection title={t('founders.ask_about_this')} />
      <Card style={styles.card}>
        {asked && (
          <Loose
            key={asked.question_id}
            compact
            id={asked.question_id}
            text={asked.text}
            title={null}
            disabled={sender.busy}
            onFollowUp={ask}
          />
        )}
        <Unsent compact sender={sender} />
        <DraftComposer inCard placeholder={t('founders.ask_placeholder')} busy={sender.busy} onAsk={ask} />
        {thread && (
          <View style={styles.link}>
            <WordButton role="link" label={t('founders.ask_thread_link')} onPress={() => openThread(thread)} />
          </View>
        )}
      </Card>
    </>
  );
}

const styles = StyleSheet.create({ card: { gap: 12 }, link: { alignItems: 'flex-start' } });
