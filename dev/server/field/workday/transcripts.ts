import { objectsOf } from '../../hosted/storage';
import { refuse, refuseFields } from '../../http/refuse';
import { fieldRoute } from '../fieldRoute';

/** The stand-in hears the same in every recording. */
export const HEARD = 'الدكتور طلب نماذج إضافية، والزيارة الجاية بعد أسبوعين.';

export const transcriptRoutes = [
  fieldRoute('POST', '/field/transcribe', ({ bytes }) =>
    bytes.length > 0 ? { body: { text: HEARD } } : refuseFields([{ field: 'audio', code: 'required' }]),
  ),
  fieldRoute('POST', '/functions/v1/transcribe-note', ({ state, body, caller }) => {
    const path = String(body['audio_path']);
    const isThere = path.startsWith(`${caller.person.id}/`) && objectsOf(state).has(`voice-notes/${path}`);
    return isThere ? { body: { summary: 'طلب نماذج إضافية', raw_transcript: HEARD } } : refuse(404, 'not_found');
  }),
];
