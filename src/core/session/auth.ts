import { cardLogin } from './cardLogin';
import { signOut } from './signOut';

/** What screens and the start-up use of the sign-in. */
export { changeCardPassword as changePassword } from './changeCardPassword';
export { fetchMe } from './fetchMe';
export {
  abandonMigration,
  completeMigrationChange,
  confirmMigrationSwitch,
  migrateLegacySession,
} from './legacyMigration';
export { registerDevice } from './registerDevice';
export { signedOutCopy } from './signedOutCopy';
export { signOut } from './signOut';
export { refreshAccessToken } from './tokenRefresh';
export { unlockWithPassword } from './unlockWithPassword';
export { sendNow, unsentCount } from './unsentWork';

export const login = cardLogin;
export const logout = () => signOut({ confirmed: true });
