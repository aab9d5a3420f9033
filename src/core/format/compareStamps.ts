/** Orders days or moments that are written alike (2026-03-05), the earliest first. Names take `compareNames`. */
export const compareStamps = (a: string, b: string): number => Number(a > b) - Number(a < b);
