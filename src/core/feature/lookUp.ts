/** Whether a table has an entry of its own for a server's word. `table[word]` also finds "constructor". */
export const isKeyOf = <Table extends object>(table: Table, word: unknown): word is keyof Table & string =>
  typeof word === 'string' && Object.hasOwn(table, word);

/** A table's entry for a server's word, which may be one that this build has never heard, or no word at all. */
export const lookUp = <Table extends object>(table: Table, word: unknown): Table[keyof Table] | undefined =>
  isKeyOf(table, word) ? table[word] : undefined;
