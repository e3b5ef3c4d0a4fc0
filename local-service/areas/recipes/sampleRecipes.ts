// Sample recipes: prompts with variables in double braces.

import type { Recipe } from '../../records/recipes';

/**
 * Holds the sample recipes as plain rows for the recipe table, to be inserted by the area that
 * sets up the recipes. `required` and `optional` build the entries in `variables`. A run finds the
 * entry for a slot such as `{{topic}}` by its name or id, so the two are set alike here and must
 * match the prompt exactly; a slot without an entry would stay in the finished prompt, braces and
 * all. What is special to a type, such as options or limits, goes in `more`, which is spread last
 * and can replace the fields before it.
 */
const required = (name: string, label: string, type: string, more: object = {}) => ({
  id: name,
  name,
  label,
  type,
  required: true,
  ...more,
});
/**
 * Puts `required: false` into `more`, where it replaces the `true` that `required` sets. The
 * caller's own `more` follows it, so `{ min: 5, max: 18 }` adds the limits of a slider and leaves
 * the variable optional.
 */
const optional = (name: string, label: string, type: string, more: object = {}) =>
  required(name, label, type, { required: false, ...more });

/**
 * Every column may be left out except the title. The slug is made from it, and “Passage plan” is
 * looked up by it when its context and picture are added.
 */
type Sample = Partial<Recipe> & { title: string };

/**
 * The order matters: new users can get the second recipe as a favourite and the third as a recent
 * run, and the position chooses the colour. `use_count` also becomes the trending score, so the
 * list runs from most to least popular. Defaults are text even for numbers, because a run reads
 * them as text: without an age, “Explain it simply” asks for a “curious 10-year-old”. An optional
 * variable with neither value nor default leaves nothing behind, so an unused `{{note}}` in
 * “Invite the crew” makes an empty last line. For the place Kochi, `{{place.country}}` there gives
 * “India”.
 */
