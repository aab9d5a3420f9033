import { StyleSheet, View } from 'react-native';

import { useBoardCopy } from '../../copy/useBoardCopy';
import { askText } from '../copy/askText';
import { stepCopy } from '../copy/views';
import type { AskQuestion } from '../data/question';
import { stopQuestion } from '../data/stopped';
import type { QuestionPoll } from '../data/useQuestionPoll';
import { AnswerSkeleton } from '../parts/AnswerSkeleton';
import { FaintLine } from '../parts/FaintLine';
import { PillButton } from '../parts/PillButton';

interface Props {
  q: AskQuestion;
  poll: QuestionPoll;
  stopped: boolean;
}

/** A question without an answer yet. */
export function Pending({ q, poll, stopped }: Props) {
  const { t, lang, r } = useBoardCopy();
  if (stopped) return <FaintLine text={askText('stopped', lang)} />;
  if (poll.error) {
    return (
      <View style={styles.column}>
        <FaintLine tone="bad" text={askText('poll_failed', lang)} />
        <PillButton label={askText('try_again', lang)} onPress={poll.check} />
      </View>
    );
  }
  if (poll.timedOut) {
    return (
      <View style={styles.column}>
        <FaintLine text={t('founders.ask_still_working')} />
        <PillButton label={askText('check_again', lang)} onPress={poll.check} />
      </View>
    );
  }
  return <AnswerSkeleton step={r(stepCopy(q, lang))} onStop={() => stopQuestion(q.id)} />;
}

const styles = StyleSheet.create({ column: { gap: 8 } });
