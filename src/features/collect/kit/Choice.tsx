import { Chips } from '@/ui/form/Chips';

interface Props<Value extends string> {
  label: string;
  values: readonly Value[];
  value: Value | null;
  textOf: (value: Value) => string;
  onChange: (value: Value) => void;
}

/** One of a few words. */
export const Choice = <Value extends string>({ label, values, value, textOf: labelOf, onChange }: Props<Value>) => (
  <Chips
    a11yLabel={label}
    chips={values.map((each) => ({ value: each, label: labelOf(each), selected: each === value }))}
    onSelect={onChange}
  />
);
