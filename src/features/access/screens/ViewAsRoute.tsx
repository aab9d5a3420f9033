import { DockScrollView } from '@/ui/dock/DockScrollView';

import { ViewAsScreen } from './ViewAsScreen';

export const ViewAsRoute = () => <ViewAsScreen Scroll={DockScrollView} />;
