export type CallKind = 'pharmacy' | 'beauty' | 'warehouse' | 'doctor';
export type Requirement = 'products' | 'ordered' | 'rx' | 'list2' | 'trained' | 'reaction' | 'notes';

export const PHARMACY_MAX_RX_DOCTORS = 10;

export interface PharmacyAnswers {
  readonly stockNone: boolean;
  readonly ordered: boolean | null;
  readonly rxFromDoctors: boolean | null;
  readonly rxDoctorIds: readonly string[];
  /** In step with the ids. */
  readonly rxDoctorNames: readonly string[];
}

/** The answers of a beauty centre or a warehouse. */
export interface OutletAnswers {
  readonly list1None: boolean;
  /** What a centre sells, or what runs out in a warehouse. */
  readonly list2: readonly string[];
  readonly list2None: boolean;
  readonly trained: boolean | null;
  readonly ordered: boolean | null;
}

export const EMPTY_PHARMACY_ANSWERS: PharmacyAnswers = {
  stockNone: false,
  ordered: null,
  rxFromDoctors: null,
  rxDoctorIds: [],
  rxDoctorNames: [],
};
export const EMPTY_OUTLET_ANSWERS: OutletAnswers = {
  list1None: false,
  list2: [],
  list2None: false,
  trained: null,
  ordered: null,
};

/** It keeps the answers of every kind: the kind may change when the client's profile arrives. */
export interface CallForm {
  readonly products: readonly string[];
  readonly samples: readonly { readonly product: string; readonly qty: number }[];
  readonly reaction: number | null;
  readonly notes: string;
  readonly pharmacy: PharmacyAnswers;
  readonly outlet: OutletAnswers;
}

export const EMPTY_FORM: CallForm = {
  products: [],
  samples: [],
  reaction: null,
  notes: '',
  pharmacy: EMPTY_PHARMACY_ANSWERS,
  outlet: EMPTY_OUTLET_ANSWERS,
};

export function callKindOf(clientType: string | null | undefined, profileKind?: string | null): CallKind {
  if (clientType === 'pharmacy' || profileKind === 'pharmacy') return 'pharmacy';
  if (profileKind === 'beauty_center') return 'beauty';
  return profileKind === 'store' ? 'warehouse' : 'doctor';
}

/** What a call still lacks, in the order of the form. */
export function missingCallRequirements(
  kind: CallKind,
  { products, pharmacy, outlet, reaction, notes }: CallForm,
): Requirement[] {
  const hasNone = products.length === 0;
  const lacks: Record<CallKind, Partial<Record<Requirement, boolean>>> = {
    pharmacy: {
      products: hasNone && !pharmacy.stockNone,
      ordered: pharmacy.ordered === null,
      rx: pharmacy.rxFromDoctors === null,
    },
    beauty: {
      products: hasNone && !outlet.list1None,
      list2: outlet.list2.length === 0 && !outlet.list2None,
      trained: outlet.trained === null,
      ordered: outlet.ordered === null,
    },
    warehouse: { products: hasNone && !outlet.list1None, ordered: outlet.ordered === null },
    doctor: { products: hasNone, reaction: reaction === null },
  };
  return Object.entries({ ...lacks[kind], notes: notes.trim() === '' }).flatMap(([key, isMissing]) =>
    isMissing ? (key as Requirement) : [],
  );
}

export function toggledDoctor(answers: PharmacyAnswers, { id, name }: { id: string; name: string }): PharmacyAnswers {
  const { rxDoctorIds: ids, rxDoctorNames: names } = answers;
  const others = (_: string, at: number) => ids[at] !== id;
  if (ids.includes(id)) return { ...answers, rxDoctorIds: ids.filter(others), rxDoctorNames: names.filter(others) };
  if (ids.length >= PHARMACY_MAX_RX_DOCTORS) return answers;
  return { ...answers, rxDoctorIds: [...ids, id], rxDoctorNames: [...names, name] };
}

export const withDictation = (notes: string, text: string): string =>
  notes.trim() ? `${notes.trimEnd()}\n${text}` : text;
