export interface Clipboard {
  /** Answers whether it worked: say "copied" only then. Never rejects. */
  write(text: string): Promise<boolean>;
}
