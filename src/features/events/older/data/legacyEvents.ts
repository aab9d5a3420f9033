import { refreshReads } from '@/core/feature/cachedQuery';
import type { OnlineWrite } from '@/core/feature/onlineWrite';
import { type JsonRecord, listOf, numberOf, oneOf, recordOf, textOf } from '@/core/feature/parse';
import { demandList } from '@/core/feature/repeat';
import { changing } from '@/core/feature/roads';
import { useCachedRead } from '@/core/feature/useCachedRead';
import { authedFetch } from '@/core/net/direct';
import { withQuery } from '@/core/net/paths';
import { clock } from '@/platform/clock/clock';

const ROOT = 'legacy-events';
const EVENTS = '/rest/v1/events';
export const STATUSES = ['draft', 'live', 'closed'] as const;

export function parseLegacyEvent(value: unknown) {
  const row = recordOf(value);
  const [id, startsAt] = [textOf(row['id']), textOf(row['starts_at'])];
  if (!id || !startsAt || Number.isNaN(Date.parse(startsAt))) return null;
  const guests = listOf(row['event_rsvps'], (rsvp) => numberOf(recordOf(rsvp)['guests_count']) ?? 0);
  return {
    id,
    slug: textOf(row['slug']) ?? '',
    /** Its name, not its id. */
    brand: textOf(row['brand']) ?? '',
    brand_color: /^#[\da-f]{6}$/i.exec(textOf(row['brand_color']) ?? '')?.[0] ?? null,
    eyebrow: textOf(row['eyebrow']) ?? '',
    title: textOf(row['title']) ?? '',
    subtitle: textOf(row['subtitle']),
    description: typeof row['description'] === 'string' ? row['description'] : null,
    starts_at: startsAt,
    ends_at: textOf(row['ends_at']),
    venue_name: textOf(row['venue_name']) ?? '',
    venue_address: textOf(row['venue_address']),
    venue_maps_url: textOf(row['venue_maps_url']),
    rsvp_deadline: textOf(row['rsvp_deadline']),
    capacity: numberOf(row['capacity']),
    max_guests_per_rsvp: numberOf(row['max_guests_per_rsvp']) || 1,
    status: oneOf(row['status'], STATUSES) ?? 'draft',
    rsvp_count: guests.length,
    guest_count: guests.reduce((sum, count) => sum + count, 0),
  } as const;
}

export type LegacyEvent = NonNullable<ReturnType<typeof parseLegacyEvent>>;

const parseRows = (body: unknown) => (Array.isArray(body) ? listOf(body, parseLegacyEvent) : null);
const get = (path: string): Promise<unknown> => authedFetch(path);

/** All that were not deleted, the latest first; with an id, that one or none. */
export function useLegacyEvents(enabled: boolean, id?: string) {
  const filter = { deleted_at: 'is.null', id: id === undefined ? null : `eq.${id}` };
  const path = withQuery(EVENTS, { select: '*,event_rsvps(guests_count)', ...filter, order: 'starts_at.desc' });
  return useCachedRead([ROOT], path, { parse: parseRows, get, enabled, staleTime: 0 });
}

const after = () => void refreshReads(ROOT);
const changed = (id: string, body: object): OnlineWrite => ({
  method: 'PATCH',
  path: withQuery(EVENTS, { id: `eq.${id}` }),
  body,
  repeat: 'harmless',
  via: changing,
  after,
});

/** `many`: guests are written down one after the other. */
type Told = { readonly about: string; readonly says: object; readonly many?: true };

const made = (path: string, body: object, { says, ...told }: Told): OnlineWrite => ({
  method: 'POST',
  path,
  body,
  repeat: {
    ...told,
    says: { ...says, deleted_at: null },
    async list(_, { phone }) {
      const newest = { phone: textOf(phone) && `eq.${String(phone)}`, order: 'created_at.desc', limit: 20 };
      return demandList({ rows: await get(withQuery(path, { select: '*', ...newest })) }, 'rows');
    },
    time: 'created_at',
    by: 'any',
  },
  via: changing,
  after,
});

export const legacyWrites = {
  create({ slug, ...told }: JsonRecord): OnlineWrite {
    return made(EVENTS, { ...told, slug }, { about: 'events', says: told }); // an Arabic title's slug is new in every form
  },
  update: changed,
  /** Its RSVPs stay. */
  remove: (id: string) => changed(id, { deleted_at: new Date(clock.now()).toISOString() }),
  rsvp: (body: object) =>
    made('/rest/v1/event_rsvps', body, {
      about: textOf(recordOf(body)['event_id']) ?? '',
      says: body,
      many: true,
    }),
};

/** Of the first row in an answer. */
export const rowIdOf = (answer: unknown): string | null => textOf(recordOf([answer].flat()[0])['id']);
