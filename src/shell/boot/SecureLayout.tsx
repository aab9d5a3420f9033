import { PlainStack } from './PlainStack';
import { ProtectedLayout } from './ProtectedLayout';

/** Payslips and documents. Each of their screens also marks itself as sensitive. */
export function SecureLayout() {
  return (
    <ProtectedLayout>
      <PlainStack />
    </ProtectedLayout>
  );
}
