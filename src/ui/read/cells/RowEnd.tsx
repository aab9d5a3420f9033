import { Chevron } from '@/ui/list/Chevron';
import { rowAffordance } from '@/ui/list/Row';

/** The arrow of a row that leads somewhere. */
export const RowEnd = ({ target }: { target: string | null }) => (rowAffordance(target).chevron ? <Chevron /> : null);
