// Scripted replies of the simulated assistant with every kind of formatted text.

import { type Scene, sayExactly } from '../script';

/**
 * The text starts at the left margin because it is sent without `unwrap`, so its indentation
 * counts as Markdown. "Both close at noon." is indented by three spaces, the width of "2. ", which
 * keeps it inside the second item and lets the numbering go on with 3. The footnote is used within
 * a table cell and defined at the very end, so while the reply streams, the reference arrives
 * before its text.
 */
const islands = `
# A week on the islands

Most people **underestimate** the ferries. There are *three* lines, and only one of them runs in winter: see the [timetable](https://ferries.example/north) before you book. ~~The night boat~~ was given up last year.

## What to take along

- A warm jacket, even in July: the wind on the upper deck doesn’t care about the calendar
- Water
  - two bottles for you
  - one for the dog, who will be thirstier than you think
- [x] tickets
- [ ] sun cream

## How it goes

1. Take the bus to the harbour.
2. Buy your ticket at the *green* window. The blue one sells fish, and has done so for forty years.

   Both close at noon.
3. Wait for the horn.

> The sea is calm until it isn’t.
>
> — the keeper of the north light

| Line | Runs | From | Price | Good to know |
|:--|:-:|:-:|--:|---|
| North | all year | Harbour | €12 | Two sailings a day, more on market days |
| South | May to October | Pier 4 | €9 | **No bicycles**<br>Dogs travel free |
| Round trip | Sundays | Harbour | €21 | Calls at all four islands[^1] |

---

And if you miss the last boat, the lighthouse has a spare bed.

[^1]: When the tide allows it. The board on the pier knows best.
`;

/**
 * Backticks are escaped because they would end the template. `"\\n"` reaches the reader as `"\n"`;
 * with a single backslash, a real line break would split the Python string and make it invalid.
 * The closing sentence holds because `week` derives a fixed seed for each day: week 50 uses 350 to
 * 356, and week 51 starts at 357, so no two weeks share one.
 */
const program = `
This looks for the next boat. It takes whatever the timetable holds, so a cancelled sailing simply isn’t there:

\`\`\`typescript
type Sailing = { line: 'north' | 'south'; leaves: Date; seats: number };

/** The next sailing with a free seat, or null when there is none today. */
export function nextSailing(sailings: Sailing[], after = new Date()): Sailing | null {
  const possible = sailings
    .filter(({ leaves, seats }) => leaves > after && seats > 0)
    .sort((a, b) => a.leaves.getTime() - b.leaves.getTime()); // the earliest first, whichever line it is
  return possible[0] ?? null;
}
\`\`\`

You call it with \`nextSailing(await fetchSailings())\`. The simulation for the winter timetable is a bit longer:

\`\`\`python
"""Plays a week of sailings, with weather that does as it likes."""
import random
from dataclasses import dataclass

DAYS = ["Monday", "Tuesday", "Wednesday", "Thursday", "Friday", "Saturday", "Sunday"]


@dataclass
class Weather:
    wind: int
    fog: bool

    @property
    def is_safe(self) -> bool:
        return self.wind < 8 and not self.fog


def forecast(seed: int) -> Weather:
    dice = random.Random(seed)
    return Weather(wind=dice.randint(1, 10), fog=dice.random() < 0.2)


def week(number: int) -> list[str]:
    lines = []
    for index, day in enumerate(DAYS):
        weather = forecast(number * 7 + index)
        state = "sails" if weather.is_safe else "stays in the harbour"
        lines.append(f"{day}: wind {weather.wind}, the boat {state}")
    return lines


if __name__ == "__main__":
    print("\\n".join(week(50)))
\`\`\`

Run it twice: the same week always gets the same weather.
`;

/**
 * Every backslash is doubled, because the template would otherwise consume it: `\f` in `\frac`
 * would become a form feed and `\t` in `\tanh` a tab. The text mixes `$…$`, `\(…\)` and `$$` on
 * lines of their own, and ends with the price "$5", a dollar sign that opens no formula. The table
 * follows from the formula for deep water: with g = 9.81, a length of 2 m gives about 1.8 m/s, and
 * 150 m about 15 m/s.
 */
