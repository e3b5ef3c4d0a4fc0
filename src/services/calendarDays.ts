export const DAY_MS = 86_400_000;

/** The device's midnight of that day, or of one so many days later. Not every day has 24 hours. */
export function startOfDay(time: number, daysLater = 0) {
  const date = new Date(time);
  return new Date(date.getFullYear(), date.getMonth(), date.getDate() + daysLater).getTime();
}

/** How many midnights lie between the two; negative when `to` is the earlier. */
export const calendarDaysBetween = (from: number, to: number) =>
  Math.round((startOfDay(to) - startOfDay(from)) / DAY_MS);
