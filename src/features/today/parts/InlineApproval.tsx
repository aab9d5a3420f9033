import { StyleSheet, View } from 'react-native';

import { rtlText } from '@/core/format/direction';
import { Pressed } from '@/ui/items/Pressed';
import { TodayAvatar } from '@/ui/people/TodayAvatar';
import { usePersonPhotoSources } from '@/ui/people/usePhotoSources';
import { PulseCta } from '@/ui/pulse/PulseCta';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { InlineApproval as InlineApprovalVM } from '../model/pulseVM';

interface Props {
  vm: InlineApprovalVM;
  viewDetails: string;
  onOpen: (target: string) => void;
}

/** The request to answer first. It decides nothing: both ways lead to the pages that do. */
export function InlineApproval({ vm, viewDetails, onOpen }: Props) {
  const { person, initials, title, meta, target, details } = vm;
  const photos = usePersonPhotoSources(person);
  return (
    <View style={styles.block}>
      <Pressed target={target} onOpen={onOpen} label={joinA11y(title, meta)}>
        {(pressed) => (
          <View style={[styles.person, pressed && styles.pressed]}>
            <TodayAvatar initials={initials} tone="stone" size={44} ring={2} dot={false} photos={photos} />
            <View style={styles.words}>
              <Text variant="body" weight="semibold" numberOfLines={2} style={styles.title}>
                {title}
              </Text>
              {meta ? (
                <Text variant="meta" numberOfLines={2} style={styles.meta}>
                  {meta}
                </Text>
              ) : null}
            </View>
          </View>
        )}
      </Pressed>
      {details && <PulseCta label={viewDetails} onPress={() => onOpen(details.target)} />}
    </View>
  );
}

const styles = StyleSheet.create({
  block: { gap: 12, paddingTop: 14, paddingHorizontal: 14, paddingBottom: 12 },
  person: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  pressed: { opacity: 0.7 },
  words: { flex: 1, minWidth: 0 },
  // a name in the other language must not turn the line around
  title: { ...rtlText, color: tokens.textColors.primary },
  meta: { ...rtlText, color: tokens.textColors.secondary },
});
