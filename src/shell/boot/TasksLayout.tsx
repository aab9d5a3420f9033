import { PlainStack } from './PlainStack';
import { ProtectedLayout } from './ProtectedLayout';

/** Screens that take the whole phone, above the tabs. */
export function TasksLayout() {
  return (
    <ProtectedLayout>
      <PlainStack />
    </ProtectedLayout>
  );
}
