import { Redirect } from 'expo-router';

import { MYDAY_PATH } from '../../links';

/** Where the tab of calls used to be. */
export const CallTabStub = () => <Redirect href={MYDAY_PATH} />;
