/*
 * Looks up places by text or by position, and reads both answers into the same location shape.
 */
import { callApi } from '@/services/callApi';
import { asRecord, asRecords } from '@/services/parse';
import { apiPath } from '@/services/requests';
import { buildSearchRecipeLocation } from './recipeLocation';

// Both requests are sent without the user's token, so that places aren't linked to their account.

export async function searchPlaces(q: string) {
  const { results } = await callApi(apiPath`locations/search`, {
    query: { q },
    accessToken: null,
    toError: ({ status }) => new Error(`Location search failed with ${status}`),
  });
  // A place without a label couldn't be shown, so it is left out. The list may therefore be empty.
  return asRecords(results, (result) => buildSearchRecipeLocation(result)).filter(({ label }) => label);
}

export async function findPlaceAt(position: { latitude: number; longitude: number }) {
  // The position travels in a body although nothing is stored, hence the flag.
  const { result } = await callApi(apiPath`locations/reverse`, {
    changesNothing: true,
    body: position,
    accessToken: null,
    toError: ({ status }) => new Error(`Reverse geocode failed with ${status}`),
  });
  const place = buildSearchRecipeLocation(asRecord(result), 'device');
  // Here a missing label is an error, as there is no other result to offer.
  if (!place.label) throw new Error('No location result returned');
  return place;
}
