import { Chevron } from '@/ui/shared/Chevron';
import { rowAffordance } from '@/ui/shared/Row';

/** The arrow of a row that leads somewhere. */
export const RowEnd = ({ target }: { target: string | null }) => (rowAffordance(target).chevron ? <Chevron /> : null);
