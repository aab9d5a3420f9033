import { StyleSheet, View } from 'react-native';

import { PulseCta } from '@/ui/button/PulseCta';
import { TodayAvatar } from '@/ui/people/TodayAvatar';
import { usePersonPhotoSources } from '@/ui/people/usePhotoSources';
import { Pressed } from '@/ui/read/cells/Pressed';
import { joinA11y } from '@/ui/text/joinA11y';

import type { InlineApproval as InlineApprovalVM } from '../model/pulseVM';
import { RowWords } from './RowShell';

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
            <RowWords title={title} meta={meta} />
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
});