export const PUBLISHED_RECIPES: Sample[] = [
  {
    title: 'Explain it simply',
    description: 'Any topic, for a curious ten-year-old',
    prompt_template: 'Explain {{topic}} to a curious {{age}}-year-old, with one example from daily life.',
    variables: [
      required('topic', 'Topic', 'text', { placeholder: 'Why there are two tides a day' }),
      optional('age', 'Age of the listener', 'slider', { min: 5, max: 18, defaultValue: '10' }),
    ],
    // The app's editor calls "learning" this.
    category: 'Education',
    icon: 'lightbulb',
    use_count: 940,
    fork_count: 31,
    avg_rating: 4.8,
    rating_count: 112,
  },
  {
    title: 'Meeting follow-up',
    description: 'An email with decisions, owners and dates',
    prompt_template: 'Write a {{tone}} follow-up with decisions, owners and dates. The notes:\n\n{{notes}}',
    variables: [
      required('notes', 'Notes', 'textarea'),
      required('tone', 'Tone', 'select', {
        options: ['friendly', 'formal', 'brisk'],
        defaultValue: 'friendly',
      }),
    ],
    category: 'email',
    icon: 'pencil',
    use_count: 720,
    avg_rating: 4.6,
    rating_count: 58,
  },
  {
    title: 'Weekend itinerary',
    description: 'Two days in a place, hour by hour',
    prompt_template: 'Plan a weekend in {{place}} from {{day}}, hour by hour. We like: {{likes}}.',
    variables: [
      required('place', 'Place', 'location'),
      required('day', 'First day', 'date'),
      required('likes', 'What you like', 'multiselect', {
        options: ['Food', 'Museums', 'Walks', 'Being on the water'],
      }),
    ],
    options: { webSearch: { enabled: true, mode: 'quick' } },
    category: 'personal',
    icon: 'compass',
    use_count: 510,
  },
  {
    title: 'Review my code',
    description: 'Faults first, then style',
    prompt_template: 'Review this code. Name faults first, then style.\n\n{{code}}',
    variables: [required('code', 'Code', 'textarea')],
    model_id: 'orrery/atlas-2',
    options: { reasoning: { enabled: true } },
    category: 'coding',
    icon: 'code',
    use_count: 430,
    fork_count: 12,
  },
  {
    title: 'Launch post',
    description: 'A short announcement in three tones',
    prompt_template: 'Announce {{product}} to {{audience}} in three tones. End with the link {{link}}.',
    variables: [
      required('product', 'Product', 'text'),
      required('audience', 'Audience', 'text'),
      required('link', 'Link', 'url'),
    ],
    category: 'marketing',
    icon: 'rocket',
    use_count: 260,
  },
  {
    title: 'Read the numbers',
    description: 'What a table says, in five sentences',
    prompt_template: 'Say in five sentences what stands out in {{table}}.',
    variables: [required('table', 'Table or report', 'file')],
    category: 'analysis',
    icon: 'chart',
    use_count: 150,
  },
  {
    title: 'Invite the crew',
    description: 'An invitation to a day on the water, with all that people ask about',
    prompt_template: [
      'Write a {{tone}} note inviting friends to {{occasion}} in {{place}}, {{place.country}}, on {{day}} at {{start}}.',
      'There is room for {{guests}}, and we sail {{hours}} hours. On board: {{extras}}. Children welcome: {{children}}.',
      'Answers go to {{contact}} by {{deadline}}; more at {{link}}. Suggest a card in {{colour}} with {{photo}}.',
      'Take the route from {{route}} and the house rules from {{context}}.',
      '{{note}}',
    ].join('\n'),
    variables: [
      required('occasion', 'Occasion', 'text'),
      required('tone', 'Tone', 'select', { options: ['warm', 'playful', 'formal'] }),
      required('place', 'Starting point', 'location'),
      required('day', 'Day', 'date'),
      optional('start', 'Start', 'time'),
      optional('deadline', 'Answers by', 'datetime'),
      optional('guests', 'Guests', 'number', { defaultValue: '10' }),
      optional('hours', 'Hours on the water', 'slider', { min: 1, max: 8, step: 0.1, defaultValue: '3' }),
      optional('extras', 'On board', 'multiselect', { options: ['Lunch', 'Tea, coffee', 'Life jackets'] }),
      optional('children', 'Children', 'toggle', { trueLabel: 'Welcome', falseLabel: 'Adults only' }),
      optional('contact', 'Contact', 'email'),
      optional('link', 'Link', 'url'),
      optional('colour', 'Colour of the card', 'color'),
      optional('photo', 'Photos', 'image'),
      optional('route', 'Route', 'file'),
      optional('context', 'House rules', 'project'),
      optional('note', 'Anything else', 'textarea'),
    ],
    output_type: 'chat',
    category: 'social',
    icon: 'gift',
    use_count: 120,
  },
  {
    title: 'Inbox at dawn',
    description: 'What came overnight, and what can’t wait',
    prompt_template: 'What is in my inbox since yesterday? Put what can’t wait first.',
    mode: 'agent',
    is_agentic: true,
    // As in the hosted service, some lists are JSON text.
    required_toolkits: '["gmail","google_calendar"]',
    category: 'automation',
    icon: 'sun',
    use_count: 95,
  },
  {
    title: 'Passage plan',
    description: 'Tides, lights and ports of refuge for a coastal leg',
    prompt_template: 'Plan the passage from {{from}} to {{to}}, leaving {{departure}}.',
    variables: JSON.stringify([
      required('from', 'First port', 'text'),
      required('to', 'Last port', 'text'),
      required('departure', 'Departure', 'datetime'),
    ]),
    category: 'research',
    icon: '⛵',
    use_count: 64,
  },
  {
    title: 'Interview practice',
    description: 'Five questions aloud, and honest feedback after each',
    prompt_template: 'Interview me for the role of {{role}}. Ask one question at a time.',
    variables: [required('role', 'Role', 'text')],
    output_type: 'live_voice',
    category: 'business',
    icon: 'target',
    use_count: 41,
  },
];

/**
 * Each new user who asks for sample recipes gets separate copies, so one user's changes don't show
 * up for another. The first is used twice: it is a favourite, and with the workspace option it is
 * also the latest run. Moving it would change both lists. Neither sets a visibility, which is left
 * to the table.
 */
export const OWN_RECIPES: Sample[] = [
  {
    title: 'Weekly harbour report',
    description: 'The week’s arrivals and repairs on one page',
    prompt_template: 'Write the report for week {{week}}.',
    variables: [required('week', 'Week', 'number')],
    category: 'operations',
    icon: 'book',
    use_count: 14,
  },
  {
    title: 'Reply to a guest',
    description: 'Warm, short, and with the next step',
    prompt_template: 'Answer this message: {{message}}',
    variables: [required('message', 'Message', 'textarea')],
    category: 'writing',
    icon: 'heart',
    use_count: 6,
  },
];

/**
 * Kept apart from the published list because it is inserted with the visibility `enterprise` and
 * the id of the sample enterprise, while all of that list becomes public. It belongs to the same
 * publisher, so members see it as somebody else's recipe. Being outside the list, it also doesn't
 * shift the positions that favourites and runs rely on.
 */
export const ENTERPRISE_RECIPE: Sample = {
  title: 'Handover note',
  description: 'What the next shift has to know',
  prompt_template: 'Turn this into a handover note, open matters first: {{events}}',
  variables: [required('events', 'What happened', 'textarea')],
  category: 'team',
  icon: 'moon',
  use_count: 23,
};
