import { DesignerSection } from '@/features/design/DesignerSection';

import type { SectionProps } from './sectionProps';

export const StudioSection = ({ view: { act } }: SectionProps) => <DesignerSection onOpen={act.open} />;
