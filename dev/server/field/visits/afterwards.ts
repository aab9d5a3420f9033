import { trimmedOf } from '../../../../src/core/feature/parse';
import type { State } from '../../area';
import { nowOf } from '../../company/calendar';
import { PRODUCTS } from '../../company/products';
import { putVisit, visitById } from '../../company/visits';
import { bucketsOf, objectsOf } from '../../hosted/storage';
import { type Row, tablesOf } from '../../hosted/tables';
import { fault, refuse, refuseFields } from '../../http/refuse';
import type { Person } from '../../people';
import { fieldRoute, hasCrm } from '../fieldRoute';
import { HEARD } from '../workday/transcripts';
import { ownVisit } from '../workday/visitRecords';

// What a representative does to a visit that has ended.

const CORRECT_WINDOW_MS = 48 * 3_600_000;

export const afterwardsRoutes = [
  fieldRoute('POST', '/field/visits/:id/correct-end', ({ state, body, caller: { person } }, { id }) => {
    const visit = visitById(state, id) ?? refuse(404, 'not_found');
    if (visit.rep_id !== person.id) refuse(403, 'forbidden');
    const [reason, end] = [trimmedOf(body['reason']) ?? '', Date.parse(String(body['ended_at']))];
    const was = Date.parse(visit.ended_at ?? '');
    const faults = [
      ...fault(visit.metadata['end_corrected'], 'ended_at', 'already_corrected'),
      ...fault(state.now() - was > CORRECT_WINDOW_MS, 'ended_at', 'too_late'),
      ...fault(!(end > Date.parse(visit.started_at) && end < was), 'ended_at', 'invalid'),
      ...fault(reason.length < 3, 'reason', 'too_short'),
      ...fault(reason.length > 300, 'reason', 'too_long'),
    ];
    if (faults.length > 0) refuseFields(faults);
    const metadata = { ...visit.metadata, end_corrected: { at: nowOf(state), was: visit.ended_at, reason } };
    const corrected = { ...visit, ended_at: new Date(end).toISOString(), metadata };
    putVisit(state, corrected);
    return { body: corrected };
  }),

  fieldRoute('POST', '/functions/v1/crm-transcribe-visit', ({ state, body, caller: { person } }) => {
    const [visit, path] = [ownVisit(state, person, body['visit_id']), String(body['audio_path'])];
    const recording = path.startsWith(`${visit.id}/`) ? objectsOf(state).get(`visit-audio/${path}`) : undefined;
    if (!recording) return refuse(404, 'not_found');
    return recording.bytes.length > 0
      ? { body: { summary: 'طلب نماذج إضافية', raw_transcript: HEARD } }
      : refuse(422, 'no_speech');
  }),
];

const template = (id: string, client_type: string, name: string, more: Row): Row => ({
  id,
  name,
  client_type,
  speciality: null,
  brand_scope: [],
  suggested_products: [],
  talking_points: [],
  suggested_samples: [],
  target_duration_min: null,
  checklist: [],
  sort_order: 0,
  ...more,
});

export function addVisitExtras(state: State): void {
  // a recording is named "<visit>/<employee>/…"
  const mayWrite = (path: string, { id }: Person) => visitById(state, path.split('/')[0] ?? '')?.rep_id === id;
  bucketsOf(state).set('visit-audio', { mayWrite });
  tablesOf(state).set('crm_visit_templates', {
    shows: (_, person) => hasCrm(person),
    rows: [
      template('vt-doctor', 'doctor', 'زيارة طبيب', {
        suggested_products: PRODUCTS.slice(0, 2).map(({ name }) => name.en),
        talking_points: ['نتائج آخر دراسة', 'الجرعة والأعراض الجانبية'],
        suggested_samples: PRODUCTS.slice(0, 1).map(({ name }) => name.en),
        target_duration_min: 15,
        note_skeleton: 'رأي الطبيب:\nالخطوة الجاية:',
      }),
      template('vt-any', 'any', 'زيارة عامة', { talking_points: ['توفر المنتجات'], note_skeleton: 'الملاحظات:' }),
    ],
  });
}
