import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Nav } from '@/core/feature/useNav';
import type { ViewContext } from '@/core/format/viewContext';
import { TaskFrame } from '@/ui/page/TaskFrame';
import { ErrorBanner } from '@/ui/status/ErrorBanner';

interface Props {
  base: { readonly ctx: ViewContext; readonly nav: Nav };
  title: string;
  banner?: string | null;
  bar?: ReactNode;
  children: ReactNode;
}

export const FormPage = ({ base: { ctx, nav }, title, banner, bar, children }: Props) => (
  <TaskFrame title={title} onBack={nav.back} backLabel={ctx.t('common.back')} bar={bar} page={banner}>
    <View style={styles.column}>
      {banner ? <ErrorBanner text={banner} /> : null}
      {children}
    </View>
  </TaskFrame>
);

const styles = StyleSheet.create({ column: { gap: 16 } });
