/** Items have the numbers that were written, such as days, but "1." before each only asks to count them. */
export function itemNumbers(written: number[]): number[] {
  let last = 0;
  return written.map((number, index) => {
    last = number <= 1 && number === written[index - 1] ? last + 1 : number;
    return last;
  });
}

/** "3, 4, 5" does, "24, 31, 6" doesn't. */
export const countsOn = (numbers: number[]) =>
  numbers.every((number, index) => index === 0 || number === (numbers[index - 1] ?? 0) + 1);
