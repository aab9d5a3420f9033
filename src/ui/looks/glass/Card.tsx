import { View, type ViewProps } from 'react-native';

import { cn } from '@/ui/theme/cn';

/** A plain card for screens that are styled with class names. */
export const Card = ({ className, ...view }: ViewProps & { className?: string }) => (
  <View {...view} className={cn('rounded-3xl border border-surface-muted bg-surface p-5', className)} />
);
