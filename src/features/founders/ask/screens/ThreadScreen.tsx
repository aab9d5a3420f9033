/*
 * Shows a conversation, be it a new one or a stored thread, and sends the questions asked in it.
 * The route's parameters say which: a question with an issued token is sent once on mount, while
 * other text waits in the composer. Questions accepted here are kept beside those read from the
 * server until the read has them too. On acceptance the page takes the thread's id into its own
 * parameters, so reading starts without a remount.
 */
import { useLocalSearchParams } from 'expo-router';
import { NavigationContext } from 'expo-router/build/react-navigation/core/NavigationContext';
import { use, useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { isolateText } from '@/core/format/bidi';

import { paramOf, type RouteParams } from '../../copy/period';
import { useBoardCopy } from '../../copy/useBoardCopy';
import { BackRow } from '../../kit/BackRow';
import { BoardSkeleton } from '../../kit/BoardSkeleton';
import { ContextLine } from '../../kit/IconNote';
import { LoadError } from '../../kit/LoadError';
import { PullControl } from '../../kit/PullControl';
import { Quiet } from '../../kit/Quiet';
import type { TaskPrefill } from '../../task-sheets/newTask';
import { NewTaskSheet } from '../../task-sheets/NewTaskSheet';
import { rowToAskAbout } from '../copy/messages';
import { taskTitle } from '../copy/plainText';
import { parseFocusParam } from '../data/focus';
import type { AskQuestion } from '../data/question';
import { useAskThread } from '../data/reads';
import { DraftComposer, type DraftHandle } from '../parts/DraftComposer';
import { firstAsked } from '../question/askForFile';
import { looseQuestion, QuestionView } from '../question/QuestionView';
import { Unsent } from '../question/Unsent';
import { useSender } from '../question/useSender';
import { labelIn, parseContext } from '../wire';
import { AskFrame } from './AskFrame';
import { AskScope } from './AskScope';
import { isIssued, spendToken } from './newThread';
import { useNewestInView } from './useNewestInView';
import { useWayBack } from './useWayBack';

const NEW = 'new';

/** One conversation. The router takes the page that was not asked on for the next subject too, so each has its own state. */
export function AskThreadScreen() {
  const params: RouteParams = useLocalSearchParams();
  // Only ctx and label make up the key. Acceptance changes thread, ask and n, so the key stays
  // equal and the focus, the draft and the accepted questions survive; another subject changes it
  // and starts afresh.
  return <Conversation key={JSON.stringify([params['ctx'], params['label']])} params={params} />;
}

function Conversation({ params }: { params: RouteParams }) {
  const { t, lang, r } = useBoardCopy();
  const screen = use(NavigationContext);
  // The names stand in the same order as the variables on the left, so a change to one list needs
  // the same change in the other.
  const [thread, question, token, from, label] = ['thread', 'ask', 'n', 'from', 'label'].map((name) =>
    paramOf(params[name]),
  );
  const threadId = thread && thread !== NEW ? thread : null;
  // Parsed at mount only, as are the focus and the first text, so later changes to the parameters
  // do not overwrite what was chosen here.
  const [context] = useState(() => parseContext(paramOf(params['ctx'])));
  const [focus, setFocus] = useState(() => parseFocusParam(paramOf(params['focus'])));
  // a question from a link or from before a reload only stands in the composer
  const [typed] = useState(() => {
    // With an issued token the question is about to be sent, so the composer starts empty.
    // isIssued only looks and spends nothing, which keeps this initialiser harmless if React runs
    // it twice.
    if (question) return isIssued(token ?? null) ? '' : question;
    return threadId ? '' : rowToAskAbout(context, label ?? null, r);
  });
  const [accepted, setAccepted] = useState<readonly AskQuestion[]>([]);
  const [task, setTask] = useState<TaskPrefill | null>(null);
  const composer = useRef<DraftHandle>(null);
  const read = useAskThread(threadId);
  const back = useWayBack(from);

  const sender = useSender({
    threadId,
    context,
    focus,
    onAccepted({ thread_id: id, question_id: asked }, text) {
      // Shown at once under its new id, without waiting for the thread to be read.
      setAccepted((all) => [...all, looseQuestion(asked, text)]);
      // the same page goes on as that of the thread, with all that was chosen and typed in it. The router's own way would
      // change whatever page is in view by then
      screen?.setParams({ thread: id, ask: undefined, n: undefined });
    },
  });
  // An effect event sees current values without being a dependency, so the effect below can run on
  // mount alone.
  const sendFirst = useEffectEvent(() => {
    // spendToken deletes the token and is true only for the call that removed it, so a second run
    // of the effect sends nothing.
    if (question && spendToken(token ?? null)) void sender.send(question);
  });
  // Effects run after the first render, so the initial text above has been chosen while the token
  // was still issued. Spent any earlier, the question would be sent and stand in the composer as
  // well.
  useEffect(() => sendFirst(), []);

  const known = read.data?.questions ?? [];
  // The server's version wins as soon as it has the id: known a, b and accepted b, c give a, b, c.
  const questions = [...known, ...accepted.filter(({ id }) => !known.some((each) => each.id === id))];
  // The text serves as the key while it is being sent, then the id of the last question does. Each
  // change of key makes the follower start again, even after a touch had stopped it.
  const newest = useNewestInView(sender.sendingText ?? questions.at(-1)?.id ?? null);
  const ask = (text: string) => void sender.send(text);
  // labelIn gives an empty string when there is no label, hence || and not ??, so that the route's
  // label can step in.
  const about = labelIn(read.data?.context_label ?? null, lang) || label;
  // A question being sent or one that failed counts as content, so neither the skeleton nor the
  // opening hint appears beside it.
  const isEmpty = questions.length === 0 && !sender.sendingText && !sender.failedText;

  return (
    <>
      <AskFrame
        {...newest.frame}
        refreshControl={threadId ? <PullControl /> : undefined}
        composer={
          <>
            <AskScope value={focus} onChange={setFocus} />
            <DraftComposer
              ref={composer}
              initial={typed}
              placeholder={t(isEmpty ? 'founders.ask_placeholder' : 'founders.ask_placeholder_more')}
              busy={sender.busy}
              onAsk={ask}
            />
          </>
        }
      >
        <BackRow label={t(back.labelKey)} onPress={back.go} />
        {about ? (
          <View style={styles.about}>
            <ContextLine icon="spark" text={t('founders.ask_about', { label: isolateText(about) })} />
          </View>
        ) : null}
        {threadId && read.error && (
          <LoadError
            error={read.error}
            failed={t('founders.ask_thread_error')}
            notFound={t('founders.ask_thread_gone')}
            onRetry={() => void read.refetch()}
          />
        )}
        {threadId && read.isPending && isEmpty && <BoardSkeleton />}
        {!threadId && isEmpty && <Quiet text={t('founders.ask_begin')} />}
        {questions.map((each) => (
          <View key={each.id} onLayout={each === questions.at(-1) ? newest.onLayout : undefined} style={styles.turn}>
            <QuestionView
              q={each}
              title={read.data?.title ?? null}
              disabled={sender.busy}
              onTask={(q, text) => setTask({ title: text ?? taskTitle(t, firstAsked(q.question), q.blocks, lang) })}
              onCompose={() => composer.current?.focus()}
              onFollowUp={ask}
            />
          </View>
        ))}
        <Unsent sender={sender} />
      </AskFrame>
      <NewTaskSheet prefill={task} onClose={() => setTask(null)} />
    </>
  );
}

const styles = StyleSheet.create({ about: { marginVertical: 8 }, turn: { marginTop: 18 } });
