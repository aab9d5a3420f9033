import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { Card } from '@/ui/list/Card';
import { Divider } from '@/ui/list/Divider';
import { Row } from '@/ui/list/Row';
import { SectionTitle } from '@/ui/list/SectionTitle';
import { PulseSheet } from '@/ui/sheet/PulseSheet';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { ShortcutCard } from '../slots';
import type { ShortcutGroup } from './catalogue';

interface Props {
  visible: boolean;
  groups: readonly ShortcutGroup[];
  pinned: ReadonlySet<string>;
  onClose: () => void;
  onPick: (card: ShortcutCard) => void;
}

/** All that can stand in a slot. */
export function ShortcutPicker({ visible, groups, pinned, onClose, onPick }: Props) {
  const t = useT();
  const title = t('shortcuts.pick');
  return (
    <PulseSheet
      visible={visible}
      scroll
      onClose={onClose}
      accessibilityLabel={title}
      header={
        <Text variant="sheetTitle" accessibilityRole="header" style={styles.title}>
          {title}
        </Text>
      }
    >
      <View style={styles.body}>
        {groups.map((group) => (
          <View key={group.key}>
            <SectionTitle title={group.title} />
            <Card>
              {group.cards.map((card, at) => (
                <Fragment key={card.key}>
                  {at > 0 && <Divider />}
                  <Row
                    tile={card.tone}
                    icon={card.icon}
                    title={card.title}
                    target={card.key}
                    onOpen={() => onPick(card)}
                    end={
                      pinned.has(card.key) && <LeaveIcon name="check" size={18} color={tokens.textColors.successInk} />
                    }
                    chevron={false}
                  />
                </Fragment>
              ))}
            </Card>
          </View>
        ))}
      </View>
    </PulseSheet>
  );
}

const styles = StyleSheet.create({
  title: { color: tokens.textColors.primary },
  body: { paddingHorizontal: 16, paddingBottom: 16 },
});
