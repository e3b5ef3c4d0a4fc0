import { asNumber, asRecord, asText, parseJson } from '@/services/parse';

type Fields = Record<string, unknown>;

const readText = (value: unknown) => asText(value)?.trim();
const readNumber = (value: unknown) => asNumber(asText(value) ? Number(value) : value) ?? undefined;

/** The order of the fields is that of the stored values. */
const normalize = (place: Fields, source: string) => ({
  version: 1 as const,
  label: readText(place.label) ?? '',
  source,
  query: readText(place.query),
  placeId: readText(place.placeId),
  address: readText(place.address),
  city: readText(place.city),
  region: readText(place.region),
  country: readText(place.country),
  postalCode: readText(place.postalCode),
  latitude: readNumber(place.latitude),
  longitude: readNumber(place.longitude),
  timezone: readText(place.timezone),
});

/** The value of a location variable. It is stored as JSON text. */
export type RecipeLocationValue = ReturnType<typeof normalize>;

export function parseRecipeLocationValue(text: string | null | undefined): RecipeLocationValue | null {
  const place = asRecord(parseJson(text));
  const isPlace = place.version === 1 && asText(place.label);
  return isPlace && typeof place.source === 'string' ? normalize(place, place.source) : null;
}

export const serializeRecipeLocationValue = (place: RecipeLocationValue) =>
  JSON.stringify(normalize(place, place.source));

export const buildManualRecipeLocation = (place: {
  label: string;
  query?: string;
  timezone?: string | null;
}) => normalize(place, 'manual');

/** Creates a place from a search result, or from the address of the device's position. */
export const buildSearchRecipeLocation = (result: Fields, source: 'search' | 'device' = 'search') =>
  normalize({ ...result, query: undefined }, source);
