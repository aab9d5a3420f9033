/*
 * Lays out one list entry: texts in the middle, slots at both ends, and a badge beside or under
 * the texts. The same content goes into a pressable row when onPress is given and into a plain
 * view otherwise.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { PressRow } from '@/ui/list/PressRow';
import { joinA11y } from '@/ui/text/joinA11y';

import type { Toned } from '../model/tone';
import { Badge } from './Badge';
import { box } from './look';
import { type Ink, Meta, PoText } from './PoText';

interface Props {
  title: string;
  /**
   * Null or empty text takes no line, because Meta then renders nothing.
   */
  sub?: string | null;
  subInk?: Ink;
  badge?: Toned | null;
  /** The badge stands under the texts, where they need the whole width. */
  badgeBelow?: boolean;
  leading?: ReactNode;
  trailing?: ReactNode;
  onPress?: () => void;
}

export function ListLine({
  title,
  sub,
  subInk = 'secondary',
  badge,
  badgeBelow = false,
  leading,
  trailing,
  onPress,
}: Props) {
  const content = (
    <>
      {leading}
      <View style={[box.grow, styles.texts]}>
        <PoText variant="label" weight="semibold">
          {title}
        </PoText>
        <Meta variant="caption" ink={subInk}>
          {sub}
        </Meta>
        {badge && badgeBelow && (
          <View style={box.wrap}>
            <Badge {...badge} />
          </View>
        )}
      </View>
      {badge && !badgeBelow && (
        <View>
          <Badge {...badge} />
        </View>
      )}
      {trailing}
    </>
  );
  // The row's label is joined from title, sub and badge, so anything that only leading or trailing
  // shows has to be said in one of those.
  return onPress ? (
    <PressRow accessibilityLabel={joinA11y(title, sub, badge?.text)} onPress={onPress} style={[box.row, styles.line]}>
      {content}
    </PressRow>
  ) : (
    <View style={[box.row, styles.line]}>{content}</View>
  );
}

const styles = StyleSheet.create({ line: { minHeight: 44 }, texts: { gap: 2 } });
