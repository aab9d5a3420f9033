import { dockScroll } from '@/ui/looks/me/dockScroll';

import { GuideScreen } from './GuideScreen';

export const GuideRoute = () => <GuideScreen scroll={dockScroll} />;
