/*
 * Loads and keeps the further pages of the overview tabs, and joins them to the first answer. A
 * page goes through the same parser as the first answer, is added to the chain of its tab, and is
 * merged only when the screen asks for the whole body. The chains live in component state.
 */
import { useCallback, useState } from 'react';

import { dataOf, type Parser } from '@/core/feature/dataOf';
import { useSend } from '@/core/feature/useSend';

import {
  type NotStarted,
  type OverviewCourse,
  overviewPagePath,
  type OverviewTab,
  parseOverviewBrands,
  parseOverviewCourses,
  parseOverviewTeams,
} from '../../data/overview';
import { trainingSource } from '../../data/source';
import type { OverviewBody } from '../model/overviewVM';
import { addPage, type PageChain, withCoursesPages, withTeamsPages } from '../model/pageChain';

/**
 * Puts the tab beside the parsed answer, so that later code can tell the kinds of body apart by
 * `tab`. A body the parser rejects stays empty and gets no tag.
 */
const tagged =
  <Tab extends OverviewTab, Answer>(tab: Tab, parse: Parser<Answer>) =>
  (body: unknown) => {
    const answer = parse(body);
    return answer && { tab, answer };
  };
export const OVERVIEW_PARSERS: Readonly<Record<OverviewTab, Parser<OverviewBody>>> = {
  teams: tagged('teams', parseOverviewTeams),
  brands: tagged('brands', parseOverviewBrands),
  courses: tagged('courses', parseOverviewCourses),
};

/**
 * Brands have no field because they are not paged. Null means that nothing was loaded after the
 * first answer.
 */
interface Pages {
  readonly teams: PageChain<NotStarted> | null;
  readonly courses: PageChain<OverviewCourse> | null;
}
const NO_PAGES: Pages = { teams: null, courses: null };

/** The pages after the first answer of a tab. They are not kept on the phone. */
export function useOverviewPages() {
  const [pages, setPages] = useState(NO_PAGES);
  const { run } = useSend();

  /** `from`: the cursor of the first answer. A page that does not come can be asked for again. */
  const load = useCallback(
    async (tab: OverviewTab, from: string, cursor: string): Promise<void> => {
      const outcome = await run(() => trainingSource.load(overviewPagePath(tab, cursor), { cache: false }));
      // Anything but a fresh, readable answer gives null, and the chains stay as they are. The old
      // cursor therefore remains and can be used again.
      const page = outcome?.kind === 'fresh' ? dataOf(OVERVIEW_PARSERS[tab], outcome.body) : null;
      if (page?.tab === 'teams') {
        const { not_started: rows, next_cursor: next, more } = page.answer;
        // The updater form adds to the chain as it stands when the answer lands, not as it was
        // when the load began.
        setPages((all) => ({ ...all, teams: addPage(all.teams, { from, rows, next, more }) }));
      }
      if (page?.tab === 'courses') {
        const { courses: rows, next_cursor: next } = page.answer;
        // A courses answer gives no count of what is left, so `more` is null.
        setPages((all) => ({ ...all, courses: addPage(all.courses, { from, rows, next, more: null }) }));
      }
    },
    [run],
  );

  const clear = useCallback(() => setPages(NO_PAGES), []);
  return { pages, load, clear };
}

/** The first answer with what was loaded after it. */
export function withPages(body: OverviewBody, { teams, courses }: Pages): OverviewBody {
  // The chain is handed on even if the first answer has been replaced; `withTeamsPages` compares
  // it with that answer and returns a newer one untouched.
  if (body.tab === 'teams') return { ...body, answer: withTeamsPages(body.answer, teams) };
  return body.tab === 'courses' ? { ...body, answer: withCoursesPages(body.answer, courses) } : body;
}
