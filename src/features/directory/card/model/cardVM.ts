/*
 * Turns a saved employee card, the connection and the state of the fetch into plain data, already
 * translated, for the card screen and its parts. cardScreenVM tests its cases in a fixed order,
 * and the card itself is built, with its QR drawing, only when one is saved and has not expired.
 * Days are judged by the Baghdad calendar against the context's clock. A piece that cannot be
 * made, such as a date that does not parse, becomes null, and the parts then leave it out.
 */
import { lastValue } from '@/core/feature/lastValue';
import { isolate } from '@/core/format/bidi';
import { baghdadParts } from '@/core/format/dates';
import { baghdadDay, clock, dayDiff, monthName } from '@/core/format/days';
import { type BilingualName, initials, pick, run } from '@/core/format/names';
import { dayParts } from '@/core/format/periods';
import type { ViewContext } from '@/core/format/viewContext';
import type { IconName } from '@/ui/icon/glyphs';
import { joinA11y } from '@/ui/text/joinA11y';

import type { CardFetch, SavedCard } from '../cardSource';
import type { EmployeeCard } from '../employeeCard';
import { encodeQr, qrPath } from '../qr/encodeQr';

/**
 * In modules, on each side. The path is shifted by it and the box grows by twice as much, so both
 * must use the same number: a symbol of 21 modules gets a box of 29.
 */
const QUIET_ZONE = 4;

/** Eight symbols are built and scored for each link, so not at every render. */
const drawingOf = lastValue((link: string) => {
  // Null when the link is too long for encodeQr; the card then has no code and nothing to share.
  const symbol = encodeQr(link);
  return symbol && { path: qrPath(symbol, QUIET_ZONE), box: symbol.size + 2 * QUIET_ZONE };
});

/**
 * For reading only. The QR drawing and the share actions use the full link.
 */
const linkText = (link: string): string => link.replace(/^https:\/\//, '').replace(/\/$/, '');

function dateText({ t }: ViewContext, text: string | null): string | null {
  const date = dayParts(text);
  // The month is checked before monthName is asked for it, so month 0 or 13 gives no date at all.
  if (!date || date.month < 1 || date.month > 12) return null;
  return t('card.valid_until_date', { day: date.day, month: monthName(t, date.month), year: String(date.year) });
}

function lastChecked({ t, now }: ViewContext, receivedAt: string): string | null {
  const parts = baghdadParts(receivedAt);
  if (!parts) return null;
  const time = isolate(clock(receivedAt));
  // Counts from the day of receipt to today, so 1 means yesterday. A receipt time ahead of the
  // phone's clock gives a negative number and reads as today.
  const days = dayDiff(baghdadDay(receivedAt), baghdadDay(now));
  if (days <= 0) return t('card.last_checked_with_hr_today_time', { time });
  if (days === 1) return t('card.last_checked_with_hr_yesterday_time', { time });
  return t('card.last_checked_with_hr_date_time', { day: parts.day, month: monthName(t, parts.month), time });
}

function cardVM(ctx: ViewContext, card: EmployeeCard, ownTeam: BilingualName | null) {
  const { t, lang } = ctx;
  const [name, title, team] = [pick(card.name, lang), pick(card.job_title, lang), pick(ownTeam, lang)];
  // A code made of spaces trims to nothing, counts as missing and loses its label too.
  const [code, date] = [card.employee_code?.trim(), dateText(ctx, card.valid_until)];
  const link = card.qr_payload;
  const drawing = link && drawingOf(link);
  return {
    a11y:
      code && date && title && team
        ? t('card.card_summary_a11y', { name, title, team, code, date })
        : joinA11y(
            t('card.digital_employee_card'),
            name,
            title,
            team,
            code && t('card.employee_no_a11y', { code }),
            date && t('card.valid_until_a11y', { date }),
          ),
    wordmark: t('card.tarvo'),
    kind: t('card.employee_card'),
    name: run(card.name, lang),
    initials: initials(card.name, lang),
    photoUrl: card.photo_url,
    photoA11y: t('card.photo_of_name_a11y', { name }),
    title: title ? isolate(title) : null,
    team: team ? isolate(team) : null,
    code: code ? { label: t('card.employee_no'), value: isolate(code) } : null,
    valid: date ? { label: t('card.valid_until'), value: date } : null,
    /** Without it nothing is shared either. */
    qr: drawing ? { ...drawing, link, linkText: isolate(linkText(link)), a11y: t('card.qr_a11y') } : null,
    caption: t('card.opens_your_public_card_only'),
  };
}

export type CardVM = ReturnType<typeof cardVM>;
export type QrVM = NonNullable<CardVM['qr']>;

interface Input {
  readonly saved: SavedCard | null;
  readonly team: BilingualName | null;
  readonly online: boolean;
  readonly fetch: CardFetch;
}

type CardScreenVM =
  | {
      readonly state: 'preparing' | 'needs_connection' | 'expired' | 'not_ready';
      readonly message: { icon: IconName; title: string | null; body?: string; action?: string | null };
    }
  | {
      readonly state: 'card';
      readonly card: CardVM;
      readonly status: string | null;
      readonly saved: { icon: IconName; tone: 'green' | 'quiet'; text: string } | null;
    };

export function cardScreenVM(ctx: ViewContext, { saved, team, online, fetch }: Input): CardScreenVM {
  const { t } = ctx;
  const action = online ? t('today.retry') : null;
  // Comes before the saved card is looked at, so this answer hides even a card that is still
  // stored.
  if (fetch === 'not_found') {
    const message = { icon: 'person', title: t('card.card_not_ready'), body: t('card.card_not_ready_body') } as const;
    return { state: 'not_ready', message };
  }
  if (!saved) {
    // An idle fetch counts as one about to run. Offline, or after any other outcome, the user is
    // told that a connection is needed.
    if (online && (fetch === 'idle' || fetch === 'in_flight')) {
      return { state: 'preparing', message: { icon: 'person', title: t('card.preparing_your_card') } };
    }
    const [title, body] = [t('card.card_needs_connection_first_time'), t('card.card_needs_connection_first_time_body')];
    return { state: 'needs_connection', message: { icon: 'wifioff', title, body, action } };
  }
  const until = saved.card.valid_until;
  // Compared as text, so both sides must have the same year-first, zero-padded form. The last day
  // itself still counts as valid, and a card without an end date does not expire here.
  if (until && until < baghdadDay(ctx.now)) {
    const date = dateText(ctx, until);
    const title = date && t('card.card_expired_on_date', { date });
    return { state: 'expired', message: { icon: 'clock', title, body: t('card.card_expired_body'), action } };
  }
  const text = online ? t('card.saved_on_this_phone_works_offline') : lastChecked(ctx, saved.receivedAt);
  return {
    state: 'card',
    card: cardVM(ctx, saved.card, team),
    status: online ? null : t('card.youre_offline_your_card_is_saved'),
    saved: text ? { icon: online ? 'check' : 'clock', tone: online ? 'green' : 'quiet', text } : null,
  };
}
