import type { TextKey } from '@/core/lang/i18n';

import { REJECT_MAX } from '../decisionActions';

/** A reason at hand for a rejection. */
export interface RejectChip {
  readonly id: string;
  readonly key: TextKey;
}

const other: RejectChip = { id: 'other', key: 'inbox.other' };

const LEAVE_REJECT: readonly RejectChip[] = [
  { id: 'busy_period', key: 'inbox.busy_period' },
  { id: 'no_team_cover', key: 'inbox.no_team_cover' },
  { id: 'dates_dont_work', key: 'inbox.dates_dont_work' },
  other,
];
const CLAIM_REJECT: readonly RejectChip[] = [
  { id: 'receipt_unreadable', key: 'inbox.receipt_unreadable' },
  { id: 'not_a_work_expense', key: 'inbox.not_a_work_expense' },
  other,
];
const HR_REJECT: readonly RejectChip[] = [
  { id: 'missing_information', key: 'inbox.missing_information' },
  { id: 'not_possible', key: 'inbox.not_possible' },
  other,
];
const DESIGN_REJECT: readonly RejectChip[] = [
  { id: 'not_a_priority', key: 'inbox.design_not_priority' },
  { id: 'wrong_brand', key: 'inbox.design_wrong_brand' },
  { id: 'needs_more_detail', key: 'inbox.design_needs_detail' },
  { id: 'pick_another_date', key: 'inbox.design_pick_another_date' },
  other,
];
const OSI_REJECT: readonly RejectChip[] = [
  { id: 'photos_unreadable', key: 'osi.reject_photos_unreadable' },
  { id: 'details_dont_match', key: 'osi.reject_details_dont_match' },
  other,
];
const TEAM_REJECT: readonly RejectChip[] = [
  { id: 'not_now', key: 'team_request.reject_not_now' },
  { id: 'needs_more_detail', key: 'team_request.reject_needs_detail' },
  { id: 'not_possible', key: 'inbox.not_possible' },
  other,
];

const BY_TYPE: ReadonlyMap<string, readonly RejectChip[]> = new Map([
  ['leave', LEAVE_REJECT],
  ['reimbursement', CLAIM_REJECT],
  ['hr_request', HR_REJECT],
  ['design_request', DESIGN_REJECT],
  ['outside_invoice', OSI_REJECT],
  ['team_request', TEAM_REJECT],
]);
const NONE: readonly RejectChip[] = [];

/** What an approver may answer to a request of this type with one tap. */
export const rejectChipsFor = (type: string | null | undefined): readonly RejectChip[] =>
  BY_TYPE.get(type ?? '') ?? NONE;

/** The chosen words say enough; "another reason" has to be told. */
export const rejectReady = (chip: string | null | undefined, details: string): boolean =>
  Boolean(chip) && (chip !== other.id || details.trim() !== '');

const BETWEEN = ' · ';

export const rejectReason = (chipText: string, details: string): string =>
  [chipText, details.trim()].filter(Boolean).join(BETWEEN);

/** How long the details may be beside these words. */
export const detailsMax = (chipText: string): number => Math.max(0, REJECT_MAX - chipText.length - BETWEEN.length);
export const capDetails = (chipText: string, details: string): string => details.slice(0, detailsMax(chipText));
