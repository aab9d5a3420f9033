export interface Random {
  getRandomBytes(count: number): Uint8Array;
  randomUUID(): string;
  /** SHA-256. */
  digest(data: Uint8Array): Promise<Uint8Array>;
}
