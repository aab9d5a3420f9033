import { Redirect, Stack } from 'expo-router';

import { useHeld } from '@/core/feature/useHeld';
import { REGULAR_HOME } from '@/features/founders/links';
import { useIsFounder } from '@/features/founders/useIsFounder';
import { pageLayout } from '@/ui/page/pageLayout';

import { ProtectedLayout } from '../boot/ProtectedLayout';

/** The founders' area, beside the regular tabs. */
export const FoundersLayout = () => (
  <ProtectedLayout>
    <ForFounders />
  </ProtectedLayout>
);

function ForFounders() {
  // behind the lock nobody is a founder, and the area has to be there afterwards
  const isFounder = useHeld(useIsFounder());
  if (!isFounder) return <Redirect href={REGULAR_HOME} />;
  return <Stack screenLayout={pageLayout} screenOptions={{ headerShown: false, gestureEnabled: false }} />;
}
