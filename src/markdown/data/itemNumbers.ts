/**
 * Returns the numbers to show for the items of a list. They stay as written, as they may be days, for example. Only a
 * repeated 1 or 0 is counted: 1, 1, 1 becomes 1, 2, 3.
 */
export function itemNumbers(written: number[]): number[] {
  let last = 0;
  return written.map((number, index) => {
    last = number <= 1 && number === written[index - 1] ? last + 1 : number;
    return last;
  });
}

/** True for "3, 4, 5", false for "24, 31, 6". */
export const areConsecutive = (numbers: number[]) =>
  numbers.every((number, index) => index === 0 || number === (numbers[index - 1] ?? 0) + 1);
