import { cardLogin } from './sign-in/cardLogin';
import { signOut } from './sign-out/signOut';

/** What screens use of the sign-in. */
export { changeCardPassword as changePassword } from './password/changeCardPassword';
export { fetchMe } from './sign-in/fetchMe';
export {
  abandonMigration,
  completeMigrationChange,
  confirmMigrationSwitch,
  migrateLegacySession,
} from './sign-in/legacyMigration';
export { signedOutCopy } from './sign-out/signedOutCopy';
export { signOut } from './sign-out/signOut';
export { hasOpenVisit, unsentCount } from './sign-out/unsentWork';

export const login = cardLogin;
export const logout = () => signOut({ confirmed: true });
