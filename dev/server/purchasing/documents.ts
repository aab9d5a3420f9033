/*
 * Serves the documents filed on orders and tasks. The library view joins each stored document to
 * its task or order for the brand and order number, and the upload checks a form before it files
 * anything through addDocument. Both handlers work on the desk that deskOf gives for the request's
 * state. documentsOf gives other modules the same view for one order or task.
 */
import { FILE_MAX_BYTES } from '../../../src/core/feature/fileError';
import { nowOf } from '../company/calendar';
import { lastingLink } from '../core/files';
import { refuse } from '../http/refuse';
import { deskOf } from './desk';
import { type MemberAsk, memberRoute, namesOf } from './members';
import { addDocument } from './papers';
import { type Document, brandFields } from './records';

const documentView = (ask: MemberAsk, { id, name, type, subtype, by, at }: Document) => ({
  id,
  file_name: name,
  document_type: type,
  document_subtype: subtype,
  drive_file_url: lastingLink(ask, id),
  uploaded_at: at,
  ...namesOf(ask.state, 'uploaded_by_name', by),
});

/** Newest first. */
export const documentsOf = (ask: MemberAsk, entityId: string) =>
  deskOf(ask.state)
    .documents.filter((each) => each.entityId === entityId)
    .map((each) => documentView(ask, each))
    .toReversed();

function libraryOf(ask: MemberAsk) {
  const { documents, orders, tasks } = deskOf(ask.state);
  // A task's document takes its order and brand through the task, and an order's own document
  // finds the order by id. The subtype wins over the task's title as label, so an order's document
  // without a subtype has none.
  function entryOf(each: Document) {
    const task = each.entityType === 'task' ? tasks.find(({ id }) => id === each.entityId) : undefined;
    const order = task?.order ?? orders.find(({ id }) => id === each.entityId);
    const about = { entity_type: each.entityType, entity_id: each.entityId, label: each.subtype ?? task?.title };
    const brand = brandFields(order?.brand ?? task?.brand ?? null);
    return { ...documentView(ask, each), ...about, ...brand, po_id: order?.id, po_number: order?.number };
  }
  return documents.map(entryOf);
}

async function upload({ state, me, bytes, headers }: MemberAsk) {
  // the runtime's own reader is a second opinion on the body that the app builds by hand
  const form = await new Response(new Uint8Array(bytes), { headers: { 'content-type': headers['content-type'] ?? '' } })
    .formData()
    .catch(() => refuse(400, 'bad_request'));
  // Takes the first text value and passes over file parts, so a missing field is null. An empty
  // one stays '' and fails the check below.
  const field = (name: string) => form.getAll(name).find((value) => typeof value === 'string') ?? null;
  const [file, type, entityType, entityId] = [
    form.getAll('file')[0] as File | string | undefined,
    field('document_type'),
    field('entity_type'),
    field('entity_id'),
  ];
  if (!file || typeof file === 'string' || !type || !entityType || !entityId) return refuse(400, 'bad_request');
  if (file.size > FILE_MAX_BYTES) refuse(413, 'too_large');
  // The route itself names no permission because tasks share it, so orders are guarded here.
  if (entityType === 'po' && !me.permissions.includes('po.view')) refuse(403, 'forbidden');
  const desk = deskOf(state);
  if (!(entityType === 'po' ? desk.orders : desk.tasks).some(({ id }) => id === entityId)) refuse(404, 'not_found');
  const about = { name: file.name, type, subtype: field('document_subtype'), entityType, entityId };
  addDocument(
    state,
    desk,
    { ...about, by: me.no, at: nowOf(state) },
    { mime: file.type, bytes: Buffer.from(await file.arrayBuffer()) },
  );
  return type === 'bill_of_lading' ? { shipment_tracking: 'starting' } : {};
}

export const documentRoutes = [
  memberRoute('GET', '/po/documents', 'po.view', libraryOf),
  memberRoute('POST', '/po/documents/upload', null, upload),
];
