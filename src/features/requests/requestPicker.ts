/*
 * Builds the list of things that an employee can ask for, grouped by who decides. newRequestGroups
 * goes through the groups in a fixed order, takes the cards of each from the catalogue, keeps
 * those whose shown accepts the input, and turns them into rows with translated texts. Rights,
 * role and pins all come in with the input, so the same input and context give the same groups.
 */
import { tx, type ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';
import { COLLECT_DISCOUNTS_PATH } from '@/features/collect/links';
import type { IconName } from '@/ui/icon/glyphs';
import type { TileTone } from '@/ui/theme/tones';

import { askHrPath, SERVICES_LINKS } from './links';
import { RQ_CONFERENCE_NEW_PATH, RQ_FMS_NEW_PATH, RQ_INCENTIVE_NEW_PATH, TEAM_REQUEST_PATH } from './to-owner/rqPaths';
import type { RqSummary } from './to-owner/summary';

export interface RequestPickerInput {
  readonly rq: RqSummary;
  readonly roleCode: string;
  readonly servedCapabilities: readonly string[];
  /** Whether the server takes a type of change from the employee. */
  readonly supports: (type: string) => boolean;
  /** Keys of the cards on the home screen. */
  readonly pinned: readonly string[];
}

/** Who decides. */
type Group = 'zoren' | 'manager' | 'hr';

interface Card {
  /**
   * Compared with the pinned keys, so a card that gets another key no longer matches a pin stored
   * under the old one.
   */
  readonly key: string;
  /**
   * Decides only under which heading the card stands; whether it appears at all is up to shown.
   */
  readonly group: Group;
  readonly title: TextKey;
  readonly sub?: TextKey;
  readonly isNew?: true;
  readonly icon: IconName;
  readonly tone: TileTone;
  readonly target: string;
  /**
   * Asked anew for each call with the whole input, since cards depend on different parts of it: a
   * right, a role, a capability or a type of change.
   */
  readonly shown: (input: RequestPickerInput) => boolean;
}

export interface PickerRow {
  readonly key: string;
  readonly title: string;
  readonly sub: string | null;
  readonly chip: string | null;
  readonly icon: IconName;
  readonly tone: TileTone;
  readonly target: string;
  readonly pinned: boolean;
}

/**
 * Takes the type first and the input later, so that a card can name its type of change directly as
 * its shown.
 */
const supports =
  (type: string) =>
  (input: RequestPickerInput): boolean =>
    input.supports(type);

const teamRequestServed = (capabilities: readonly string[]): boolean => capabilities.includes('team_request.create');

/**
 * The shared part of a card, with its text keys built from the name: 'fms' gives
 * requests.fms_title and requests.fms_sub. as const keeps these as literal keys, which title and
 * sub require; a plain string would not fit.
 */
const forOwner = (name: 'fms' | 'incentive' | 'conference' | 'bonus' | 'team') =>
  ({ group: 'zoren', tone: 'red', title: `requests.${name}_title`, sub: `requests.${name}_sub` }) as const;
/**
 * Brings its own shown, so the cards that spread it appear and vanish together.
 */
const forHr = { group: 'hr', tone: 'stone', shown: supports('hr_request.create') } as const;

/** Everything that can be asked for, in the order in which it is offered. */
const CATALOGUE: readonly Card[] = [
  {
    ...forOwner('fms'),
    key: 'req_fms',
    isNew: true,
    icon: 'box',
    target: RQ_FMS_NEW_PATH,
    shown: ({ rq }) => rq.can_fms,
  },
  {
    ...forOwner('incentive'),
    key: 'req_incentive',
    isNew: true,
    icon: 'award',
    target: RQ_INCENTIVE_NEW_PATH,
    shown: ({ rq }) => rq.can_incentive,
  },
  {
    ...forOwner('conference'),
    key: 'req_conference',
    isNew: true,
    icon: 'users',
    target: RQ_CONFERENCE_NEW_PATH,
    shown: ({ rq }) => rq.can_conference,
  },
  {
    ...forOwner('bonus'),
    key: 'req_bonus',
    icon: 'sliders',
    target: askHrPath('bonus_change'),
    // Both conditions are needed: the card is for one role, and it leads to the HR form, which is
    // of use only if the server takes hr_request.create.
    shown: (input) => input.roleCode === 'country_manager' && input.supports('hr_request.create'),
  },
  {
    ...forOwner('team'),
    key: 'req_team',
    icon: 'users',
    target: TEAM_REQUEST_PATH,
    // Goes by the capabilities that the server names, not by supports as the leave and claim cards
    // do.
    shown: ({ servedCapabilities }) => teamRequestServed(servedCapabilities),
  },
  {
    key: 'collect_discount',
    group: 'zoren',
    title: 'requests.discount_title',
    icon: 'receipt',
    tone: 'red',
    target: COLLECT_DISCOUNTS_PATH,
    // The role alone decides here.
    shown: ({ roleCode }) => roleCode === 'wholesale_collector',
  },
  {
    key: 'request_leave',
    group: 'manager',
    title: 'services.request_leave',
    icon: 'cal',
    tone: 'green',
    target: SERVICES_LINKS.requestLeave,
    shown: supports('leave.create'),
  },
  {
    key: 'claim',
    group: 'manager',
    title: 'services.claim_expenses',
    icon: 'receipt',
    tone: 'amber',
    target: SERVICES_LINKS.claim,
    shown: supports('reimbursement.create'),
  },
  {
    key: 'outside_invoice',
    group: 'manager',
    title: 'osi.invoice',
    icon: 'receipt',
    tone: 'stone',
    target: SERVICES_LINKS.outsideInvoice,
    shown: supports('outside_invoice.create'),
  },
  {
    ...forHr,
    key: 'req_work_cert',
    title: 'requests.work_cert_title',
    icon: 'doc',
    target: askHrPath('work_certificate'),
  },
  { ...forHr, key: 'req_data', title: 'requests.data_title', icon: 'person', target: askHrPath('data_correction') },
  { ...forHr, key: 'req_other', title: 'requests.other_title', icon: 'chat', target: askHrPath('other') },
];

/**
 * The rest of the card is kept as card, so that its title, which is a key, does not clash with the
 * translated title below.
 */
function rowOf(
  ctx: ViewContext,
  { key, sub, isNew, icon, tone, target, ...card }: Card,
  pinned: boolean,
): PickerRow | null {
  const title = tx(ctx, card.title);
  const chip = isNew ? tx(ctx, 'requests.chip_new') : null;
  // A card whose title has no text gives no row, since it would have nothing to show; a missing
  // sub or chip only leaves null.
  return title ? { key, title, sub: sub ? tx(ctx, sub) : null, chip, icon, tone, target, pinned } : null;
}

/**
 * Cards are filtered before they are translated. The empty list in place of null makes flatMap
 * leave out a card without a title.
 */
const rowsOf = (ctx: ViewContext, cards: readonly Card[], input: RequestPickerInput): PickerRow[] =>
  cards.filter((card) => card.shown(input)).flatMap((card) => rowOf(ctx, card, input.pinned.includes(card.key)) ?? []);

/**
 * The order of the headings. A group that is not listed here is not shown, even if cards belong to
 * it.
 */
const GROUPS: readonly Group[] = ['zoren', 'manager', 'hr'];

/** What the employee may ask for, under the name of who decides it. */
export const newRequestGroups = (ctx: ViewContext, input: RequestPickerInput) =>
  GROUPS.flatMap((key) => {
    const title = tx(ctx, `requests.new_${key}`);
    const cards = CATALOGUE.filter(({ group }) => group === key);
    const rows = rowsOf(ctx, cards, input);
    // A group needs both a heading and at least one row. If three cards match but the heading has
    // no text, all three are left out.
    return title && rows.length ? [{ key, title, rows }] : [];
  });

export type PickerGroup = ReturnType<typeof newRequestGroups>[number];
