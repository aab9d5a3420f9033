/*
 * Builds the view of one request from its parsed detail: texts, pills, facts, files, versions and
 * the actions on offer. `fresh` tells whether the detail is current; if it is not, the urgency is
 * worked out again, and `studioFiles` is told so as well. `online` decides whether anything can be
 * done. `currentNo` and `latestNo` supply the version numbers for the actions and for the result,
 * so labels and numbers agree.
 */
import { isolate } from '@/core/format/bidi';
import { baghdadDay } from '@/core/format/days';
import { counted, num } from '@/core/format/figures';
import { joined } from '@/core/format/joined';
import { run } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import { dateShort, when } from '@/core/format/when';
import type { TextKey } from '@/core/lang/i18n';
import type { PillRecord } from '@/ui/status/Pill';

import { fact, nameIn } from '../desk/requestTexts';
import { isDone, onlookerPill } from '../desk/status';
import { requestFields } from './requestFields';
import { askedChange, dueChip, onDay, priorityText, requesterName, requestFrom, rowTitle, timeOfDay } from './rowTexts';
import type { StudioDetail } from './studioAnswers';
import { allFiles, isSavable, studioFiles } from './studioFiles';

export type StudioAction = 'accept' | 'upload_version' | 'deliver' | 'print_sent' | 'print_delivered' | 'mark_done';

/**
 * The version marked as current, or the number on the request if none is marked; 0 means there is
 * none yet.
 */
const currentNo = ({ versions, request }: StudioDetail): number =>
  versions.find(({ is_current: isCurrent }) => isCurrent)?.version_no ?? request.version_no;
/**
 * The highest number known, which can be above the current one. With versions 1 to 3 and the
 * second marked as current, this gives 3 and `currentNo` gives 2.
 */
const latestNo = ({ versions, request }: StudioDetail): number =>
  Math.max(request.version_no, ...versions.map(({ version_no: no }) => no));

function actionsOf(ctx: ViewContext, detail: StudioDetail): { key: StudioAction; label: string }[] {
  const allows = (key: StudioAction) => detail.allowed_actions.includes(key);
  // Where `mark_done` is allowed, delivering and uploading are not offered, even if the server
  // lists them too.
  const delivers = !allows('mark_done');
  // Changes only the wording of the upload, from a first design to a new version.
  const isAgain = latestNo(detail) > 0 || detail.request.status === 'revision_requested';
  // The order here is the order of the result. False withdraws an offer: there is nothing to
  // deliver until a current version exists.
  const offers: readonly (readonly [StudioAction, TextKey | false])[] = [
    ['accept', 'design.accept_request'],
    ['deliver', delivers && currentNo(detail) > 0 && 'design.deliver_version'],
    ['upload_version', delivers && (isAgain ? 'design.deliver_new_version' : 'design.deliver_design')],
    ['print_sent', 'design.mark_sent_to_print'],
    ['print_delivered', 'design.mark_delivered'],
    ['mark_done', 'design.mark_done'],
  ];
  // An action needs both a label from above and the server's permission, so an allowed action that
  // is unknown here does not appear.
  return offers.flatMap(([key, label]) =>
    label && allows(key) ? { key, label: ctx.t(label, { version: num(ctx, currentNo(detail)) }) } : [],
  );
}

export function studioDetailVM(
  ctx: ViewContext,
  detail: StudioDetail,
  { fresh, online }: { fresh: boolean; online: boolean },
) {
  const { t } = ctx;
  const { request } = detail;
  const { status, revision_request: revision } = request;
  const held = studioFiles(detail, fresh);
  const name = requesterName(ctx, request);
  const [priority, asked] = [priorityText(ctx, request), dateShort(ctx, request.requested_by_date)];
  // Besides the status, the current version itself must have been announced. Otherwise there is no
  // line about waiting, although the request counts as delivered.
  const waiting = status === 'delivered' && detail.versions.find((version) => version.is_current && version.announced);
  const actions = actionsOf(ctx, detail);
  // The detail carries no day of its own, unlike the pending answer, so the clock decides.
  const today = baghdadDay(ctx.now);
  // A finished request has no due chip, as its date no longer presses. A stored detail goes
  // through `onDay` first, so one due on 9 March is called overdue on the 10th; a fresh one keeps
  // the server's urgency.
  const pills: (PillRecord | null)[] = [
    onlookerPill(ctx, status),
    isDone(status) ? null : dueChip(ctx, fresh ? request : onDay(request, today), today),
    priority ? { tone: 'stone', label: priority } : null,
  ];
  // Offline the actions are emptied, and `onlineOnly` gives the reason only if there would have
  // been some. `maySaveAll` leaves `voice` out, so a request with nothing else does not offer it.
  // Version keys are built from their numbers, which therefore have to differ. `nextVersion`
  // counts on from the latest and not from the current one: with 3 as the latest and 2 as the
  // current, it is 4 while `stagedVersion` is 2.
  return {
    status,
    title: rowTitle(ctx, request),
    from: requestFrom(ctx, request),
    pills: pills.filter((pill) => pill !== null),
    statusLine: waiting ? t('design.delivered_waiting_cm', { version: num(ctx, waiting.version_no), name }) : null,
    facts: [
      ...fact(ctx, 'design.needed_by', joined(dateShort(ctx, request.due_date), timeOfDay(ctx, request.due_at))),
      ...fact(ctx, 'design.category', nameIn(ctx, request.category?.label)),
      ...fact(ctx, 'design.products', joined(...request.products.map((product) => run(product.name, ctx.lang)))),
      ...fact(ctx, 'design.request_no', request.request_no && isolate(request.request_no)),
    ],
    description: request.description,
    fields: requestFields(ctx, request),
    revision: revision && {
      title: askedChange(ctx, request, revision.round),
      body: revision.body,
      files: held.revision,
    },
    filesTitle: joined(t('design.attachments'), counted(ctx, 'design.files_count', held.files.length)) ?? '',
    files: held.files,
    voice: held.voice[0] ?? null,
    voiceEditable: detail.voice_editable && online,
    versions: held.versions.map(({ version, files }) => ({
      key: `v:${version.version_no}`,
      title: t('design.version_label', { version: num(ctx, version.version_no) }),
      message: version.message,
      files,
      meta: joined(when(ctx, version.created_at), !version.announced && t('design.not_delivered_yet')),
    })),
    maySaveAll: allFiles({ ...held, voice: [] }).some(isSavable),
    actions: online ? actions : [],
    onlineOnly: !online && actions.length > 0 ? t('design.online_only_reason') : null,
    acceptNote: asked && t('design.accept_date_note', { name, date: asked }),
    requestedDay: request.requested_by_date,
    stagedVersion: currentNo(detail),
    nextVersion: latestNo(detail) + 1,
  };
}

export type StudioDetailView = ReturnType<typeof studioDetailVM>;
