import { dockScroll } from '@/ui/me/dockScroll';

import { GuideScreen } from './GuideScreen';

export const GuideRoute = () => <GuideScreen scroll={dockScroll} />;
