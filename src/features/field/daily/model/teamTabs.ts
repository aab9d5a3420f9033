import { isolate } from '@/core/format/bidi';
import { num } from '@/core/format/figures';
import { joined } from '@/core/format/joined';
import { run } from '@/core/format/names';
import { searchIncludes } from '@/core/format/search';
import type { ViewContext } from '@/core/format/viewContext';
import { joinA11y } from '@/ui/text/joinA11y';

import type { FieldServed } from '../../reading/fieldServed';
import type { DayCall, TeamDayBody } from '../data/dayRecords';
import { countCalls, customerOf, dailyCallVM, groupCalls, sortCalls } from './dayCalls';

export const TEAM_TABS = ['people', 'notes', 'customers'] as const;
export type TeamTab = (typeof TEAM_TABS)[number];

function readerOf(ctx: ViewContext, { people }: TeamDayBody, query: string) {
  const names = new Map<string | null, TeamDayBody['people'][number]['name']>(
    people.map(({ employee_id, name }) => [employee_id, name]),
  );
  return {
    repOf: (call: DayCall) => run(names.get(call.employee_id), ctx.lang),
    isFound(call: DayCall, note?: string): boolean {
      const rep = names.get(call.employee_id);
      return !query.trim() || [call.client_name, rep?.ar, rep?.en, note].some((text) => searchIncludes(text, query));
    },
  };
}

/** A card for each note of the day, the newest first. */
export function teamNotes(ctx: ViewContext, body: TeamDayBody, query: string, served: FieldServed) {
  const { repOf, isFound } = readerOf(ctx, body, query);
  return sortCalls(body.calls)
    .toReversed()
    .flatMap((call) =>
      call.notes.flatMap((note, at) => {
        if (!isFound(call, note)) return [];
        const { key, title: client, kind, time, target, comments, pills: all } = dailyCallVM(ctx, call, served);
        // a pill gives the card its amber rim, so only those that warn are kept
        const pills = all.filter(({ tone }) => tone !== 'green');
        const [text, rep] = [isolate(note), repOf(call)];
        const a11y = joinA11y(client, kind, time, text, rep, ...pills.map(({ label }) => label));
        return { key: `note:${key}:${at}`, client, kind, time, text, rep, pills, target, comments, a11y };
      }),
    );
}

/** A row for each client of the day, with a line a visit. */
export function teamCustomers(ctx: ViewContext, body: TeamDayBody, query: string, served: FieldServed) {
  const { repOf, isFound } = readerOf(ctx, body, query);
  return [...groupCalls(body.calls, customerOf)].flatMap(([id, calls]) => {
    const [first] = calls;
    if (!first || !calls.some((call) => isFound(call))) return [];
    const { title: name, kind, target } = dailyCallVM(ctx, first, served);
    const visits = calls.map((call) => ({
      key: call.visit_id,
      text: joined(dailyCallVM(ctx, call, served).time, repOf(call)),
    }));
    const count = countCalls(calls).notes;
    const notes = count > 0 ? ctx.t('field.teamday_n1_notes', { n1: num(ctx, count) }) : null;
    return {
      key: `customer:${id}`,
      name,
      kind,
      visits,
      notes,
      target,
      a11y: joinA11y(name, kind, ...visits.map(({ text }) => text), notes),
    };
  });
}

export type TeamNoteView = ReturnType<typeof teamNotes>[number];
export type TeamCustomerView = ReturnType<typeof teamCustomers>[number];
