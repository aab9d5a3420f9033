/*
 * Draws the alert that issueAlert derives from an order, and nothing when there is none; `detail`
 * is handed on to it.
 */
import type { PoOrder } from '../data/order';
import { Alert } from '../kit/Alert';
import { usePoCtx } from '../kit/usePoCtx';
import { issueAlert } from '../model/orderWords';

export function IssueAlert({ order, detail }: { order: PoOrder; detail?: boolean }) {
  const alert = issueAlert(usePoCtx(), order, detail);
  return alert && <Alert {...alert} icon={alert.info ? 'info' : 'alert'} />;
}
