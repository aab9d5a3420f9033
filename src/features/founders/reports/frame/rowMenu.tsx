import { createContext, type PropsWithChildren, use, useMemo } from 'react';

import { LongPressMenuProvider, useLongPressOpener } from '../../menu/LongPressMenu';
import type { LongPressItem } from '../../menu/menuActions';
import type { ReportTarget } from '../saved/savedReport';
import { askContext } from './askContext';

/** What a row adds to its menu. Its own task takes the place of one that has the row's title. */
export type RowMenuExtra = Pick<LongPressItem, 'open' | 'openLabel' | 'extra' | 'task'>;

/** The opener of a row's menu, for `onLongPress`; nothing outside a report. */
export type RowMenu = (title: string, sub?: string | null, extra?: RowMenuExtra) => (() => void) | undefined;

type ItemOf = (title: string, sub?: string | null, extra?: RowMenuExtra) => LongPressItem;

const ItemContext = createContext<ItemOf | null>(null);

/** For rows inside the parts of a report's body. */
export function useReportRowMenu(): RowMenu {
  const itemOf = use(ItemContext);
  const open = useLongPressOpener();
  return (...row) => (itemOf && open ? () => open(itemOf(...row)) : undefined);
}

/** Around a report. `about`: what questions from its rows are about. */
export function RowMenus({ about, children }: PropsWithChildren<{ about: ReportTarget }>) {
  const { key, filters, period } = about;
  const itemOf = useMemo(
    (): ItemOf => (title, sub, extra) => ({
      title,
      sub,
      task: { title, due: 'tomorrow' },
      ask: { ctx: askContext({ key, filters, period }), label: title },
      ...extra,
    }),
    [key, filters, period],
  );
  return (
    <LongPressMenuProvider>
      <ItemContext value={itemOf}>{children}</ItemContext>
    </LongPressMenuProvider>
  );
}
