import type { Reporter } from './port';

const nothing = () => undefined;

/** No crash service is connected yet: everything that the app would report ends here. */
export const reporter: Reporter = {
  enabled: false,
  error: nothing,
  message: nothing,
  breadcrumb: nothing,
  setUser: nothing,
  ignoreCaught: nothing,
};
