import { useState } from 'react';
import { View } from 'react-native';

import type { Point } from '@/core/format/metresBetween';
import { useT } from '@/core/lang/useT';

import { CoordsField, placeIn } from '../../client-file/CoordsField';
import { Hint } from '../../kit/captions';
import { FilterChip } from '../../kit/FilterChip';
import { look } from '../../kit/look';
import { TextLink } from '../../kit/TextLink';
import { formatCoords } from '../model/changeWords';

/** The pin that an approver sets in place of the one that was asked for. `text` is null while the panel is closed. */
export function useCorrection() {
  const [text, setText] = useState<string | null>(null);
  const location = placeIn(text ?? '') ?? undefined;
  return { text, setText, location, isUnreadable: Boolean(text?.trim()) && !location };
}

interface Props {
  correction: ReturnType<typeof useCorrection>;
  rep: Point | null;
  photo: Point | null;
}

export function SetLocationPanel({ correction: { text, setText }, rep, photo }: Props) {
  const t = useT();
  const isOpen = text !== null;
  return (
    <>
      <TextLink
        icon="locate-outline"
        label={t('approval.setLocation')}
        open={isOpen}
        onPress={() => setText(isOpen ? null : '')}
      />
      {isOpen && (
        <>
          <Hint text={t('approval.setLocationHint')} />
          <View style={look.wrap}>
            {rep && (
              <FilterChip role="button" label={t('approval.legendRep')} onPress={() => setText(formatCoords(rep))} />
            )}
            {photo && (
              <FilterChip
                role="button"
                label={t('approval.legendPhoto')}
                onPress={() => setText(formatCoords(photo))}
              />
            )}
          </View>
          <CoordsField text={text} onText={setText} />
        </>
      )}
    </>
  );
}
