// Sample recipes and contexts of other users, to fill several pages of each list in the marketplace.

import type { Area } from '../../core/service';
import { daysAgo } from '../../core/time';
import { community } from '../../records/community';
import { contexts } from '../../records/contexts';
import { documents } from '../../records/knowledge/documents';
import { numberedNotes } from '../../records/knowledge/samples';
import { recipes, slugOf } from '../../records/recipes';

/**
 * The position of a trade matters: it decides the owner's name, the age of the entries, the use
 * count and the argument for the notes.
 */
const TRADES = [
  ['Bakery', '🥐'],
  ['Bookshop', '📚'],
  ['Clinic', '🩺'],
  ['Garden', '🌱'],
  ['Studio', '🎨'],
  ['Workshop', '🔧'],
] as const;

/**
 * `name` is taken out to build the title and the prompt. The other keys go into the record
 * unchanged, so they must be named like its fields.
 */
const RECIPES = [
  { name: 'newsletter', description: 'A month of news in five friendly paragraphs', category: 'writing' },
  {
    name: 'price check',
    description: 'How your prices stand beside those of the neighbours',
    category: 'research',
  },
  { name: 'shift rota', description: 'Fair shifts from everybody’s wishes', category: 'productivity' },
];

const CONTEXTS = [
  { name: 'bookkeeping', tagline: 'Ledgers, taxes and what to keep', category: 'finance' },
  { name: 'handbook', tagline: 'From opening the door to closing the till', category: 'business' },
  { name: 'signage', tagline: 'Lettering and layouts that get read', category: 'design' },
  { name: 'advertising', tagline: 'Small campaigns that paid for themselves', category: 'marketing' },
];

/**
 * The shelves are filled once, when the area is set up, and not for each new user.
 */
const communityShelves: Area = (_app, service) => {
  for (const [index, [trade, icon]] of TRADES.entries()) {
    // Three names serve six trades, so "Garden" at index 3 gets the same name as "Bakery" at index
    // 0. The usernames come from the trades and stay distinct.
    const display_name = ['Tomas Reyl', 'Anika Sen', 'Pemba Lama'][index % 3];
    const username = trade.toLowerCase();
    const { id: user_id } = community(service).publicProfiles.insert({ display_name, username });
    // One trade has a cover, so lists show entries with and without a picture. The path matches
    // the route in `covers.ts`, with `sg` as its region.
    const cover_image_url = trade === 'Studio' ? '/backend/sg/storage/v1/object/public/covers/bay.svg' : null;
    // Both kinds of entry spread these values. The age grows with the index, from 400 days for
    // "Bakery" to 405 for "Workshop".
    const shared = {
      user_id,
      icon,
      cover_image_url,
      visibility: 'public',
      created_at: daysAgo(400 + index),
    };

    for (const { name, ...recipe } of RECIPES) {
      // For example, "Bakery" and "price check" give the title "Bakery price check", from which
      // the slug is made, and the prompt "Write the price check of my bakery."
      const title = `${trade} ${name}`;
      const prompt_template = `Write the ${name} of my ${username}.`;
      recipes(service).recipes.insert({
        ...shared,
        ...recipe,
        title,
        prompt_template,
        slug: slugOf(title),
        // Few uses, so that other samples come first.
        use_count: 12 - index,
        trending_score: 0,
      });
    }
    for (const { name, ...context } of CONTEXTS) {
      const { id } = contexts(service).projects.insert({
        ...shared,
        ...context,
        name: `${trade} ${name}`,
        creator_username: username,
      });
      // The documents need the project's id, so the project is inserted first. The argument runs
      // from 1 for "Bakery" to 6 for "Workshop".
      documents(service).add(id, ...numberedNotes(index + 1));
    }
  }
};

export default communityShelves;
