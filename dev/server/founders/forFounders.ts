import { mayWrite } from '../auth/caller';
import { refuse } from '../http/refuse';
import { signedIn } from '../http/route';

/** For everybody else, and for somebody who looks at the app as a founder, the path does not exist. */
export const forFounders: typeof signedIn = (method, path, answer) =>
  signedIn(
    method,
    path,
    (ask, params) => {
      const { caller } = ask;
      if (!caller.person.founder || caller.viewing) return refuse(404, 'not_found');
      if (method !== 'GET') mayWrite(caller);
      return answer(ask, params);
    },
    { reads: true },
  );
