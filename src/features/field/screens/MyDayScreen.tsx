import { GreetingHeader } from '@/features/today/GreetingHeader';
import { clock } from '@/platform/clock/clock';
import { DockScrollView } from '@/ui/dock/DockScrollView';
import { TabPage } from '@/ui/dock/TabPage';

/** The home of people who work outside. */
export function MyDayScreen() {
  return (
    <TabPage>
      <DockScrollView>
        <GreetingHeader now={clock.now()} />
      </DockScrollView>
    </TabPage>
  );
}
