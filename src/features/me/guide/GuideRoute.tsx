import { DockScrollView } from '@/ui/dock/DockScrollView';

import type { ScrollBuilder } from '../MeFrame';
import { GuideScreen } from './GuideScreen';

const scroll: ScrollBuilder = (parts) => <DockScrollView {...parts} />;

export const GuideRoute = () => <GuideScreen scroll={scroll} />;
