import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { pageInset } from '@/ui/dock/pageInset';
import { TabPage } from '@/ui/dock/TabPage';
import { KeyboardAvoid } from '@/ui/form/KeyboardAvoid';
import { KeyboardScroll } from '@/ui/form/KeyboardScroll';
import { PullToRefresh } from '@/ui/list/PullToRefresh';
import { TitleBar, type TitleBarProps } from '@/ui/page/TitleBar';

interface Props extends TitleBarProps {
  /** The foot of the page, which rides above the keyboard. */
  bar?: ReactNode;
  children: ReactNode;
}

/** A page of a tab that takes the whole height: title, what is read, what is done about it. */
export function ReviewPage({ bar, children, ...title }: Props) {
  return (
    <TabPage>
      <KeyboardAvoid>
        <View style={styles.title}>
          <TitleBar {...title} />
        </View>
        <KeyboardScroll
          keyboardShouldPersistTaps="handled"
          keyboardDismissMode="on-drag"
          showsVerticalScrollIndicator={false}
          refreshControl={<PullToRefresh />}
          contentContainerStyle={styles.content}
        >
          {children}
        </KeyboardScroll>
        {bar}
      </KeyboardAvoid>
    </TabPage>
  );
}

const styles = StyleSheet.create({
  title: { paddingHorizontal: pageInset.paddingHorizontal, paddingTop: pageInset.paddingTop },
  content: { ...pageInset, flexGrow: 1, gap: 12, paddingBottom: 24 },
});
