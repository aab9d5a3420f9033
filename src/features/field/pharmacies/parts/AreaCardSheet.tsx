/*
 * Shows one area card in a sheet that slides up while vm is set and away once it is null. The card
 * drawn is vm or, during the closing slide, the last one held, and onClosed lets go of it when the
 * slide is over. The facts form one accessible element read out as card.a11y, with the buttons
 * outside it so that each can be reached by itself. The buttons get no reason here, so one that is
 * off is read by its label alone.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { PulseSheet } from '@/ui/sheet/PulseSheet';
import { SheetBody } from '@/ui/sheet/SheetBody';
import { Figure } from '@/ui/text/Figure';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { AreaCardModel } from '../model/areaCardVM';
import { ActionButtons } from './ActionsRow';
import { look } from './look';
import { Tags } from './TagPill';

/** A pharmacy nearby that nobody serves yet. Null closes the sheet. */
export function AreaCardSheet({ vm, onClose }: { vm: AreaCardModel | null; onClose: () => void }) {
  // it keeps its card while it slides away
  const [held, setHeld] = useState(vm);
  // Setting state while rendering makes React run this component again before it draws the
  // children, so no frame shows the old card. The comparison with held ends the loop: on the
  // second pass both are the same object.
  if (vm && vm !== held) setHeld(vm);
  const card = vm ?? held;
  return (
    <PulseSheet visible={vm !== null} accessibilityLabel={card?.title} onClose={onClose} onClosed={() => setHeld(null)}>
      {card && (
        <SheetBody>
          <View accessible accessibilityLabel={card.a11y} style={styles.facts}>
            <Text variant="sheetTitle" accessibilityRole="header" style={look.ink}>
              {card.title}
            </Text>
            {card.meta && (
              <Text variant="meta" numberOfLines={2} style={look.soft}>
                {card.meta}
              </Text>
            )}
            <Tags tags={card.tags} />
            {card.figure && (
              <View style={styles.box}>
                <Figure size={28} color={tokens.textColors.primary}>
                  {card.figure}
                </Figure>
                <Text variant="caption" style={look.soft}>
                  {card.unit}
                </Text>
              </View>
            )}
            {[card.lastOrder, card.reps].map(
              (line) =>
                line && (
                  <Text key={line} variant="meta" style={look.soft}>
                    {line}
                  </Text>
                ),
            )}
          </View>
          {card.actions.length > 0 && (
            <View style={styles.actions}>
              <ActionButtons actions={card.actions} why={null} />
            </View>
          )}
        </SheetBody>
      )}
    </PulseSheet>
  );
}

const styles = StyleSheet.create({
  facts: { gap: 10 },
  box: { padding: 14, borderRadius: 16, backgroundColor: tokens.surfaces.sunken },
  actions: { flexDirection: 'row', gap: 8 },
});
