import { servers } from '@/core/net/servers';
import { files } from '@/platform/files/files';
import { sharing } from '@/platform/share/sharing';
import { paperFile } from '@/ui/paper/paperFile';

const ICS_UID_DOMAIN = process.env.EXPO_PUBLIC_ICS_UID_DOMAIN ?? servers.website.replace(/^\w+:\/\/|[:/].*$/g, '');
const TWO_HOURS_MS = 7_200_000;

interface IcsEvent {
  readonly uid: string;
  readonly title: string;
  readonly description?: string | null;
  readonly location?: string | null;
  readonly startsAt: string;
  readonly endsAt?: string | null;
}

// eslint-disable-next-line no-control-regex
const CONTROLS = /[\u0000-\u0008\u000a-\u001f\u007f]/g;

/** No text can end its line and begin one of its own. */
const escapeIcs = (text: string): string =>
  text
    .replace(/[\\;,]/g, '\\$&')
    .replace(/\r\n?|\n/g, '\\n')
    .replace(CONTROLS, '');

const fmtIcsDate = (at: number): string => new Date(at).toISOString().replace(/[-:]|\.\d+/g, '');

export function buildIcs({ uid, title, description, location, startsAt, endsAt }: IcsEvent, now: number): string {
  const start = Date.parse(startsAt);
  return [
    'BEGIN:VCALENDAR',
    'VERSION:2.0',
    'PRODID:-//Tarvo//Event//EN',
    'CALSCALE:GREGORIAN',
    'METHOD:PUBLISH',
    'BEGIN:VEVENT',
    `UID:${escapeIcs(uid)}@${ICS_UID_DOMAIN}`,
    `DTSTAMP:${fmtIcsDate(now)}`,
    `DTSTART:${fmtIcsDate(start)}`,
    `DTEND:${fmtIcsDate(Date.parse(endsAt ?? '') || start + TWO_HOURS_MS)}`,
    `SUMMARY:${escapeIcs(title)}`,
    ...(description ? [`DESCRIPTION:${escapeIcs(description)}`] : []),
    ...(location ? [`LOCATION:${escapeIcs(location)}`] : []),
    'END:VEVENT',
    'END:VCALENDAR',
  ].join('\r\n');
}

/** Rejects when the file cannot be written or the sheet fails. A phone without a share sheet does nothing. */
export async function shareIcs(name: string, text: string): Promise<void> {
  const file = paperFile(name.endsWith('.ics') ? name : `${name}.ics`);
  files.write(file, new TextEncoder().encode(text));
  if (await sharing.isAvailable()) await sharing.share(file, { mime: 'text/calendar', title: 'Add to calendar' });
}
