import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { mayDecideHr } from '@/core/feature/todayVariant';
import { useNav } from '@/core/feature/useNav';
import { fetchFileUrl } from '@/core/net/fetchFileUrl';
import { SIGNATURE_PATH } from '@/features/documents/links';
import { filePath } from '@/ui/files/filePath';
import { READING_MS, useDoubleTap } from '@/ui/page/useDoubleTap';

import { type Decision, type DecisionState, reasonFailure } from '../data/decisionState';
import type { InboxBootstrap } from '../data/inboxBootstrap';
import { markInboxReadByRef } from '../data/markReader';
import type { useInbox } from '../data/useInbox';
import { APPROVALS_PATH } from '../links';
import type { OwnerStepVM } from '../model/ownerReviewVM';
import { isRegistered } from '../model/register';
import { useDecide } from './useDecide';
import { useDocumentNo } from './useDocumentNo';
import type { useReview } from './useReview';
import { useSigning } from './useSigning';

/** Their approvals may carry a note for the requester. */
const NOTE_ON_APPROVE_TYPES: ReadonlySet<string> = new Set(['leave', 'reimbursement', 'hr_request', 'team_request']);

interface Reviewed {
  readonly type: string;
  readonly id: string;
  readonly data: InboxBootstrap;
  readonly inbox: ReturnType<typeof useInbox>;
  readonly review: ReturnType<typeof useReview>;
}

/** The sheet that is open. One whose reason the server has refused opens again, since it has to be mended there. */
function useSheet(state: DecisionState, rejectOpen: boolean) {
  const refused = state.kind === 'failed' && reasonFailure(state) ? state : null;
  const [sheet, setSheet] = useState<Decision | null>(rejectOpen ? 'reject' : (refused?.decision ?? null));
  const [seen, see] = useState(refused?.rowId);
  if (refused?.rowId !== seen) {
    see(refused?.rowId);
    if (refused) setSheet(refused.decision);
  }
  return [sheet, setSheet] as const;
}

/** Each press puts other buttons under the finger, on a slow phone or line only after a while: the time counts from then. */
function useBarTaps(buttons: string) {
  const taps = useDoubleTap();
  const isPressed = useRef(false);
  const onChange = useEffectEvent((_buttons: string) => {
    if (isPressed.current) taps.moved();
  });
  useEffect(() => onChange(buttons), [buttons]);
  const willChange = () => {
    isPressed.current = true;
  };
  return {
    ...taps,
    willChange,
    pressed(): void {
      willChange();
      taps.moved();
    },
  };
}

/** How the owner has the days of a leave paid: what he has tapped, else what was decided before, else the rules. */
function usePay(owner: OwnerStepVM | null, before: string | null) {
  // only his tap is kept: the request, and with it what was decided, may still be on its way
  const [tapped, setPay] = useState<string | null>(null);
  const offered = owner?.pay.map(({ key }) => key) ?? [];
  return [[tapped, before, 'rules'].find((key) => key !== null && offered.includes(key)) ?? null, setPay] as const;
}

