/*
 * Turns a design request into what the requester's screens receive. rowView is the common row, and
 * detailView spreads it and adds files, versions, revision rounds and the manager's step.
 * Everything is computed from the request at the time of the call and nothing is written back. The
 * viewer matters: whether something is asked of them, whether they can edit and who counts as 'me'
 * depend on who is looking.
 */
import type { State } from '../area';
import { productOf } from '../company/products';
import type { Person } from '../people';
import { approversOf, requestsOf } from '../requests/request';
import { fileView, voiceView } from './designFiles';
import { type Comment, type DesignRequest, isOpen, ROUNDS, titleOf } from './designRequest';
import type { DeskAsk } from './rights';

/**
 * The status comes before the reply flag: a delivered request with a new reply says 'approve', and
 * 'reply' appears only when the status itself asks for nothing.
 */
function needsOf({ status, hasNewReply }: DesignRequest): string | null {
  if (status === 'delivered') return 'approve';
  if (status === 'needs_new_date') return 'pick_date';
  return hasNewReply ? 'reply' : null;
}

export const rowView = (request: DesignRequest, viewer: Person) => ({
  id: request.id,
  title: titleOf(request),
  request_no: request.no,
  status: request.status,
  needs_you: request.requester === viewer && isOpen(request) ? needsOf(request) : null,
  is_ready_post: request.kind === 'ready',
  category: { code: request.category.code, label: request.category.label },
  brand: request.brand,
  requested_by: { id: request.requester.id, name: request.requester.name },
  requested_by_date: request.askedDay,
  confirmed_by_date: request.confirmedDay,
  created_at: request.createdAt,
});

export const productNames = ({ productIds }: DesignRequest) => productIds.map((sku) => ({ name: productOf(sku).name }));

const STEP_STATES: Readonly<Record<string, string>> = {
  pending_manager: 'waiting',
  approved: 'approved',
  rejected: 'rejected',
};

/**
 * Reads only the first step of the approval's route. The approver shown is the one who decided,
 * or, until then, the first of those who may decide; without an approval the whole step is null.
 */
function managerStep(state: State, { id }: DesignRequest) {
  const approval = requestsOf(state).get(id);
  const step = approval?.route[0];
  if (!approval || !step) return null;
  return {
    state: STEP_STATES[approval.status],
    approver: step.decided_by?.name ?? approversOf(state, approval, step)[0]?.name,
    reason: step.reason,
    decided_at: step.decided_at,
  };
}

export function detailView(ask: DeskAsk, request: DesignRequest) {
  const { kind, files, revisions, category } = request;
  // Versions not yet announced stay hidden from the requester, and the delivery time and
  // is_current below follow from this shorter list. If version 1 is announced and version 2 is
  // not, version 1 is the current one here.
  const versions = request.versions.filter(({ announced }) => announced);
  // fileView's fields are renamed for the ready post, which has names of its own for them.
  const readyFiles = files
    .map((file) => fileView(ask, file))
    .map(({ name, mime, size, url }) => ({ file_name: name, mime_type: mime, size_bytes: size, url }));
  // Rounds left are counted for the kind 'design' only, the same rule that revise keeps; for other
  // kinds the number is 0. An empty product list is what makes a request brand_level.
  return {
    read_only: request.requester !== ask.person,
    request: {
      ...rowView(request, ask.person),
      description: request.description,
      confirmed_at: request.confirmedAt,
      updated_at: request.updatedAt,
      delivered_at: versions.at(-1)?.at ?? null,
      accept_note: request.acceptNote,
      revision_rounds_used: revisions.length,
      revision_rounds_left: kind === 'design' ? ROUNDS - revisions.length : 0,
      revision_rounds_total: ROUNDS,
      product_ids: request.productIds,
      brand_level: request.productIds.length === 0,
      field_values: request.values,
      cm_step: managerStep(ask.state, request),
      ready_post:
        kind === 'ready'
          ? { files: readyFiles, links: request.links.map((url) => ({ url })), caption: request.caption }
          : null,
    },
    products: productNames(request),
    // a row a file
    versions: versions.flatMap((version) =>
      version.files.map((file, at) => ({
        id: `v${version.no}-${at}`,
        version_no: version.no,
        file_name: file.name,
        url: fileView(ask, file).url,
        created_at: version.at,
        is_current: version === versions.at(-1),
      })),
    ),
    references: (kind === 'ready' ? [] : files).map((file) => {
      // Finds the form field the file was uploaded for; a file whose key matches no field has no
      // label.
      const field = category.fields.find(({ key }) => key === file.key);
      // The index counts from 0 among files with the same key: keys a, b, a give 0, 0, 1. A ready
      // post lists no references, since its files are already under ready_post.
      return {
        key: file.key ?? 'file',
        label: field && { ar: field.label_ar, en: field.label_en },
        index: files.filter(({ key }) => key === file.key).indexOf(file),
        ext: file.name.split('.').at(-1),
        url: fileView(ask, file).url,
      };
    }),
    attachments: voiceView(ask, request.voice),
  };
}

/**
 * A comment counts as seen once someone other than its author has written at or after its place in
 * the list. For authors A, A, B the first two are seen and the last is not. This needs the
 * comments in order of time, and the comment must be the same object as in the list, because
 * indexOf compares by identity.
 */
export const commentView = (ask: DeskAsk, { comments }: DesignRequest, comment: Comment) => ({
  id: comment.id,
  body: comment.body,
  created_at: comment.at,
  attachments: comment.files.map((file) => fileView(ask, file)),
  author: comment.author === ask.person.id ? 'me' : comment.author === 'telegram' ? 'telegram' : 'studio',
  telegram_author: comment.author === 'telegram' ? 'Maryam Sabah' : null,
  seen_by_tarvo: comments.slice(comments.indexOf(comment)).some(({ author }) => author !== comment.author),
});
