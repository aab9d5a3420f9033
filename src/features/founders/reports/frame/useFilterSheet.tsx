import { type ReactNode, useState } from 'react';

import { OptionSheet } from '@/ui/sheet/OptionSheet';

export interface ReportFilter {
  /** As the report's filters call it. */
  readonly name: string;
  readonly title: string;
  /** The one that stands for no filter has an empty key. */
  readonly options: readonly { readonly key: string; readonly label: string }[];
  readonly chosen: string;
}

/** One sheet for all filters of a report that are chosen from a list. */
export function useFilterSheet(
  filters: readonly ReportFilter[],
  onChoose: (name: string, key: string) => void,
): { readonly open: (name: string) => void; readonly sheet: ReactNode } {
  const [{ name, isOpen }, setOpened] = useState({ name: '', isOpen: false });
  const filter = filters.find((each) => each.name === name);
  // the sheet keeps its list while it slides away
  const close = () => setOpened({ name, isOpen: false });
  return {
    open: (wanted) => setOpened({ name: wanted, isOpen: true }),
    sheet: filter && (
      <OptionSheet
        visible={isOpen}
        title={filter.title}
        options={filter.options.map(({ key, label }) => ({
          key,
          label,
          count: null,
          selected: key === filter.chosen,
        }))}
        onChoose={(key) => {
          onChoose(name, key);
          close();
        }}
        onClose={close}
      />
    ),
  };
}