/** All that an approver can do on the review of a request. */
export function useReviewActions({ type, id, data, inbox, review }: Reviewed) {
  const { online, inert, pullApprovals } = inbox;
  const { vm, state, item, latest } = review;
  const { open, replace, back } = useNav(inert, APPROVALS_PATH);
  const decide = useDecide({ item, state, latest, ports: inbox.decide, online, inert });
  const leadToSignature = () => open(SIGNATURE_PATH);
  const { signing, sign } = useSigning(leadToSignature);
  const [sheet, setSheet] = useSheet(state, inbox.rejectOpen);
  // what has changed under an open sheet is read before it is decided on; the words typed there stay
  const version = item?.version;
  const [read, setRead] = useState(version);
  const [isOvertaken, setOvertaken] = useState(false);
  if (version !== read) {
    setRead(version);
    if (read !== undefined && sheet) {
      setSheet(null);
      setOvertaken(true);
    }
  }
  if (sheet && isOvertaken) setOvertaken(false);
  const taps = useBarTaps(`${vm.bar.kind} ${sheet}`);
  const [fetching, setFetching] = useState<'no' | 'now' | 'failed'>('no');

  const mayApprove = (vm.bar.kind === 'decide' && vm.bar.approve !== null) || vm.reapprove !== null;
  const wantsNumber = mayDecideHr(data.variant) && isRegistered(type) && (mayApprove || state.kind === 'failed');
  const documentNo = useDocumentNo(wantsNumber, online && !inert, state.kind);

  const [pay, setPay] = usePay(vm.owner, item?.detail?.owner.payChoice ?? null);

  useEffect(() => {
    if (!inert) markInboxReadByRef(`${type}:${id}`);
  }, [inert, type, id]);

  // the lists and the counts shall know as well who was faster
  const isLate = state.kind === 'already_decided';
  const refresh = useEffectEvent(inbox.refresh);
  useEffect(() => {
    if (isLate) void refresh();
  }, [isLate]);

  /** The owner's approval stands on a paper, and needs his signature first. */
  function giveApproval(note = ''): void {
    const options = { note, documentNo: documentNo.toSend, pay };
    if (vm.owner) void sign(() => decide.approve(options));
    else decide.approve(options);
  }

  async function fetchAgain(): Promise<void> {
    setFetching('now');
    const found = await review.load();
    setFetching(found === 'unreachable' ? 'failed' : 'no');
    if (found === 'unreachable') return;
    decide.dropOutdated();
    void pullApprovals();
  }

  return {
    sheet,
    documentNo,
    pay,
    busy: signing || fetching === 'now',
    /** What went wrong on the phone; the server's answers are in the view-model. */
    problemKeys: [
      decide.isLost && ('inbox.decision_not_kept' as const),
      fetching === 'failed' && ('inbox.server_not_reached' as const),
      isOvertaken && !vm.banner && ('inbox.this_request_changed' as const),
    ].filter((key) => key !== false),
    back,
    open,
    setPay,
    goOn: (path: string): void => replace(path),
    closeSheet: (): void => setSheet(null),
    /** Some approvals are made with one tap, others have something to add. */
    startApproval(): void {
      const isSecond = taps.isSecond();
      taps.pressed();
      if (NOTE_ON_APPROVE_TYPES.has(type) || documentNo.shown) setSheet('approve');
      else if (!isSecond) giveApproval();
    },
    startRejection(): void {
      taps.pressed();
      setSheet('reject');
    },
    confirmApproval(note: string): void {
      if (taps.isSecond()) return;
      taps.pressed();
      setSheet(null);
      giveApproval(note);
    },
    confirmRejection(reason: string): void {
      if (taps.isSecond()) return;
      taps.pressed();
      setSheet(null);
      decide.reject(reason, vm.owner?.rejectOptional === true);
    },
    reapprove(reason: string): void {
      taps.pressed();
      decide.reapprove(reason, documentNo.toSend);
    },
    fetchAgain: (): void => void fetchAgain(),
    undo(): void {
      if (taps.isSecond(READING_MS)) return;
      taps.pressed();
      decide.undo();
    },
    acknowledge(): void {
      if (vm.bar.kind !== 'ok' || taps.isSecond(READING_MS)) return;
      if (vm.bar.action === 'refresh') {
        taps.willChange();
        return void fetchAgain();
      }
      decide.acknowledge();
      if (vm.signatureMissing) leadToSignature();
      else if (vm.bar.action === 'back' || review.isGone) back();
    },
    async openFile(fileId: string, label: string): Promise<void> {
      if (inert) return;
      const isThere = (await fetchFileUrl(fileId)) !== null;
      review.setFileError(!isThere);
      if (isThere) open(filePath(fileId, label));
    },
  };
}
