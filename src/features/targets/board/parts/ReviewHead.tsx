import { View } from 'react-native';

import { GhostButton } from '@/ui/button/GhostButton';
import { ErrorBanner } from '@/ui/status/ErrorBanner';
import { Note } from '@/ui/status/Note';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { ReviewView } from '../model/reviewVM';
import { TotalCard } from './TotalCard';

/** What a change is, what is wrong with it, and the sum that it leads to. */
export const ReviewHead = ({ view, onRetry }: { view: ReviewView; onRetry: () => void }) => (
  <View style={{ gap: 10 }}>
    <View>
      <Text variant="heading" accessibilityRole="header" style={{ color: tokens.textColors.primary }}>
        {view.title}
      </Text>
      <Text variant="meta" style={{ color: tokens.textColors.secondary }}>
        {view.subtitle}
      </Text>
    </View>
    {view.saved && <Note tone="success" text={view.saved} />}
    {view.error && <ErrorBanner text={view.error} />}
    {view.floor.length > 0 && <Note tone="warning" lines={view.floor} />}
    {view.unsaved && <Note tone="warning" text={view.unsaved} />}
    {view.refreshed && <Note text={view.refreshed} />}
    {view.nothing && <Note tone="ended" text={view.nothing} />}
    {view.total && <TotalCard {...view.total} line={view.scope} />}
    {view.retry && <GhostButton label={view.retry} onPress={onRetry} />}
  </View>
);
