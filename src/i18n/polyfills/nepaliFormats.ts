// Chromium has no data for Nepali. These words and their order come from the Unicode CLDR.

const MONTHS = 'जनवरी फेब्रुअरी मार्च अप्रिल मे जुन जुलाई अगस्ट सेप्टेम्बर अक्टोबर नोभेम्बर डिसेम्बर'.split(' ');

const WEEKDAYS = {
  long: 'आइतबार सोमबार मङ्गलबार बुधबार बिहिबार शुक्रबार शनिबार'.split(' '),
  short: 'आइत सोम मङ्गल बुध बिहि शुक्र शनि'.split(' '),
  narrow: 'आ सो म बु बि शु श'.split(' '),
};

/** For relative times: the unit, an unusual word for "ago", and names such as "yesterday" (-1). */
const DISTANCES: Record<string, { unit: string; ago?: string; named: Record<number, string> }> = {
  year: { unit: 'वर्ष', ago: 'अघि', named: { [-1]: 'गत वर्ष', 0: 'यो वर्ष', 1: 'आगामी वर्ष' } },
  quarter: { unit: 'सत्र', ago: 'अघि', named: { [-1]: 'अघिल्लो सत्र', 0: 'यो सत्र', 1: 'अर्को सत्र' } },
  month: { unit: 'महिना', named: { [-1]: 'गत महिना', 0: 'यो महिना', 1: 'अर्को महिना' } },
  week: { unit: 'हप्ता', named: { [-1]: 'गत हप्ता', 0: 'यो हप्ता', 1: 'आगामी हप्ता' } },
  day: { unit: 'दिन', named: { [-2]: 'अस्ति', [-1]: 'हिजो', 0: 'आज', 1: 'भोलि', 2: 'पर्सि' } },
  hour: { unit: 'घण्टा', named: { 0: 'यस घडीमा' } },
  minute: { unit: 'मिनेट', named: { 0: 'यही मिनेटमा' } },
  second: { unit: 'सेकेन्ड', named: { 0: 'अहिले' } },
};

/** A locale that groups digits as Nepali does: 12,34,567. */
export const NEPALI_NUMBERS = 'en-IN';

export const lacksNepali = (tag: string) =>
  /^ne\b/.test(tag) && Intl.DateTimeFormat.supportedLocalesOf(tag).length === 0;

const joinParts = (glue: string, ...pieces: (string | undefined)[]) => pieces.filter(Boolean).join(glue);

/** Formats a date as "2026 डिसेम्बर 6, आइतबार, 15:04", with only the parts that the options ask for. */
export function nepaliDateFormat(options: Intl.DateTimeFormatOptions = {}) {
  // Formatting in British English shows which parts the options ask for. Like Nepali, it has a 24-hour clock.
  const fields = new Intl.DateTimeFormat('en-GB', options);
  // The day may differ in the requested time zone.
  const calendar = new Intl.DateTimeFormat('en-GB', { timeZone: options.timeZone });

  return {
    format(moment: Date) {
      const part = Object.fromEntries(fields.formatToParts(moment).map(({ type, value }) => [type, value]));
      const [day = 1, month = 1, year = 1] = calendar.format(moment).split('/').map(Number);

      // A month in digits is written as "2026-12-6".
      const date = /^\d/.test(part.month ?? '')
        ? joinParts('-', part.year, part.month, part.day)
        : joinParts(' ', part.year, part.month && MONTHS[month - 1], part.day);
      const weekday =
        part.weekday && WEEKDAYS[options.weekday ?? 'long'][new Date(year, month - 1, day).getDay()];
      const period = part.dayPeriod && (/^a/i.test(part.dayPeriod) ? 'पूर्वाह्न' : 'अपराह्न');
      const time = joinParts(
        ' ',
        joinParts(':', part.hour, part.minute, part.second),
        period,
        part.timeZoneName,
      );
      return joinParts(date ? ', ' : ' ', date, weekday, time);
    },
  };
}

export const nepaliRelativeTimeFormat = ({ numeric }: Intl.RelativeTimeFormatOptions = {}) => ({
  format(value: number, unitName: Intl.RelativeTimeFormatUnit) {
    const distance = DISTANCES[unitName.replace(/s$/, '')];
    if (!distance || !Number.isFinite(value)) throw new RangeError(`No distance: ${value} ${unitName}`);
    const { unit, ago = 'पहिले', named } = distance;
    const amount = `${Math.abs(value).toLocaleString(NEPALI_NUMBERS)} ${unit}`;
    const isPast = value < 0 || Object.is(value, -0);
    return (numeric === 'auto' && named[value]) || (isPast ? `${amount} ${ago}` : `${amount}मा`);
  },
});
