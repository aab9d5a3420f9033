import { memo, useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';

import { DockList } from '@/ui/dock/DockList';
import { TabPage } from '@/ui/dock/TabPage';
import { StateCard } from '@/ui/pulse/StateCard';
import { CardSlice } from '@/ui/shared/CardSlice';
import { Divider } from '@/ui/shared/Divider';
import { Row } from '@/ui/shared/Row';
import { TitleBar } from '@/ui/shared/TitleBar';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

import { realMarkReader } from '../markReader';
import type { InboxRow } from '../model/inboxRow';
import { useInbox } from '../model/useInbox';

/** The notifications on the phone. A tap marks one as read. */
export function InboxScreen() {
  const { t } = useTranslation();
  const { items, rowOf } = useInbox();
  const [reader] = useState(realMarkReader);
  const [read] = useState(() => (id: string) => reader.mark([id]));
  useEffect(() => reader.flush, [reader]);
  return (
    <TabPage>
      <DockList
        data={items}
        keyExtractor={({ id }) => id}
        ListHeaderComponent={<TitleBar title={t('common.inbox')} />}
        ListEmptyComponent={<StateCard icon="inbox" tone="blue" title={t('inbox.nothing_here_yet')} />}
        renderItem={({ item, index }) => (
          <Notification {...rowOf(item)} first={index === 0} last={index === items.length - 1} onRead={read} />
        )}
      />
    </TabPage>
  );
}

interface Props extends InboxRow {
  first: boolean;
  last: boolean;
  onRead: (id: string) => void;
}

const Notification = memo(function Notification({ id, title, meta, unread, first, last, onRead }: Props) {
  const { t } = useTranslation();
  return (
    <CardSlice first={first} last={last}>
      {!first && <Divider />}
      <Row
        tile="blue"
        icon="inbox"
        title={title}
        meta={meta}
        a11yExtra={unread ? t('inbox.unread') : null}
        target={unread ? id : null}
        onOpen={onRead}
        chevron={false}
        end={unread && <View {...hidden()} style={styles.dot} />}
      />
    </CardSlice>
  );
});

const styles = StyleSheet.create({
  dot: { width: 9, height: 9, borderRadius: 5, backgroundColor: tokens.brand.red },
});
