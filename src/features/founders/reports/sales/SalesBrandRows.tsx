/*
 * Maps the brands of a sales report onto ranked rows. A tap passes the row's info to the caller,
 * and a long press opens a menu that repeats the figures and may lead to the brand's products. The
 * component holds no state; what happens on a tap is up to its caller.
 */
import { joinCopy, text } from '../../copy/copy';
import type { ReportInfo } from '../../copy/figures';
import { useBoardCopy } from '../../copy/useBoardCopy';
import { useReportRowMenu } from '../frame/rowMenu';
import { RankedList } from '../parts/RankedList';
import type { BrandVM } from './view';

interface Props {
  rows: readonly BrandVM[];
  onInfo: (info: ReportInfo) => void;
  /** Opens a brand's products. */
  onProducts?: (brandId: string, name: string) => void;
}

export function SalesBrandRows({ rows, onInfo, onProducts }: Props) {
  const { t, r } = useBoardCopy();
  const menu = useReportRowMenu();
  function menuOf({ name, value, delta, target, brandId }: BrandVM) {
    const sub = joinCopy([text(value), delta && text(delta.text), target?.text]);
    // The entry needs both a handler and a brand id. Without either one the menu gets no extra
    // entries.
    const products = onProducts &&
      brandId && {
        key: 'products',
        icon: 'box' as const,
        label: t('founders.lp_products'),
        onPress: () => onProducts(brandId, name),
      };
    return menu(name, r(sub), products ? { extra: [products] } : {});
  }
  return (
    <RankedList
      rows={rows.map((row) => ({
        key: row.key,
        title: row.name,
        sub: r(row.target?.text),
        value: row.value,
        delta: row.delta,
        pct: row.pct,
        tone: row.target?.tone === 'down' ? 'down' : null,
        // The info was made with the row in the view, so the sheet and the row tell the same
        // figures.
        onPress: () => onInfo(row.info),
        onLongPress: menuOf(row),
      }))}
    />
  );
}
