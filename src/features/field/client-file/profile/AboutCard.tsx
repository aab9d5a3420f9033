import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { textOf } from '@/core/feature/parse';
import { isolateText } from '@/core/format/bidi';
import { Text } from '@/ui/text/Text';

import { Hint } from '../../kit/captions';
import { showCrmToast } from '../../kit/CrmToast';
import { FileCard } from '../../kit/FileCard';
import { look } from '../../kit/look';
import { TextLink } from '../../kit/TextLink';
import { whenLabel } from '../model/profileWords';
import { attrText, profileKeysFor } from '../profileKeys';
import { ProfileEditSheet } from '../sheets/ProfileEditSheet';
import type { CardProps } from './CardProps';

export function AboutCard({ ctx, p, clientId }: CardProps) {
  const { t } = ctx;
  const [isEditing, setEditing] = useState(false);
  const { kind, attrs } = p;
  const keys = [...profileKeysFor(kind, attrs), ...(kind === 'doctor' ? (['nearest_pharmacy'] as const) : [])];
  const [by, at] = [textOf(attrs['updated_by']), textOf(attrs['updated_at'])];
  const title = kind === 'doctor' ? 'about' : kind === 'pharmacy' ? 'aboutPharmacy' : 'aboutOther';

  function done(applied: boolean): void {
    setEditing(false);
    if (!applied) showCrmToast(t('clientProfile.pending'));
  }
  return (
    <FileCard
      icon={kind === 'pharmacy' ? 'storefront-outline' : 'person-outline'}
      title={t(`clientProfile.${title}`)}
      end={<TextLink tone="red" label={t('clientProfile.edit')} onPress={() => setEditing(true)} />}
    >
      {keys.map((key) => {
        const value = attrText(key, attrs[key], t);
        return (
          <View key={key} style={styles.line}>
            <Text variant="body" style={look.soft}>
              {t(`clientProfile.attr.${key}`)}
            </Text>
            <Text variant="body" weight={value ? 'semibold' : 'regular'} style={value ? look.name : look.soft}>
              {value ? isolateText(value) : t('clientProfile.notSet')}
            </Text>
          </View>
        );
      })}
      <Hint tone="amber" text={p.pending && t('clientProfile.pending')} />
      <Hint
        text={
          by && at
            ? t('clientProfile.lastChange', { name: isolateText(by), when: whenLabel(ctx, at) })
            : t('clientProfile.noChange')
        }
      />
      <ProfileEditSheet
        clientId={clientId}
        profile={p}
        visible={isEditing}
        onClose={() => setEditing(false)}
        onDone={done}
      />
    </FileCard>
  );
}

const styles = StyleSheet.create({ line: { flexDirection: 'row', justifyContent: 'space-between', gap: 16 } });
