import '@/core/lang/pluralRules'; // before any text
import { coldBootRtlCheck, showStoredLanguage } from '@/core/lang/language';
import '@/core/launch/launchMetrics'; // its clock starts now
import { reportPreviousLaunch } from '@/core/report/blackbox';
import { splash } from '@/platform/splash/splash';

import { installAreas } from '../areas';
import { connectCore } from './connectCore';
import { followForeground } from './foregroundHide';
import { splashFailsafe } from './splashFailsafe';

void splash.keep().catch(() => undefined); // until something of the app has been drawn
splashFailsafe.start();
followForeground();

reportPreviousLaunch();
installAreas();
connectCore();
showStoredLanguage();
void coldBootRtlCheck();
