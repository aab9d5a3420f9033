import type { Answer, Ask, Route } from '../area';
import type { Caller } from '../auth/caller';
import { refuse } from '../http/refuse';
import { signedIn } from '../http/route';
import { isHr, isOwner } from '../people';

const ROOT = '/functions/v1/app-hr';

/** A route of the console that only HR and the owner may call. What it gives is the answer's `data`. */
export const forHr = (
  method: string,
  path: string,
  answer: (ask: Ask & { readonly caller: Caller }, id: string) => unknown,
): Route =>
  signedIn<`${string}:id`>(method, `${ROOT}${path}` as `${string}:id`, (ask, { id }): Answer => {
    const { person } = ask.caller;
    if (!isHr(person) && !isOwner(person)) refuse(403, 'forbidden');
    return { body: { data: answer(ask, id) ?? null } };
  });
