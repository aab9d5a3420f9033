import { cardLogin } from './cardLogin';
import { signOut } from './signOut';

/** What screens use of the sign-in. */
export { changeCardPassword as changePassword } from './changeCardPassword';
export { fetchMe } from './fetchMe';
export {
  abandonMigration,
  completeMigrationChange,
  confirmMigrationSwitch,
  migrateLegacySession,
} from './legacyMigration';
export { signedOutCopy } from './signedOutCopy';
export { signOut } from './signOut';
export { unsentCount } from './unsentWork';

export const login = cardLogin;
export const logout = () => signOut({ confirmed: true });
