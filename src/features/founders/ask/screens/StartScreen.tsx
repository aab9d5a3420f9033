/*
 * Shows the page on which a new question begins: a choice of focus, a composer, suggested topics
 * and the latest threads. Nothing is sent from here. The composer and the topics both end in ask,
 * which packs the question and the current focus into a path and pushes it, and the page of that
 * path does the sending. The recent rows push the path of a thread that exists already.
 */
import { useRouter } from 'expo-router';
import { NavigationContext } from 'expo-router/build/react-navigation/core/NavigationContext';
import { use, useState } from 'react';
import { View } from 'react-native';

import { useNow } from '@/core/feature/useNow';
import { isolateText } from '@/core/format/bidi';
import { firstName, initials } from '@/core/format/names';
import { useDoubleTap } from '@/ui/page/useDoubleTap';

import { useBoardCopy } from '../../copy/useBoardCopy';
import { wordsIn } from '../../data/readers';
import { Avatar } from '../../kit/Avatar';
import { BoardSkeleton } from '../../kit/BoardSkeleton';
import { FoundersHeader } from '../../kit/FoundersHeader';
import { FoundersList } from '../../kit/FoundersList';
import { FoundersSection } from '../../kit/FoundersSection';
import { IconNote } from '../../kit/IconNote';
import { LoadError } from '../../kit/LoadError';
import { PullControl } from '../../kit/PullControl';
import { Quiet } from '../../kit/Quiet';
import { Row } from '../../kit/Row';
import { foundersAskPath } from '../../links';
import { budgetLineCopy, recentSubCopy } from '../copy/messages';
import { EMPTY_FOCUS } from '../data/focus';
import type { AskStart, RecentThread } from '../data/question';
import { useAskStart } from '../data/reads';
import { BudgetBanner } from '../parts/BudgetBanner';
import { DraftComposer } from '../parts/DraftComposer';
import { labelIn } from '../wire';
import { AskFrame } from './AskFrame';
import { AskScope } from './AskScope';
import { newThreadPath } from './newThread';
import { StarterTopics } from './StarterTopics';

/** Where a question begins. */
export function AskStartScreen() {
  const { t } = useBoardCopy();
  const router = useRouter();
  const screen = use(NavigationContext);
  const tap = useDoubleTap();
  // Held here because AskScope changes it and ask reads it at the moment of asking, so one choice
  // serves typed questions and topics alike.
  const [focus, setFocus] = useState(EMPTY_FOCUS);
  const { data, error, isPending, refetch } = useAskStart();

  // Without a navigation context isFocused gives undefined, not false, so the question still goes
  // out; only a screen known to be out of focus is stopped.
  function ask(question: string): void {
    // every question opens a page of its own, so a second tap would ask and pay twice
    if (tap.isSecond() || screen?.isFocused() === false) return;
    tap.moved();
    // newThreadPath issues a new token on each call, and that token is what lets the next page
    // send. So it is called once, after both checks have passed.
    router.push(newThreadPath(question, focus));
  }
  return (
    <AskFrame
      refreshControl={<PullControl />}
      composer={<DraftComposer placeholder={t('founders.ask_placeholder')} onAsk={ask} />}
    >
      <FoundersHeader title={t('founders.tab_ask')} sub={t('founders.ask_start_sub')} />
      <AskScope value={focus} onChange={setFocus} />
      <View style={{ height: 12 }} />
      {isPending && <BoardSkeleton />}
      {error && <LoadError error={error} failed={t('founders.ask_load_error')} onRetry={() => void refetch()} />}
      {data && !error && <Start start={data} onAsk={ask} />}
    </AskFrame>
  );
}

function Start({ start, onAsk }: { start: AskStart; onAsk: (question: string) => void }) {
  const { t, lang, r } = useBoardCopy();
  const { suggested, recent, budget } = start;
  const line = budgetLineCopy(budget, lang);
  // labelIn falls back to the other language and gives an empty string when there is no text at
  // all. Dropping those keeps blank rows out of the list: with lang "en", a label of en null and
  // ar "x" stays as "x".
  const topics = suggested.map((label) => labelIn(label, lang)).filter(Boolean);
  return (
    <>
      {line && <BudgetBanner text={r(line)} blocked={budget?.blocked === true} />}
      <StarterTopics suggested={topics} disabled={budget?.blocked === true} onAsk={onAsk} />
      <IconNote icon="clock" text={t('founders.ask_period_hint')} />
      <FoundersSection title={t('founders.ask_recent')} />
      {recent.length === 0 ? (
        <Quiet text={t('founders.ask_recent_empty')} />
      ) : (
        <FoundersList>
          {recent.map((thread) => (
            <RecentRow key={thread.thread_id} thread={thread} />
          ))}
        </FoundersList>
      )}
    </>
  );
}

function RecentRow({ thread }: { thread: RecentThread }) {
  const { lang, r } = useBoardCopy();
  const router = useRouter();
  const now = useNow();
  const { thread_id: id, title, asked_by: by, last_at: at, files_count: files } = thread;
  // A thread without an asker keeps a falsy who, which goes to recentSubCopy as it is.
  const who = by && firstName(wordsIn(by), lang);
  // The initials that came with the asker win; without them they are worked out from the name, and
  // a thread without an asker gets a dot. An empty subtitle is passed on as null.
  return (
    <Row
      lead={<Avatar initials={by?.initials ?? (by ? initials(wordsIn(by), lang) : '·')} />}
      title={isolateText(title)}
      sub={r(recentSubCopy({ who, at, files }, lang, now)) || null}
      onPress={() => router.push(foundersAskPath(id))}
    />
  );
}
