export const DAY_MS = 86_400_000;

/** The device's midnight of that day, or of one so many days later. Not every day has 24 hours. */
export function startOfDay(time: number, daysLater = 0) {
  const date = new Date(time);
  return new Date(date.getFullYear(), date.getMonth(), date.getDate() + daysLater).getTime();
}

/** How many midnights lie between the two; negative when `to` is the earlier. */
export const calendarDaysBetween = (from: number, to: number) =>
  Math.round((startOfDay(to) - startOfDay(from)) / DAY_MS);

/** "2025-03-04": the day on the user's own calendar. */
export const toCalendarDay = (date: Date) =>
  [date.getFullYear(), date.getMonth() + 1, date.getDate()]
    .map((part, index) => String(part).padStart(index === 0 ? 4 : 2, '0'))
    .join('-');

/** That day's local midnight. `new Date` would take UTC's, which west of Greenwich is the day before. */
export function readCalendarDay(text: string) {
  const [, year, month, day] = /^(\d{4})-(\d\d)-(\d\d)$/.exec(text.trim()) ?? [];
  return year ? new Date(Number(year), Number(month) - 1, Number(day)) : null;
}
