/*
 * Finds the name of a request from its type and the codes in its detail. requestNoun is the widest
 * entry: it tries the HR names first, then the fixed wording of some types, and leaves the rest to
 * requestTypeLabel, which looks the code up in a table and falls back to the title. localNoun
 * brings an unsent change into the same shape, so that both ways end in the same tables.
 */
import { lookUp } from '@/core/feature/lookUp';
import { type JsonRecord, membersOf, textOf } from '@/core/feature/parse';
import { pick, type BilingualName } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import type { KeyAfter, TextKey, Translate } from '@/core/lang/i18n';

import { hrKindKey } from './requestKinds';

/**
 * undefined belongs to the values because a code that comes from outside need not be in the table.
 */
type Keys = Readonly<Record<string, TextKey | undefined>>;
type Texts = Pick<ViewContext, 't' | 'lang'>;

const leaveKey = (kind: KeyAfter<'common.leave_kind_'>): TextKey => `common.leave_kind_${kind}`;

/**
 * Several codes may share a text: 'business' reads like 'work_leave', and 'bereavement' like a
 * special leave for a death.
 */
const LEAVE_KINDS: Keys = {
  annual: leaveKey('annual'),
  unpaid: leaveKey('unpaid'),
  work_leave: leaveKey('work_leave'),
  work_day_off: leaveKey('work_day_off'),
  long: leaveKey('long'),
  brand_off: leaveKey('brand_off'),
  sick: leaveKey('sick'),
  business: leaveKey('work_leave'),
  bereavement: leaveKey('special_death'),
};
/**
 * Consulted for special_paid alone. A reason that is not listed here goes on to the title, not to
 * LEAVE_KINDS.
 */
const SPECIAL_LEAVES: Keys = {
  sickness: leaveKey('sick'),
  marriage: leaveKey('special_marriage'),
  death: leaveKey('special_death'),
  accident: leaveKey('special_accident'),
};
/**
 * Four spellings of the gift category lead to one text, so a claim keeps its name whichever of
 * them it carries.
 */
const CLAIMS: Keys = {
  travel: 'services.travel_claim',
  marketing: 'services.marketing_claim',
  gifts: 'services.gifts_to_clients',
  client_gifts: 'services.gifts_to_clients',
  gifts_to_clients: 'services.gifts_to_clients',
  client_gift: 'services.gifts_to_clients',
};
/**
 * work_certificate and bonus_change are not in this table, so requestTypeLabel on its own gives
 * them the title or the general name; requestNoun catches them earlier through HR_NOUNS.
 */
const HR_REQUESTS: Keys = {
  salary_certificate: hrKindKey('salary_certificate'),
  employment_letter: hrKindKey('employment_letter'),
  experience_letter: hrKindKey('experience_letter'),
  data_correction: hrKindKey('data_correction'),
  other: hrKindKey('other'),
  salary_letter: hrKindKey('salary_certificate'),
  update_details: hrKindKey('data_correction'),
};
/** These go before a title that the server may have given the request. */
const HR_NOUNS: Keys = {
  work_certificate: hrKindKey('work_certificate'),
  bonus_change: hrKindKey('bonus_change'),
};
const BONUSES: Keys = { samples: 'common.bonus_kind_samples', bonus: 'common.bonus_kind_bonus' };

const keyIn = <Key>(keys: Readonly<Record<string, Key>>, code: string | null | undefined): Key | undefined =>
  lookUp(keys, code);

export interface NamedRequest {
  readonly type: string;
  readonly title?: BilingualName | null;
  readonly detail?: {
    readonly leave_type?: string | null;
    readonly special_reason?: string | null;
    readonly category?: string | null;
    readonly kind?: string | null;
    readonly bonus_type?: string | null;
  } | null;
}

const capitalised = (text: string) => text.charAt(0).toUpperCase() + text.slice(1);

/** What kind of request it is; empty when nothing tells. */
export function requestTypeLabel({ t, lang }: Texts, { type, title, detail }: NamedRequest): string {
  const { leave_type: leave, special_reason: special, category, kind, bonus_type: bonus } = detail ?? {};
  // The order is the text of a known code, then the title, then the general wording. The operator
  // is || because pick can give an empty text, which must not stop the fallback.
  const label = (key: TextKey | undefined, fallback: () => string) => (key ? t(key) : pick(title, lang) || fallback());
  switch (type) {
    case 'leave': {
      const key = leave === 'special_paid' ? keyIn(SPECIAL_LEAVES, special) : keyIn(LEAVE_KINDS, leave);
      return label(key, () => t('today.leave_type_generic'));
    }
    // Only the English wording gets a capital first letter; Arabic script has none.
    case 'reimbursement':
      return label(keyIn(CLAIMS, category), () =>
        lang === 'en' ? capitalised(t('today.type_claim')) : t('today.type_claim'),
      );
    case 'hr_request':
      return label(keyIn(HR_REQUESTS, kind), () => t(hrKindKey('other')));
    case 'bonus':
      return label(keyIn(BONUSES, bonus), () => t('common.bonus_kind_bonus'));
    // A type without a table has nothing but its title, and without that the result is empty.
    default:
      return pick(title, lang);
  }
}

/** The name of those HR requests that have one of their own. */
export function streamBHrNoun(t: Translate, type: string, hrKind: string | null | undefined): string | null {
  // The type is checked first, so that a kind on some other type of request does not borrow an HR
  // name.
  const key = type === 'hr_request' ? keyIn(HR_NOUNS, hrKind) : undefined;
  return key ? t(key) : null;
}

/** What everybody calls a request: "Annual leave", "Travel claim". */
export function requestNoun(ctx: Texts, request: NamedRequest): string {
  const { type, title, detail } = request;
  const own = streamBHrNoun(ctx.t, type, detail?.kind);
  if (own) return own;
  // This has to come before requestTypeLabel, which would give a team request without a title an
  // empty name.
  if (type === 'team_request' && !pick(title, ctx.lang)) return ctx.t('team_request.request_noun');
  return type === 'outside_invoice' ? ctx.t('osi.invoice') : requestTypeLabel(ctx, request);
}

/**
 * A change that is not listed keeps its own code as the type; as no title is passed on, its name
 * is then empty.
 */
const CREATED: Readonly<Record<string, string | undefined>> = {
  'leave.create': 'leave',
  'reimbursement.create': 'reimbursement',
  'hr_request.create': 'hr_request',
  'outside_invoice.create': 'outside_invoice',
  'team_request.create': 'team_request',
};

/** What a request's name depends on. */
export const NAMING = ['leave_type', 'special_reason', 'category', 'kind'] as const;

/** The same for a request that is still on the phone. */
export const localNoun = (ctx: Texts, mutationType: string, body: JsonRecord): string =>
  requestNoun(ctx, {
    type: keyIn(CREATED, mutationType) ?? mutationType,
    detail: membersOf(body, textOf, NAMING),
  });
