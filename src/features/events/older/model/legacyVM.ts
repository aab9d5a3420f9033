import { toLatinDigits } from '@/core/format/bidi';
import { formatLocalDate } from '@/core/format/dates';
import { num } from '@/core/format/figures';
import { joined } from '@/core/format/joined';
import type { ViewContext } from '@/core/format/viewContext';
import { withQuery } from '@/core/net/paths';
import { isWebLink } from '@/core/net/safeLinks';
import { servers } from '@/core/net/servers';
import type { PillRecord } from '@/ui/status/Pill';

import { text } from '../../kit/text';
import type { LegacyEvent } from '../data/legacyEvents';

export const STATUS_KEY = {
  draft: 'events.statusDraft',
  live: 'events.statusLive',
  closed: 'events.statusClosed',
} as const;
const DAY = { month: 'short', day: 'numeric' } as const;
const TIME = { hour: '2-digit', minute: '2-digit' } as const;

/** These pages go by the phone's own clock, not by Baghdad's. */
export const localText = ({ lang }: ViewContext, at: number | string, options: Intl.DateTimeFormatOptions): string =>
  toLatinDigits(formatLocalDate(new Date(at), lang === 'ar' ? 'ar-IQ' : 'en-US', options));

function formatDateRange(ctx: ViewContext, start: string, end: string | null): string {
  const full = (at: string) => localText(ctx, at, { ...DAY, ...TIME });
  if (!end) return full(start);
  if (new Date(start).toDateString() !== new Date(end).toDateString()) return `${full(start)} – ${full(end)}`;
  return `${localText(ctx, start, DAY)} · ${localText(ctx, start, TIME)} – ${localText(ctx, end, TIME)}`;
}

/** The organiser's link if it is one of the web, else a search for the venue. */
export function mapLink({ venue_maps_url: url, venue_name: name, venue_address: address }: LegacyEvent): string | null {
  if (isWebLink(url)) return url;
  return name ? withQuery(servers.mapSearch, { q: `${name} ${address ?? ''}` }) : null;
}

export function legacyVM(ctx: ViewContext, event: LegacyEvent) {
  const { t } = ctx;
  const { capacity, status, guest_count: guests } = event;
  const summary = t('events.rsvpGuestSummary', { rsvps: num(ctx, event.rsvp_count), guests: num(ctx, guests) });
  const pill: PillRecord = { label: t(STATUS_KEY[status]), tone: status === 'live' ? 'green' : 'stone' };
  return {
    key: event.id,
    colour: event.brand_color ?? '#E11D2B',
    eyebrow: joined(text(event.eyebrow.toUpperCase()), text(event.brand.toUpperCase())),
    title: text(event.title) ?? '',
    subtitle: text(event.subtitle),
    description: text(event.description),
    pill,
    when: formatDateRange(ctx, event.starts_at, event.ends_at),
    venue: text(event.venue_name),
    counts: capacity ? `${summary} / ${num(ctx, capacity)}` : summary,
    full: capacity && guests >= capacity ? t('events.full') : null,
  };
}

export type LegacyVM = ReturnType<typeof legacyVM>;
