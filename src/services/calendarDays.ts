export const DAY_MS = 86_400_000;

/** Returns the local midnight at which the day of `time` begins, or a later day. Not every day has 24 hours. */
export function startOfDay(time: number, daysLater = 0) {
  const date = new Date(time);
  return new Date(date.getFullYear(), date.getMonth(), date.getDate() + daysLater).getTime();
}

/** Returns the number of midnights between the two times; negative if `to` is earlier. */
export const calendarDaysBetween = (from: number, to: number) =>
  Math.round((startOfDay(to) - startOfDay(from)) / DAY_MS);

/** Returns the day on the user's own calendar, such as "2025-03-04". */
export const toCalendarDay = (date: Date) =>
  [date.getFullYear(), date.getMonth() + 1, date.getDate()]
    .map((part, index) => String(part).padStart(index === 0 ? 4 : 2, '0'))
    .join('-');

/** Returns the local midnight of a day such as "2025-03-04". `new Date` would take midnight in UTC. */
export function readCalendarDay(text: string) {
  const [, year, month, day] = /^(\d{4})-(\d\d)-(\d\d)$/.exec(text.trim()) ?? [];
  return year ? new Date(Number(year), Number(month) - 1, Number(day)) : null;
}
