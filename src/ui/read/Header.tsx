import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { tx, type ViewContext } from '@/core/format/viewContext';
import { TitleBar } from '@/ui/page/TitleBar';

interface Props {
  ctx: ViewContext;
  title: string;
  onBack?: () => void;
  /** At the end of the title's line. */
  trailing?: ReactNode;
  /** Filters and switches, which stay in view while the list scrolls. */
  children?: ReactNode;
}

/** The head of a read screen. */
export function Header({ ctx, title, onBack, trailing, children }: Props) {
  return (
    <View style={styles.head}>
      <TitleBar title={title} onBack={onBack} backLabel={tx(ctx, 'common.back') ?? ''} trailing={trailing} />
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ head: { gap: 8, paddingHorizontal: 16, paddingBottom: 8 } });
