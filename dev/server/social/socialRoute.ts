import { signedIn } from '../http/route';
import { served } from '../http/served';

export const SOCIAL = 'social.studio';

/** A route of the desk. For everybody else it does not exist. */
export const socialRoute: typeof signedIn = (...route) => served(SOCIAL, signedIn(...route));
