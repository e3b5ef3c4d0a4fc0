import { readCalendarDay } from '@/services/calendarDays';
import type { RecipeVariable } from './recipeRecord';

// Reads and writes the values of a recipe's variables, which are stored as text.

const SMALL_WORDS = new Set('a an and as at but by for if in nor of on or the to vs via'.split(' '));

/** A label with capitals of its own, such as "iPhone model", stays as it is. */
export function toTitleCase(label: string) {
  const text = label.trim();
  if (/[A-Z]/.test(text.slice(1))) return text;
  return text
    .toLowerCase()
    .split(/\s+/)
    .map((word, index) =>
      index > 0 && SMALL_WORDS.has(word) ? word : word.charAt(0).toUpperCase() + word.slice(1),
    )
    .join(' ');
}

/**
 * Returns the chosen options, which are joined with commas, but may contain some too: "Yes, always,No" is two options.
 * An author may also have put spaces between them.
 */
export function readChoices(value: string, options: string[]) {
  const longestFirst = [...options].sort((a, b) => b.length - a.length);
  const joined = `${value},`;
  const optionAt = (start: number) => longestFirst.find((option) => joined.startsWith(`${option},`, start));
  const choices: string[] = [];
  for (let start = 0; start < joined.length; ) {
    let option = optionAt(start);
    while (option === undefined && joined[start] === ' ') option = optionAt(++start);
    if (option) choices.push(option);
    start = option ? start + option.length + 1 : joined.indexOf(',', start) + 1;
  }
  return choices;
}

export function toggleMultiselect(value: string, options: string[], option: string) {
  const choices = readChoices(value, options);
  return (
    choices.includes(option) ? choices.filter((choice) => choice !== option) : [...choices, option]
  ).join(',');
}

// An author may have written any of these words.
export const isSwitchedOn = (value: string) => /^(?:true|yes|1)$/i.test(value);
export const isSwitchedOff = (value: string) => /^(?:false|no|0|off)$/i.test(value);

/** The author may have swapped the two ends, or set only a `min` of 200, above the default `max`. */
export function sliderOf(settings: Pick<RecipeVariable, 'min' | 'max' | 'step'>) {
  const ends = [settings.min ?? 0, settings.max ?? 100];
  const [min, max] = [Math.min(...ends), Math.max(...ends)];
  const step = settings.step && settings.step > 0 ? settings.step : 1;
  return {
    min,
    max,
    step,
    has: (value: string) => Number.parseFloat(value) >= min && Number.parseFloat(value) <= max,
    read: (value: string) => (Number.isFinite(Number.parseFloat(value)) ? Number.parseFloat(value) : min),
    write(position: number) {
      const onStep = Math.min(max, min + Math.round((position - min) / step) * step);
      return String(Number(onStep.toFixed(10)));
    },
  };
}

/** Keeps commas and dots, whose meaning depends on the language. */
export const toNumberText = (typed: string) => typed.replace(/[^\p{Nd}.,-]/gu, '');

/** Reads a number with the digits of any language. "0,125" is an eighth, and "1,000" a thousand. */
export const readNumber = (typed: string) =>
  Number(
    typed
      .replace(/\p{Nd}/gu, toAsciiDigit)
      .replace(/^(-?0),|,(?=\d{1,2}$)/, '$1.')
      .replaceAll(',', ''),
  );

/** In Unicode, the digits of each script follow one another, from 0 to 9. */
function toAsciiDigit(digit: string) {
  const code = digit.charCodeAt(0);
  let zero = code;
  while (/\p{Nd}/u.test(String.fromCharCode(zero - 1))) zero--;
  return String(code - zero);
}

export const toColorText = (typed: string) => (typed.startsWith('#') ? typed : `#${typed}`).slice(0, 7);

/** Reads a date, with or without a time. */
export function readMoment(text = '') {
  const moment = readCalendarDay(text) ?? new Date(text);
  return Number.isNaN(moment.getTime()) ? undefined : moment;
}

/** Ignores bounds that contradict each other, or a phone's date picker would throw. */
export function dateBoundsOf({ minDate, maxDate }: Pick<RecipeVariable, 'minDate' | 'maxDate'>) {
  const [minimumDate, maximumDate] = [readMoment(minDate), readMoment(maxDate)];
  return minimumDate && maximumDate && minimumDate > maximumDate ? {} : { minimumDate, maximumDate };
}

/** Reads a time such as "9:05" as today's. */
export function readClockTime(text: string) {
  const [, hours, minutes] = /^(\d\d?):(\d\d)$/.exec(text.trim()) ?? [];
  return hours ? new Date(new Date().setHours(Number(hours), Number(minutes), 0, 0)) : undefined;
}

export const toClockTime = (moment: Date) => moment.toTimeString().slice(0, 5);

export const atTimeOf = (day: Date, time: Date) =>
  new Date(new Date(day).setHours(time.getHours(), time.getMinutes()));
