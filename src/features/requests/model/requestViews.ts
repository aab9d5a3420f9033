import type { RouteStep } from '@/ui/list/routeSteps';
import type { TimelineEvent } from '@/ui/list/Timeline';
import type { PillRecord } from '@/ui/status/Pill';

import type { LeavePhotosVM } from '../data/activityPhotos';

// What the parts draw. Every text is ready, and what does not apply is null.

/** One request in the employee's list. */
export interface MyRequestRow {
  readonly key: string;
  /** Of the request, or of the change that still waits on the phone. */
  readonly id: string;
  /** The server's copy has not come yet. */
  readonly local: boolean;
  readonly isSent: boolean;
  readonly type: 'leave' | 'reimbursement' | 'hr_request' | 'other';
  readonly group: 'attention' | 'progress' | 'finished';
  readonly title: string;
  readonly meta: string | null;
  readonly pill: PillRecord | null;
  /** What is still missing. */
  readonly flag: PillRecord | null;
  readonly parkedLine: string | null;
  readonly withdrawLine: string | null;
  readonly steps: readonly RouteStep[];
  /** Dinars of a claim. */
  readonly amount: number | null;
  readonly sortAt: number;
}

export interface LabelledValue {
  readonly key: string;
  readonly label: string;
  readonly value: string;
}

/** A bonus as it is, and as it should become. */
export interface BonusSummaryVM {
  readonly head: readonly LabelledValue[];
  readonly current: Omit<LabelledValue, 'key'> | null;
  readonly proposed: Omit<LabelledValue, 'key'> | null;
  readonly pieces: string | null;
  readonly tail: readonly LabelledValue[];
  readonly reason: { readonly label: string; readonly text: string } | null;
}

/** Everything about one request. */
export interface RequestDetailVM {
  readonly kind: 'server' | 'local';
  readonly id: string;
  readonly type: string;
  readonly title: string;
  readonly meta: string | null;
  readonly pill: PillRecord | null;
  readonly parkedLine: string | null;
  readonly problem: string | null;
  readonly problemReason: string | null;
  readonly progressTitle: string | null;
  readonly timeline: readonly TimelineEvent[];
  readonly routeNotes: readonly string[];
  readonly note: { readonly label: string; readonly text: string } | null;
  readonly withdraw: {
    readonly label: string;
    readonly hint: string | null;
    /** Asks once more. */
    readonly sheet: Readonly<Record<'title' | 'body' | 'confirm' | 'cancel', string>>;
    readonly expectedVersion: number;
  } | null;
  /** The employee has withdrawn it, and the server's word on that has not come. */
  readonly withdrawLine: string | null;
  readonly cancelConflict: string | null;
  readonly edit: { readonly label: string; readonly rowId: string } | null;
  readonly discard: { readonly label: string; readonly rowId: string } | null;
  readonly bonus: BonusSummaryVM | null;
  readonly details: {
    readonly title: string;
    readonly rows: readonly LabelledValue[];
    readonly files: readonly { readonly label: string; readonly fileId: string }[];
  } | null;
  readonly signedCopy: { readonly label: string; readonly fileId: string } | null;
  readonly signedDocument: { readonly label: string; readonly id: string } | null;
  readonly approvalRecord: { readonly label: string; readonly kind: 'leave' | 'claim' } | null;
  readonly decisions: { readonly title: string; readonly events: readonly TimelineEvent[] } | null;
  /** Of the activity for which a leave was taken. */
  readonly photos: LeavePhotosVM | null;
  readonly flag: PillRecord | null;
}
