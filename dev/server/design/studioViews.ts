/*
 * Builds what the studio's screens receive and holds the rules for what a designer can do next.
 * pendingView takes the open requests that have reached the studio, turns them into rows with
 * studioRow, and derives page, counts and week from those rows. studioDetail reuses the same row
 * and adds content, versions and allowedActions, the list that the studio's routes also check
 * before a step. Nothing here changes a request.
 */
import type { State } from '../area';
import { daysIn, isWorkday } from '../company/calendar';
import { page } from '../http/page';
import { BRANDS, CARDEVA, DERMALIN, GASTERA } from '../people';
import { dayAt } from '../sampleTime';
import { fileView, voiceView } from './designFiles';
import { type Attached, type DesignRequest, designRequestsOf, dueDay, isOpen, ROUNDS, titleOf } from './designRequest';
import { productNames } from './requesterViews';
import type { DeskAsk } from './rights';

/** What the manager or the requester still holds back is not the studio's. */
export const isInStudio = ({ status }: DesignRequest): boolean =>
  !['pending_cm', 'cm_rejected', 'needs_new_date'].includes(status);

/**
 * A delivered request waits for the requester, and one that is neither submitted nor delivered
 * counts as in progress, a requested revision included.
 */
const stageOf = ({ status }: DesignRequest) =>
  status === 'submitted' ? 'not_started' : status === 'delivered' ? 'waiting_cm' : 'in_progress';

function studioRow(state: State, request: DesignRequest) {
  // Both are days as text, so they compare directly. A later day than today gives has_time, today
  // itself due_today, an earlier one overdue; a request without a due day has time.
  const [due, today] = [dueDay(request), dayAt(state)];
  return {
    id: request.id,
    status: request.status,
    stage: stageOf(request),
    urgency: !due || due > today ? 'has_time' : due < today ? 'overdue' : 'due_today',
    due_date: due,
    due_at: null,
    priority: request.priority,
    requester: { name: request.requester.name },
    category: { label: request.category.label },
    brand: request.brand,
    title: titleOf(request),
    request_no: request.no,
    kind: request.kind,
    revision_round: request.revisions.length,
    revision_rounds_total: ROUNDS,
  };
}

export function pendingView({ state, query }: DeskAsk) {
  // Earliest due day first. A missing day is replaced by '9', which sorts after years that start
  // with 2, so undated requests come last.
  const all = designRequestsOf(state)
    .filter((request) => isOpen(request) && isInStudio(request))
    .map((request) => studioRow(state, request))
    .toSorted((a, b) => (a.due_date ?? '9').localeCompare(b.due_date ?? '9'));
  // Without brand_id each row's brand is compared with itself, so nothing is filtered out; the
  // stage filter below works the same way.
  const ofBrand = all.filter(({ brand }) => (query.get('brand_id') ?? brand.id) === brand.id);
  // The stage narrows only the page of items. Counts, week and revisions use ofBrand, so choosing
  // a stage leaves the other totals standing.
  const { rows, next_cursor } = page(
    ofBrand.filter(({ stage }) => (query.get('stage') ?? stage) === stage),
    query,
  );
  // Counts one column for each word given, so a stage or urgency without rows still shows as 0.
  const tally = (member: 'stage' | 'urgency', ...words: string[]) =>
    Object.fromEntries(words.map((word) => [word, ofBrand.filter((row) => row[member] === word).length]));
  // The counts per brand come from the unfiltered rows, or choosing one brand would show 0 for the
  // others. The week covers today and the six days after it, days off included. Revisions are not
  // paged.
  return {
    items: rows,
    next_cursor,
    today: dayAt(state),
    counts: {
      total: ofBrand.length,
      by_stage: tally('stage', 'not_started', 'in_progress', 'waiting_cm'),
      by_urgency: tally('urgency', 'overdue', 'due_today', 'has_time'),
    },
    brands: BRANDS.map((brand) => ({
      id: brand.id,
      name: brand.name,
      count: all.filter((row) => row.brand.id === brand.id).length,
    })),
    week: daysIn({ from: dayAt(state), to: dayAt(state, 6) }).map((date) => ({
      date,
      working: isWorkday(date),
      due: ofBrand.filter((row) => row.due_date === date).length,
    })),
    revisions: ofBrand.filter(({ status }) => status === 'revision_requested'),
  };
}

/**
 * The order of the tests matters. A closed or delivered request allows nothing; a ready post can
 * only be marked done, whatever its open status; a submitted design or print must be accepted
 * first. After that a print goes through its two steps, and a design takes versions.
 */
export function allowedActions(request: DesignRequest): string[] {
  const { status, kind, versions } = request;
  if (!isOpen(request) || status === 'delivered') return [];
  if (kind === 'ready') return ['mark_done'];
  if (status === 'submitted') return ['accept'];
  if (kind === 'print') return [status === 'sent_to_print' ? 'print_delivered' : 'print_sent'];
  // A newest version that is not yet announced can be delivered or followed by another. With no
  // versions at all the comparison is false, and only an upload is offered.
  return versions.at(-1)?.announced === false ? ['deliver', 'upload_version'] : ['upload_version'];
}

export function studioDetail(ask: DeskAsk, request: DesignRequest) {
  const { versions, revisions } = request;
  const views = (files: readonly Attached[]) => files.map((file) => fileView(ask, file));
  // The last revision is shown only while it is being asked for; in other statuses
  // revision_request is null.
  const revision = request.status === 'revision_requested' ? revisions.at(-1) : null;
  // Links are passed off as files, with the link as both id and name, so that fileView handles
  // them in the same list. Unlike the requester's detail, versions that are not announced are
  // included with their flag, and the newest is current either way.
  return {
    request: {
      ...studioRow(ask.state, request),
      description: request.description,
      products: productNames(request),
      field_schema: { fields: request.category.fields },
      field_values: request.values,
      details: { copy_brief: request.caption },
      version_no: versions.length,
      requested_by_date: request.askedDay,
      revision_request: revision && {
        round: revisions.length,
        body: revision.body,
        attachments: views(revision.files),
      },
    },
    attachments: [
      ...views([...request.files, ...request.links.map((link) => ({ id: link, name: link }))]),
      ...voiceView(ask, request.voice),
    ],
    versions: versions.map(({ no, at, message, files, announced }) => ({
      version_no: no,
      created_at: at,
      message,
      announced,
      files: views(files),
      is_current: no === versions.length,
    })),
    allowed_actions: allowedActions(request),
    voice_editable: isOpen(request),
  };
}

export function postSlots({ state }: DeskAsk) {
  // Fixed sample slots, placed by days from today so that they do not age: -1 is yesterday and 8
  // is eight days ahead. Their ids count from 1, so the first is slot-1.
  const slots = (
    [
      ['nominated', -1, CARDEVA],
      ['waiting_pick', 2, GASTERA],
      ['scheduled', 4, DERMALIN],
      ['nominated', 7, CARDEVA],
      ['locked_no_pick', 8, GASTERA],
    ] as const
  ).map(([word, shift, brand], at) => ({
    id: `slot-${at + 1}`,
    state: word,
    slot_date: dayAt(state, shift),
    brand,
    request_id: null,
  }));
  return { today: dayAt(state), slots };
}
