interface Named {
  readonly name: string | null;
  readonly arabic_name: string | null;
}

export const clientName = ({ name, arabic_name: arabicName }: Named, lang: string): string =>
  (lang === 'ar' ? arabicName || name : name || arabicName) || '—';
