/*
 * Shows the assistant's log as a chain of pages, with the month's spending on top. `LogPage` reads
 * one page and, once asked for more, renders another `LogPage` below itself, starting from the
 * time of its own last row. Only the page whose `before` is null carries the spending, the heading
 * and the text for an empty log.
 */
import { useState } from 'react';
import { View } from 'react-native';

import { useNow } from '@/core/feature/useNow';
import { isolateText } from '@/core/format/bidi';

import { counted } from '../copy/amounts';
import { useBoardCopy } from '../copy/useBoardCopy';
import { nameIn } from '../data/readers';
import { FoundersList } from '../kit/FoundersList';
import { FoundersSection } from '../kit/FoundersSection';
import { Loaded } from '../kit/Loaded';
import { Quiet } from '../kit/Quiet';
import { Row } from '../kit/Row';
import { StatCard } from '../kit/StatCard';
import { useOpenThread } from '../kit/useOpenThread';
import { WordButton } from '../kit/WordButton';
import { logSubCopy, usdText } from './copy/messages';
import type { AskLog, AskLogRow } from './data/question';
import { useAskLog } from './data/reads';

/** What the assistant was asked, by whom, and what that cost. */
export function AssistantSettings() {
  const { t } = useBoardCopy();
  return (
    <>
      <FoundersSection title={t('founders.ask_title')} />
      <LogPage before={null} />
    </>
  );
}

/** A page of the log, and on request those below it. */
function LogPage({ before }: { before: string | null }) {
  const { t } = useBoardCopy();
  // Each page has a read of its own, so a page that fails shows its error below the others and
  // leaves them standing.
  const read = useAskLog(before);
  // Belongs to this page alone: opening it adds one page, which then brings its own button.
  const [isOpen, setOpen] = useState(false);
  return (
    <Loaded read={read} failed={t('founders.ask_log_error')}>
      {({ rows, month }) => {
        // The last row's time becomes `before` of the next page. A page without rows has none, and
        // so ends the chain.
        const next = rows.at(-1)?.at;
        return (
          <>
            {before === null && <Spent month={month} />}
            {before === null && <FoundersSection title={t('founders.ask_log')} />}
            {before === null && rows.length === 0 && <Quiet text={t('founders.ask_recent_empty')} />}
            {rows.length > 0 && (
              <View style={before !== null && { marginTop: 8 }}>
                <FoundersList>
                  {rows.map((row) => (
                    <LogRow key={row.question_id} row={row} />
                  ))}
                </FoundersList>
              </View>
            )}
            {next && !isOpen && <WordButton label={t('founders.ask_more')} onPress={() => setOpen(true)} />}
            {next && isOpen && <LogPage before={next} />}
          </>
        );
      }}
    </Loaded>
  );
}

function Spent({ month }: Pick<AskLog, 'month'>) {
  const { t, lang, r } = useBoardCopy();
  // Null means that the sum is not known, and hides the card. A sum of 0 is known and is shown.
  if (!month || month.spent_usd === null) return null;
  const { spent_usd: spent, cap_usd: cap, questions } = month;
  // A cap or a count that is null gives `false` and is filtered out below, so no separator is left
  // dangling. With neither of them, `sub` is null and not an empty text.
  const parts = [
    cap !== null && t('founders.ask_spent_of', { cap: usdText(cap, lang) }),
    questions !== null && r(counted(lang, 'ask_questions_n', questions)),
  ];
  return (
    <StatCard
      label={t('founders.ask_spent')}
      value={usdText(spent, lang)}
      sub={parts.filter(Boolean).join(' · ') || null}
    />
  );
}

function LogRow({ row }: { row: AskLogRow }) {
  const { lang, r } = useBoardCopy();
  const openThread = useOpenThread();
  const now = useNow();
  const { thread_id: thread, asked_by: by, at, sources_count: sources, cost_usd: cost } = row;
  // Names and questions may run the other way from the text around them; isolated, they do not
  // pull the separator or the figures out of place.
  const sub = [by && isolateText(nameIn(by, lang)), r(logSubCopy({ at, sources, cost }, lang, now))];
  // A row whose question has no thread gets no `onPress`, as there is nothing to open.
  return (
    <Row
      title={isolateText(row.question)}
      sub={sub.filter(Boolean).join(' · ') || null}
      onPress={thread ? () => openThread(thread) : undefined}
    />
  );
}
