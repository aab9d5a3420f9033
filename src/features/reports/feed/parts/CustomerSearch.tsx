import type { ViewContext } from '@/core/format/viewContext';
import { SearchBox } from '@/ui/form/SearchBox';

interface Props {
  ctx: ViewContext;
  value: string;
  onChange: (text: string) => void;
}

/** By name, or by an account however it is written. */
export const CustomerSearch = ({ ctx, ...box }: Props) => (
  <SearchBox {...box} placeholder={ctx.t('ego.search_customer')} clearLabel={ctx.t('ego.clear_search')} />
);
