// Scripted replies of the simulated assistant that use tools, search the web, or follow a to-do list.

import { closingNote, showMedia } from '../deliverables';
import { followPlan } from '../plans';
import { mark, pause, reportModel, type Scene, say, status, think, together, tool } from '../script';

/**
 * Used twice in the research scene: each entry becomes a `research.read_url` call, and the whole
 * list is sent as the citations. The calls run one after the other at 900 ms each, so three pages
 * take 2.7 seconds at a pace of 1, and a fourth would add another 900 ms. The position of an entry
 * is its number in the reply: [1] is the timetable with the sailing days, [2] the page that
 * mentions thirty people, and [3] the notice about pier 4. Reordering the list means renumbering
 * the reply, and the snippets have to keep supporting what it says.
 */
const sources = [
  {
    url: 'https://www.northsoundferries.example/timetable',
    title: 'Summer timetable – North Sound Ferries',
    snippet: 'Skerry daily at 07:20 and 13:05. The Far Holm boat sails on Wednesdays and Saturdays only.',
  },
  {
    url: 'https://islandnotes.example/far-holm',
    title: 'Far Holm, where nothing happens on time',
    snippet: 'Book the return before you leave: the boat takes thirty people, and the island has one bench.',
  },
  {
    url: 'https://harbour.example/notices/pier-2',
    title: 'Notice to passengers: works on pier 2',
    snippet: 'Until the end of the month all island boats leave from pier 4, five minutes further on.',
  },
];

/**
 * Steps in `together` overlap, so a group lasts as long as its slowest call: 1900 ms for the three
 * documents, not 4400. A tool with `fails` only reports `success: false`; it throws nothing, so
 * the script goes on and the reply can mention the page that didn't answer. The replies repeat
 * what the code in the tool calls would print, so change both together: 6 * 4.2 * 1.3 is 32.76,
 * the "about 33 litres", and 7 * (18 + 9 + 24) is 357. The keys given to `followPlan` name the
 * to-dos, and JavaScript keeps such keys in the order written.
 */
const work: Scene[] = [
  {
    triggerWords: ['tools', 'tool'],
    description: 'several tools at once, one that fails, and one that takes long',
    title: 'Is the boat ready for Saturday?',
    suggestions: ['Research the ferries to the islands', 'Plan a day on the islands'],
    script: [
      status('Looking around'),
      tool('memory.recall', { query: 'boat, Saturday, who is coming' }, { durationMs: 700 }),
      together(
        tool('context.read_document', { name: 'Crew list.xlsx' }, { durationMs: 1400 }),
        tool('context.read_document', { name: 'Boat log 2026.pdf' }, { durationMs: 1900 }),
        tool('context.read_document', { name: 'Insurance.pdf' }, { durationMs: 1100 }),
      ),
      together(
        tool('research.read_url', { urls: ['https://harbour.example/notices'] }, { durationMs: 700 }),
        tool('research.read_url', { urls: ['https://weather.example/north-sound'] }, { fails: true }),
        tool('research.web_search', { query: 'marine forecast North Sound Saturday' }, { durationMs: 1800 }),
      ),
      tool('code.run', { code: '# Fuel for six hours\nprint(6 * 4.2 * 1.3)' }, { durationMs: 5000 }),
      tool('notes.append', { text: 'Refuel on Friday, 33 litres.' }, { durationMs: 500 }),
      say(`
        Almost. The boat can go on Saturday, with two things to settle on Friday:

        - **Fuel:** six hours under engine take about 33 litres with a third in reserve; the log says that 20 are
          left. I made a note for Friday.
        - **Life jackets:** seven people are coming, and the log counts six jackets.

        The forecast is kind: south-west 3 to 4, and sun from eleven. One weather page didn’t answer, so I took the
        marine forecast instead.
      `),
    ],
  },
  {
    triggerWords: ['research', 'look up'],
    description: 'a web search, and a reply with its sources',
    title: 'Ferries to the islands',
    suggestions: [
      'Plan a day on the islands',
      'Write a document for the trip',
      'Send an invitation, with my approval',
    ],
    script: [
      think(`
        The islands are Skerry, Lunna and Far Holm. Timetables change in summer, so the ferry company’s own page
        counts most; the harbour may know of works.
      `),
      mark('SEARCH_QUERIES', ['North Sound ferry timetable summer', 'Far Holm day trip', 'pier 2 works']),
      status('Searching the web'),
      together(
        tool('research.web_search', { query: 'North Sound ferry timetable summer' }, { durationMs: 1600 }),
        tool('research.web_search', { query: 'Far Holm day trip' }, { durationMs: 2300 }),
      ),
      reportModel(2, 'orrery/atlas-2', 'researcher', 'Reads and compares sources'),
      ...sources.map(({ url }) => tool('research.read_url', { urls: [url] }, { durationMs: 900 })),
      say(`
        You can see **all three islands in one day, but only on a Saturday**: the Far Holm boat sails on Wednesdays
        and Saturdays [1], and on Wednesdays it leaves before the one from Lunna arrives.

        - **07:20** Harbour to Skerry, 40 minutes [1]
        - **10:35** Skerry to Lunna, 25 minutes [1]
        - **14:10** Lunna to Far Holm, 55 minutes [1]
        - **18:45** Far Holm back to the harbour; book this one ahead, it takes thirty people [2]

        Mind the pier: until the end of the month the boats leave from **pier 4** instead of pier 2 [3].
      `),
      mark('CITATIONS', sources),
      closingNote(
        'grounding',
        'Times from the ferry company’s page. I found no second source for the 10:35.',
      ),
    ],
  },
  {
    triggerWords: ['plan', 'todo'],
    onlyIn: 'chat',
    description: 'a to-do list for the assistant; you can pause it, change it, or send messages meanwhile',
    title: 'A day on the islands',
    suggestions: ['Make a page of it', 'Paint an image of the harbour'],
    script: [
      say('Good idea. I’ll take it step by step; hold me whenever you want something else.'),
      followPlan({
        'Check the boats': [
          tool('research.web_search', { query: 'island ferries Saturday' }, { durationMs: 2500 }),
          say('The first boat leaves at 07:20, the last one is back at 20:05.'),
        ],
        'Look at the weather': [
          tool('research.read_url', { urls: ['https://weather.example/north-sound'] }, { durationMs: 2500 }),
          say('Sun from eleven, and a light wind from the south-west.'),
        ],
        'Find a place for lunch': [
          tool('research.web_search', { query: 'lunch on Lunna' }, { durationMs: 2000 }),
          tool('memory.recall', { query: 'food that Maya avoids' }, { durationMs: 1500 }),
          say('The net loft on Lunna has one dish, and today it is without shellfish.'),
        ],
        'Paint the invitation': [
          tool(
            'media.generate_image',
            { prompt: 'The harbour at dusk', aspectRatio: '16:9' },
            { durationMs: 2500, produces: [showMedia('image', 'harbour-at-dusk.jpg')] },
          ),
        ],
        'Count the cost': [
          tool('code.run', { code: 'print(7 * (18 + 9 + 24))' }, { durationMs: 1500 }),
          say('The boats come to 357 for the seven of you.'),
        ],
        'Write the packing list': [
          tool('workspace.write_files', { paths: ['packing-list.md'] }, { durationMs: 2500 }),
          say('A warm coat, a swimsuit, a book, and something for the gulls.'),
        ],
      }),
      pause(400),
      say('**That’s the day.** Be at the pier ten minutes early; the gulls are.'),
      closingNote('checklist', 'Boats checked. Weather checked. Lunch is not booked yet.'),
    ],
  },
];

export default work;
