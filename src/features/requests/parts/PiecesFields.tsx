import { StyleSheet, View } from 'react-native';

import { pick } from '@/core/format/names';
import { wholeInput } from '@/core/format/typed';
import type { ViewContext } from '@/core/format/viewContext';
import { TextLine } from '@/ui/form/TextLine';
import { AroundField } from '@/ui/form/useFieldA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { type InvoiceDraft, piecesValue } from '../data/invoice';
import { productName } from '../data/invoiceProducts';
import type { InvoiceProducts } from '../data/useInvoiceProducts';

interface Props extends Pick<InvoiceProducts, 'products' | 'isOffered'> {
  ctx: ViewContext;
  pieces: InvoiceDraft['pieces'];
  onChange: (pieces: InvoiceDraft['pieces']) => void;
}

/** How many pieces of each product are on the invoice. */
export const PiecesFields = ({ ctx: { t, lang }, products, isOffered, pieces, onChange }: Props) => (
  // one of them is needed, and not each
  <AroundField value={NOT_REQUIRED}>
    <View style={styles.card}>
      {products.map((product, at) => {
        const { key } = product;
        const [name, typed] = [productName(product, lang), pieces[key] ?? ''];
        return (
          <View key={key} style={[styles.row, at > 0 && styles.next]}>
            <View style={styles.words}>
              <Text variant="body" weight="semibold" style={styles.name}>
                {name}
              </Text>
              {isOffered(key) ? null : (
                <Text variant="caption" style={styles.note}>
                  {t('osi.not_offered')}
                </Text>
              )}
            </View>
            <View style={styles.field}>
              <TextLine
                label={t('osi.pieces_of', { item: pick(product.name, lang) || product.skuCode })}
                value={typed}
                placeholder="0"
                keyboardType="number-pad"
                maxFontSizeMultiplier={1.4}
                maxLength={12}
                invalid={Boolean(typed) && piecesValue(typed) === null}
                onChange={(text) => onChange({ ...pieces, [key]: wholeInput(text) })}
              />
            </View>
          </View>
        );
      })}
    </View>
  </AroundField>
);

const NOT_REQUIRED = {};

const { textColors, surfaces, line } = tokens;
const styles = StyleSheet.create({
  card: { paddingHorizontal: 14, borderRadius: 16, backgroundColor: surfaces.card },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 6 },
  next: { borderTopWidth: 1, borderTopColor: line.hair },
  words: { flex: 1 },
  field: { width: 92 },
  name: { color: textColors.primary },
  note: { color: textColors.warningInk },
});
