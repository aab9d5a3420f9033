import { View } from 'react-native';

import { lookUp } from '@/core/feature/lookUp';
import { Text } from '@/ui/text/Text';
import { cn } from '@/ui/theme/cn';

const AMBER = ['bg-amber-100', 'text-amber-800'] as const;
const ZINC = ['bg-zinc-200', 'text-zinc-700'] as const;
const COLOURS = {
  owner: ['bg-violet-100', 'text-violet-800'],
  admin: ['bg-indigo-100', 'text-indigo-800'],
  supervisor: ['bg-emerald-100', 'text-emerald-800'],
  team_leader: ['bg-teal-100', 'text-teal-800'],
  hr_manager: ['bg-rose-100', 'text-rose-800'],
  rep: AMBER,
  medical_rep: AMBER,
  read_only: ZINC,
} as const;

interface Props {
  code: string;
  label?: string;
  size?: 'sm' | 'md';
}

export function RoleBadge({ code, label, size = 'sm' }: Props) {
  const [fill, ink] = lookUp(COLOURS, code) ?? ZINC;
  return (
    <View className={cn('self-start rounded-full', size === 'md' ? 'px-3 py-1' : 'px-2 py-0.5', fill)}>
      <Text
        variant={size === 'md' ? 'caption' : 'micro'}
        weight="semibold"
        className={cn('tracking-wider uppercase', ink)}
      >
        {label || code.replaceAll('_', ' ')}
      </Text>
    </View>
  );
}
