// Scripted replies of the simulated assistant with cards, charts and diagrams.

import { type Scene, say, sayExactly } from '../script';

/** A code block that the app shows as a card, chart or diagram. */
const block = (language: string, content: string) =>
  sayExactly(`\`\`\`${language}\n${content.trim()}\n\`\`\``, 60);

/**
 * The JSON is indented for a reason: text is sent in pieces that end at white space, so `"type":
 * "bar"` arrives as two pieces and the app receives the chart bit by bit. Without the indentation,
 * only spaces within strings would divide it. The line breaks survive because `block` uses
 * `sayExactly`, which doesn't unwrap. The scenes below call this function while the module loads,
 * so it has to be defined before them, and `block` before it.
 */
const chart = (content: object) => block('chart', JSON.stringify(content, null, 2));

/**
 * The labels of the temperature chart, matched by position with the values of both series: the
 * fourth value, 8 in 2025 and 9 in 2026, belongs to April. There are nine labels and nine values
 * in each series, so another month needs a value in both.
 */
const months = ['January', 'February', 'March', 'April', 'May', 'June', 'July', 'August', 'September'];

/**
 * Two blocks are broken on purpose, as the descriptions say, to show what the app does with them:
 * the chart "Gulls" has two labels but a single value, and the last diagram ends in an arrow that
 * leads nowhere. Completing them would remove these cases. In the chart of income and trips, the
 * trips have an axis of their own, because 210 to 930 would look like a flat line beside 120000 to
 * 510000. The templates may start on a new line, since `block` trims them before it adds the
 * fence.
 */
const visuals: Scene[] = [
  {
    triggerWords: ['card', 'cards', 'weather'],
    description: 'small cards: the weather, and the results of two studies',
    title: 'Saturday in the harbour',
    suggestions: ['Show me charts of the season', 'Show me a diagram of the day'],
    script: [
      say('Saturday looks kind:'),
      block(
        'card',
        `
<div class="mt-card">
  <div class="mt-card-head"><span class="mt-icon" data-icon="sun"></span>North harbour, Saturday</div>
  <div class="mt-stat"><b>21°</b><span class="mt-muted">feels like 19°</span></div>
  <div class="mt-row"><span>Wind</span><b>south-west, 3 to 4</b></div>
  <div class="mt-row"><span>High water</span><b>07:12 &amp; 19:40</b></div>
  <div class="mt-row"><span>Clouds</span><div class="mt-bar" data-pct="35"></div><span>35 %</span></div>
  <span class="mt-chip">calm until six</span>
  <div class="mt-card-foot">From the <a href="https://weather.example/north-sound">marine forecast</a></div>
</div>`,
      ),
      say('And since you asked whether ginger helps against seasickness:'),
      block(
        'card',
        `
<div class="mt-card mt-evidence">
  <div class="mt-section-label">What was measured</div>
  <div class="mt-evidence-grid">
    <div class="mt-finding">
      <div class="mt-stat"><b>−38 %</b><span>fewer sick passengers</span></div>
      <p>Among 79 cadets in their first storm.</p>
      <small>Harbour school, 2019</small>
    </div>
    <div class="mt-finding">
      <div class="mt-stat"><b>no change</b></div>
      <p>Among 40 people who had been sick before.</p>
      <small>North Sound clinic, 2022</small>
    </div>
  </div>
  <div class="mt-caveat">Both groups were small, and the gulls were not asked.</div>
</div>`,
      ),
      say('So take some along, and a seat in the middle of the boat.'),
    ],
  },
  {
    triggerWords: ['chart', 'charts'],
    description: 'every kind of chart, and an invalid one that is shown as code',
    title: 'The season in numbers',
    suggestions: ['Show me a diagram of the day', 'Show me a weather card'],
    script: [
      say('Here is the season so far. Most people go to Skerry:'),
      chart({
        type: 'bar',
        title: 'Passengers by island',
        unit: 'people',
        labels: ['Skerry', 'Lunna', 'Far Holm'],
        series: [{ data: [12800, 7400, 930] }],
        note: 'Counted at the pier, January to September.',
        sources: [{ label: 'Harbour office', url: 'https://harbour.example/counts' }],
      }),
      say('The money goes where it always goes:'),
      chart({
        type: 'pie',
        title: 'What the boats cost',
        unit: '€',
        labels: ['Fuel', 'Repairs', 'Mooring', 'Sandwiches'],
        series: [{ data: [5200, 3100, 1800, 420] }],
      }),
      say('The water was warmer than last year:'),
      chart({
        type: 'line',
        title: 'Water temperature',
        unit: '°',
        labels: months,
        series: [
          { name: '2025', data: [6, 5.5, 6, 8, 11, 14, 17, 18, 16] },
          { name: '2026', data: [7, 6, 6.5, 9, 12, 15, 18, 19, 17] },
        ],
      }),
      say('More trips did not mean more income:'),
      chart({
        type: 'combo',
        title: 'Income and trips',
        unit: '$',
        labels: ['Winter', 'Spring', 'Summer'],
        series: [
          { name: 'Income', data: [120000, 340000, 510000] },
          { name: 'Trips', data: [210, 480, 930], axis: 'right' },
        ],
      }),
      say('And the longer the boat, the deeper it goes:'),
      chart({
        type: 'scatter',
        title: 'Length and draught',
        yLabel: 'Draught',
        unit: 'm',
        points: [
          { x: 4, y: 0.4, size: 2, label: 'Dinghy' },
          { x: 9, y: 1.4, size: 6, label: 'Sloop' },
          { x: 18, y: 2.1, size: 40, label: 'Island ferry' },
        ],
      }),
      say('The last one I never finished:'),
      chart({
        type: 'bar',
        title: 'Gulls',
        labels: ['On the pier', 'On the roof'],
        series: [{ data: [17] }],
      }),
    ],
  },
  {
    triggerWords: ['diagram', 'diagrams'],
    description: 'a small diagram, a tall one, and an invalid one that is shown as code',
    title: 'How the day goes',
    suggestions: ['Show me charts of the season', 'Show me a weather card'],
    script: [
      say('This is how we decide on Saturday morning:'),
      block(
        'mermaid',
        `
flowchart TD
  A[Look out of the window] --> B{Sun?}
  B -->|yes| C[Take the first boat]
  B -->|no| D[Stay in & read]
  D --> A`,
      ),
      say('And this is what you and the harbour say to each other:'),
      block(
        'mermaid',
        `
sequenceDiagram
  participant You
  participant Harbour
  You->>Harbour: May I leave?
  Harbour-->>You: After the ferry
  loop every minute
    You->>Harbour: Now?
  end
  Harbour-->>You: Now.
  You->>Harbour: Thank you!
  Harbour-->>You: Mind the gulls`,
      ),
      say('The way back I leave to you:'),
      block('mermaid', 'flowchart TD\n  A[The island] -->'),
    ],
  },
];

export default visuals;
