import type { ReactNode } from 'react';
import { View } from 'react-native';

import { useNav } from '@/core/feature/useNav';
import { useT } from '@/core/lang/useT';
import { TaskFrame } from '@/ui/page/TaskFrame';

import { layout } from '../../kit/layout';

interface Props {
  title?: string;
  /** Stays under the title. */
  top?: ReactNode;
  bar?: ReactNode;
  children: ReactNode;
}

export function ReviewFrame({ children, ...frame }: Props) {
  const t = useT();
  const { back } = useNav();
  return (
    <TaskFrame {...frame} onBack={back} backLabel={t('common.back')}>
      <View style={layout.page}>{children}</View>
    </TaskFrame>
  );
}
