import { StyleSheet, View } from 'react-native';

import type { AskQuestion } from '../data/question';
import { useStopped } from '../data/stopped';
import { useQuestionPoll } from '../data/useQuestionPoll';
import { AssistantWho, UserBubble } from '../parts/Bubble';
import { isRunning } from '../wire';
import { Answer, type AnswerProps } from './Answer';
import { Pending } from './Pending';

/** A question, and what became of it. It looks for its answer by itself. */
export function QuestionView({ q: given, ...rest }: AnswerProps) {
  const stopped = useStopped(given.id);
  const poll = useQuestionPoll(isRunning(given.status) ? given.id : null, !stopped);
  const q = poll.question ?? given;
  if (!q.question) return null;
  return (
    <View style={styles.column}>
      <UserBubble text={q.question} compact={rest.compact} />
      {isRunning(q.status) ? (
        <>
          <AssistantWho />
          <Pending q={q} poll={poll} stopped={stopped} />
        </>
      ) : (
        <Answer {...rest} q={q} />
      )}
    </View>
  );
}

/** A question that was taken, before anything else is known of it. */
export const looseQuestion = (id: string, text: string | null): AskQuestion => ({
  id,
  thread_id: null,
  status: 'pending',
  progress: [],
  step: null,
  follow_ups: [],
  question: text ?? '',
  lang: null,
  asked_by: null,
  created_at: null,
  blocks: null,
  error: null,
});

interface LooseProps extends Omit<AnswerProps, 'q'> {
  id: string;
  text: string | null;
}

/** A question of which only the id and perhaps the words are known. */
export const Loose = ({ id, text, ...rest }: LooseProps) => <QuestionView {...rest} q={looseQuestion(id, text)} />;

const styles = StyleSheet.create({ column: { gap: 12 } });
