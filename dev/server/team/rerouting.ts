import type { State } from '../area';
import { type Request, approversOf, askApprovers, isWaiting, openStep, publish, requestsOf } from '../requests/request';

/** Makes a change of managers or rules, and hands the waiting requests to those who decide them now. */
export function rerouting(state: State, change: () => void): void {
  function decidersOf(request: Request): string[] {
    const step = openStep(request);
    return step ? approversOf(state, request, step).map(({ id }) => id) : [];
  }
  const waiting = [...requestsOf(state).values()].filter(isWaiting).map((each) => [each, decidersOf(each)] as const);
  change();
  for (const [request, before] of waiting) {
    if (before.join() === decidersOf(request).join()) continue;
    for (const id of before) state.collections.remove('approvals', id, request.id);
    const handedOn = { ...request, version: request.version + 1 };
    publish(state, handedOn);
    askApprovers(state, handedOn);
  }
}