const physics = `
A boat that starts at $x_0$ with the speed $v_0$ and speeds up by $a$ is, after the time $t$, at

$$
x(t) = x_0 + v_0 t + \\frac{1}{2} a t^2
$$

Waves are the harder part. In deep water, one of the length $\\lambda$ travels at \\(c = \\sqrt{g \\lambda / 2\\pi}\\), which is why long swell arrives before the storm that made it. The height of the sea adds up from all of them:

$$
\\eta(x, t) = \\sum_{n=1}^{\\infty} a_n \\cos\\!\\left( k_n x - \\omega_n t + \\varphi_n \\right), \\qquad \\omega_n^2 = g k_n \\tanh(k_n h)
$$

| Sea | Wave length | Speed |
|---|--:|--:|
| Ripples | $2\\,\\text{m}$ | $1.8\\,\\text{m/s}$ |
| Swell | $150\\,\\text{m}$ | $15\\,\\text{m/s}$ |

None of this is worth the $5 that the harbour master asks for a tide table, but it’s nice to know.
`;

/**
 * The list markers use the digits 1 to 3, because Markdown doesn't recognise Devanagari digits as
 * list numbers; the prices in the table can use them. The text is split only at white space, so
 * vowel signs are never sent apart from their letters.
 */
const hindi = `
## द्वीपों की एक दिन की सैर

सर्दियों में सिर्फ़ **उत्तर वाली नाव** चलती है, इसलिए निकलने से पहले [समय-सारणी](https://ferries.example/north) ज़रूर देख लें। सुबह की नाव *छह बजे* छूटती है, और देर से आने वालों का इंतज़ार नहीं करती।

1. बस से बंदरगाह पहुँचें।
2. हरी खिड़की से टिकट लें। नीली खिड़की पर मछली मिलती है, और यह पिछले चालीस साल से ऐसा ही है।
3. पानी साथ रखें:
   - अपने लिए दो बोतल
   - कुत्ते के लिए एक

> समुद्र तब तक शांत है, जब तक वह शांत है।

| नाव | कब | किराया |
|---|:-:|--:|
| उत्तर | पूरे साल | ₹१२० |
| दक्षिण | मई से अक्टूबर | ₹९० |

आख़िरी नाव छूट जाए, तो लाइटहाउस में एक बिस्तर ख़ाली रहता है।
`;

/**
 * These scenes use `sayExactly` because `unwrap` would change the texts: in `physics`, it would
 * pull each formula up onto the line of its opening `$$`. `trim` removes the line breaks that the
 * templates have at both ends. The rates of 60 and 45 words a second replace the default of 35, so
 * that the long texts finish sooner.
 */
const writing: Scene[] = [
  {
    triggerWords: ['formatting', 'markdown', 'table'],
    description: 'formatted text: headings, lists, a quote, a wide table',
    title: 'A week on the islands',
    suggestions: ['Write some code', 'Show me the math of waves'],
    script: [sayExactly(islands.trim(), 60)],
  },
  {
    triggerWords: ['code', 'program'],
    description: 'a short and a long piece of code',
    title: 'The next boat',
    suggestions: ['Show me the math of waves', 'Show me some formatting'],
    script: [sayExactly(program.trim(), 60)],
  },
  {
    triggerWords: ['math', 'maths', 'formula', 'waves'],
    description: 'formulas, within the text and on separate lines',
    title: 'Why the swell comes first',
    suggestions: ['Write some code', 'Show me some formatting'],
    script: [sayExactly(physics.trim(), 45)],
  },
  {
    triggerWords: ['hindi'],
    description: 'a reply in Hindi',
    title: 'द्वीपों की सैर',
    suggestions: ['Show me some formatting', 'Explain the tides'],
    script: [sayExactly(hindi.trim(), 45)],
  },
];

export default writing;
