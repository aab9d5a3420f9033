/*
 * Lays out a news page: a title bar with an optional header that stays in place, and below it the
 * content, which brings its own scroll view.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { TabPage } from '@/ui/dock/TabPage';
import { TitleBar } from '@/ui/page/TitleBar';

interface Props {
  title: string;
  onBack: () => void;
  trailing?: ReactNode;
  /** Stays under the title. */
  header?: ReactNode;
  /** What scrolls. */
  children: ReactNode;
}

/**
 * Whatever is not taken out by name here goes on to `TitleBar`, so a new prop meant for the frame
 * has to be listed beside `header`.
 */
export function NewsFrame({ header, children, ...bar }: Props) {
  const t = useT();
  return (
    <TabPage>
      <View style={styles.top}>
        <TitleBar {...bar} backLabel={t('common.back')} />
        {header}
      </View>
      {children}
    </TabPage>
  );
}

const styles = StyleSheet.create({ top: { gap: 10, paddingHorizontal: 16, paddingBottom: 8 } });
