import { cut } from '@/core/format/cut';
import { TextArea } from '@/ui/form/TextArea';

interface Props {
  label: string;
  placeholder?: string;
  value: string;
  max: number;
  onChange: (text: string) => void;
}

/** Takes no more than `max`. The plain field lets one character more in, for a form that says "too long". */
export const LimitedText = ({ max, onChange, ...field }: Props) => (
  <TextArea {...field} maxLength={max} onChange={(text) => onChange(cut(text, max))} />
);
