import type { Area } from '../../core/service';
import { community } from '../../records/community';
import { recipes } from '../../records/recipes';

type Sample = [
  title: string,
  description: string,
  prompt: string,
  category: string,
  icon: string,
  uses: number,
];

const PUBLISHED: Sample[] = [
  [
    'Explain it simply',
    'Any topic, for a curious ten-year-old',
    'Explain {{topic}} to a ten-year-old.',
    'Learning',
    'lightbulb',
    940,
  ],
  [
    'Meeting follow-up',
    'An email with decisions, owners and dates',
    'Write the follow-up to this meeting: {{notes}}',
    'Work',
    'pencil',
    720,
  ],
  [
    'Weekend itinerary',
    'Two days in a place, hour by hour',
    'Plan a weekend in {{place}}.',
    'Travel',
    'compass',
    510,
  ],
  ['Review my code', 'Faults first, then style', 'Review this code: {{code}}', 'Coding', 'code', 430],
  [
    'Launch post',
    'A short announcement in three tones',
    'Announce {{product}} to {{audience}}.',
    'Marketing',
    'rocket',
    260,
  ],
  [
    'Read the numbers',
    'What a table says, in five sentences',
    'Say what stands out in {{table}}.',
    'Analysis',
    'chart',
    150,
  ],
];

const OWN: Sample[] = [
  [
    'Weekly harbour report',
    'The week’s arrivals and repairs on one page',
    'Write the report for week {{week}}.',
    'Work',
    'book',
    14,
  ],
  [
    'Reply to a guest',
    'Warm, short, and with the next step',
    'Answer this message: {{message}}',
    'Writing',
    'heart',
    6,
  ],
];

const COLORS = ['#d97706', '#2563eb', '#059669', '#7c3aed', '#db2777', '#0891b2'];

const toRow = ([title, description, prompt_template, category, icon, use_count]: Sample, index: number) => ({
  title,
  description,
  prompt_template,
  category,
  icon,
  use_count,
  color: COLORS[index],
  variables: [...prompt_template.matchAll(/\{\{(\w+)\}\}/g)].map(([, name = '']) => ({
    id: name,
    name,
    label: name.charAt(0).toUpperCase() + name.slice(1),
    type: 'text',
    required: true,
  })),
});

/** The recipes that are there from the start. The app reads them from their tables. */
const recipeShelf: Area = (_app, service) => {
  const { recipes: all, favorites } = recipes(service);
  const { publisher } = community(service);
  const published = PUBLISHED.map(toRow).map((row) =>
    all.insert({ ...row, user_id: publisher.id, visibility: 'public' }),
  );

  service.guide.userOption('recipes: true', 'two own recipes, and two favourites');
  service.onNewUser(({ id: user_id }, options) => {
    if (!(options.recipes ?? options.workspace)) return;
    const own = OWN.map(toRow).map((row) => all.insert({ ...row, user_id }));
    for (const starred of [published[1], own[0]]) favorites.insert({ user_id, recipe_id: starred?.id });
  });
};

export default recipeShelf;
