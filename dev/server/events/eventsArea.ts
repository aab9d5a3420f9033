import type { Area, State } from '../area';
import { EVERYONE } from '../collections';
import { isoAt, momentAt } from '../sampleTime';

const sayable = (permissions: readonly string[]) => permissions.includes('*') || permissions.includes('events.view');

function seed(state: State): void {
  const put = (id: string, data: Readonly<Record<string, unknown>>, days: number) =>
    state.collections.put('events', EVERYONE, id, { id, ...data }, { at: momentAt(state, days, '11:00') });
  put(
    'ev-6',
    {
      title: { ar: 'يوم الجلدية العلمي', en: 'Dermatology day' },
      starts_at: isoAt(state, -12, '17:00'),
      place: { ar: 'فندق بابل', en: 'Babylon hotel' },
      status: 'closed',
    },
    -11,
  );
  put(
    'ev-7',
    {
      title: { ar: 'ندوة أمراض القلب', en: 'Cardiology evening' },
      starts_at: isoAt(state, 4, '18:00'),
      place: { ar: 'قاعة النقابة', en: 'Syndicate hall' },
      status: 'planned',
    },
    -2,
  );
}

/** Evenings for doctors. */
export const eventsArea: Area = {
  name: 'events',
  collections: () => ['events'],
  capabilities: ({ permissions }) => (sayable(permissions) ? ['events.view'] : []),
  bootstrap({ id, permissions }, { collections, now }) {
    if (!sayable(permissions)) return {};
    const events = collections.list('events', id).map(({ data }) => data);
    return { today: { events: events.filter(({ starts_at }) => Date.parse(String(starts_at)) > now()) } };
  },
  seed,
};
