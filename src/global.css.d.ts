// what the type checker sees of the style sheet
export {};
