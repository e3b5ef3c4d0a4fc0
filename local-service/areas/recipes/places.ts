// Simulates the search for places, which doesn't require a session. It knows only a few.

import { readFields, readNumber } from '../../core/read';
import type { Area } from '../../core/service';

/**
 * Answers two kinds of question from a fixed table: which places match a text, and which one is
 * nearest to a pair of coordinates. `place` builds the rows, and the text search looks at the
 * whole address, so “nepal” finds both Pokhara and Kathmandu.
 */
const place = (
  city: string,
  region: string,
  country: string,
  latitude: number,
  longitude: number,
  timezone: string,
) => ({
  placeId: city.toLowerCase(),
  label: city,
  address: `${city}, ${region}, ${country}`,
  city,
  region,
  country,
  latitude,
  longitude,
  timezone,
});

const PLACES = [
  place('Pokhara', 'Gandaki', 'Nepal', 28.21, 83.99, 'Asia/Kathmandu'),
  place('Kathmandu', 'Bagmati', 'Nepal', 27.72, 85.32, 'Asia/Kathmandu'),
  place('Kochi', 'Kerala', 'India', 9.93, 76.27, 'Asia/Kolkata'),
  place('Kolkata', 'West Bengal', 'India', 22.57, 88.36, 'Asia/Kolkata'),
  place('Chattogram', 'Chattogram Division', 'Bangladesh', 22.36, 91.78, 'Asia/Dhaka'),
  place('Lisbon', 'Lisboa', 'Portugal', 38.72, -9.14, 'Europe/Lisbon'),
  place('Porto', 'Norte', 'Portugal', 41.15, -8.61, 'Europe/Lisbon'),
  place('Halifax', 'Nova Scotia', 'Canada', 44.65, -63.58, 'America/Halifax'),
];

const places: Area = (app) => {
  // An empty `q` matches every place. A missing one becomes the text “undefined”, which is in no
  // address, so the list is empty.
  app.get<{ Querystring: { q?: string } }>('/api/locations/search', async ({ query }) => ({
    results: PLACES.filter(({ address }) => address.toLowerCase().includes(String(query.q).toLowerCase())),
  }));

  app.post('/api/locations/reverse', async ({ body }) => {
    const { latitude, longitude } = readFields(body);
    // Distance is in plain degrees, which is enough to rank these few places. A missing coordinate
    // counts as 0, so an empty body gives Lisbon.
    const distance = (to: (typeof PLACES)[number]) =>
      Math.hypot(to.latitude - readNumber(latitude, 0), to.longitude - readNumber(longitude, 0));
    // `reduce` has no start value, so `PLACES` must not be empty. On a tie, the earlier place
    // stays.
    return {
      result: PLACES.reduce((nearest, other) => (distance(other) < distance(nearest) ? other : nearest)),
    };
  });
};

export default places;
