import type { Area, State } from '../area';
import { EVERYONE } from '../collections';
import { momentAt } from '../sampleTime';

function seed(state: State): void {
  const at = momentAt(state, -30, '08:00');
  for (const { id, name, job, team, phone, photoVersion, blocked } of state.people.values()) {
    if (blocked) continue;
    const number = `+964${phone.slice(1)}`;
    const data = {
      employee_id: id,
      name,
      job_title: job,
      team: team && { name: team },
      photo_v: photoVersion,
      contacts: [
        { type: 'work_phone', value: number },
        { type: 'whatsapp', value: number },
        { type: 'work_email', value: `${name.en.toLowerCase().replace(' ', '.')}@tarvo.example` },
      ],
    };
    state.collections.put('directory', EVERYONE, id, data, { at });
  }
}

/** The colleagues, the same for everybody. */
export const directoryArea: Area = { name: 'directory', collections: () => ['directory'], seed };
