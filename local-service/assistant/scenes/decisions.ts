// Scripted replies of the simulated assistant that ask questions, or for permission.

import { type Answers, ask, askPermission, type Question } from '../questions';
import { type Scene, say, think, together, tool } from '../script';

/**
 * The ids are the keys under which `planFrom` looks up the answers, so both have to change
 * together. `showWhen` compares with the text of an option: the tour is offered only after the
 * answer `Skerry`, and `answers.tour` can be missing otherwise. The island has to stay first,
 * because the `later` scene asks only the first question of this list.
 */
const questions: Question[] = [
  {
    id: 'island',
    question: 'Which island shall it be?',
    kind: 'single_select',
    options: ['Skerry', 'Lunna', 'Far Holm'],
    optionDescriptions: {
      Skerry: 'The lighthouse, and cardamom buns',
      Lunna: 'Swimming and a long lunch',
      'Far Holm': 'Nothing at all, on purpose',
    },
    recommended: 'Lunna',
    default_assumption: 'Lunna, because of the weather',
  },
  {
    id: 'tour',
    question: 'Shall I book the tour of the lighthouse?',
    kind: 'single_select',
    options: ['Yes', 'No'],
    showWhen: { questionId: 'island', options: ['Skerry'] },
  },
  {
    id: 'wishes',
    question: 'What must not be missing?',
    kind: 'multi_select',
    options: ['A swim', 'Good food', 'A walk', 'An hour alone'],
    why: 'It decides which boat you take back.',
  },
  { id: 'day', question: 'Which day suits you?', kind: 'date', default_assumption: 'Next Saturday' },
  {
    id: 'notes',
    question: 'Anything else that I should know?',
    kind: 'text',
    // The app hides this question until the user asks for more.
    advanced: true,
    default_assumption: 'Nothing special',
  },
];

/**
 * Turns an answer of unknown type into words for a sentence. A list such as `['A swim', 'Good
 * food']` becomes “a swim and good food”. A single answer keeps its capitals, so that “Far Holm”
 * stays a name. A missing answer and an empty list both end up as an empty string, which is why
 * the fallback hangs on `||` and not on `??`.
 */
const inWords = (answer: unknown, otherwise: string) =>
  (Array.isArray(answer) ? answer.join(' and ').toLowerCase() : String(answer ?? '')) || otherwise;

/**
 * `String` comes first because `new Date(null)` would be a valid day in 1970, whereas the text
 * “null” or “undefined” gives an invalid date. An invalid date has `NaN` as its time and leads to
 * the fallback, which says the same as the assumption in the question. A date that can be parsed
 * is written with weekday, day and month, but without the year.
 */
const dayInWords = (answer: unknown) => {
  const day = new Date(String(answer));
  return Number.isNaN(day.getTime())
    ? 'next Saturday'
    : day.toLocaleDateString('en-GB', { weekday: 'long', day: 'numeric', month: 'long' });
};

/** Voice calls show the `display_name`. */
const mail = (to: string) =>
  tool('tools.call', { name: 'Mail', to }, { startFields: { display_name: `Writing to ${to}` } });

/**
 * `ask` receives this function and not finished steps, because the text depends on the answers. It
 * has to cope with gaps: the `later` scene asks only for the island, so the wishes become “a
 * swim”, the day becomes “next Saturday”, and the line about the lighthouse stays empty. The
 * search and the reply use the same fallback, Lunna, so that they speak of the same island.
 */
const planFrom = (answers: Answers) => [
  tool('research.web_search', { query: `boats to ${inWords(answers.island, 'Lunna')}` }),
  say(`
    **${inWords(answers.island, 'Lunna')}** it is, with time for ${inWords(answers.wishes, 'a swim')}. Take the boat
    at 07:20 and sit on the left: that’s the side with the seals.

    ${answers.tour === 'Yes' ? 'The lighthouse expects you at nine; the tour ends at the top.' : ''}

    I’ll keep ${dayInWords(answers.day)} free for you.
  `),
];

/**
 * What follows a permission stands inside its branches. The question about the dog is a step in
 * the `allowed` branch of the invitation, so whoever denies the invitation is never asked about
 * the dog. In `letters`, the `map` makes one request for each recipient, and `together` gets both
 * of them along with the closing sentence. Each request has its own two branches, so one letter
 * can be allowed and the other denied.
 */
const decisions: Scene[] = [
  {
    triggerWords: ['questions', 'question', 'ask me'],
    onlyIn: 'chat',
    description: 'questions of several kinds; the assistant waits for your answers',
    title: 'Which island?',
    script: [
      think(
        'Three islands and one day. Where to go depends on the person more than on the boats, so I’ll ask.',
      ),
      say('Gladly. A few questions first, so that it becomes *your* day.'),
      ask(questions, planFrom),
    ],
  },
  {
    triggerWords: ['later', 'parked'],
    onlyIn: 'chat',
    description: 'a question that you can answer long after the reply',
    title: 'A question for later',
    script: [
      say('There is one thing that only you can decide. Take your time, I’ll be here.'),
      // The limit of 0 ms parks the question at once.
      ask(questions.slice(0, 1), planFrom, 0),
    ],
  },
  {
    triggerWords: ['letters'],
    onlyIn: 'chat',
    description: 'two actions that ask for your permission at the same time',
    title: 'Two letters',
    script: [
      together(
        ...['the harbour office', 'the insurance'].map((whom) =>
          askPermission(
            { tool: 'mail.send', summary: `Write to ${whom}.` },
            {
              allowed: [mail(whom), say(`${whom} has its letter.`)],
              denied: [say(`Nothing goes to ${whom}.`)],
            },
          ),
        ),
        say('Both letters are written. They only wait for you.'),
      ),
    ],
  },
  {
    triggerWords: ['approval', 'permission', 'invitation'],
    onlyIn: 'chat',
    description: 'an action that needs your permission, and one that also asks to allow similar actions',
    title: 'An invitation to the crew',
    script: [
      say('I’ve written a short invitation to the crew. Shall it go out?'),
      askPermission(
        { tool: 'mail.send', summary: 'Send “Saturday, 07:10, pier 4” to Ines, Tomasz and five others.' },
        {
          allowed: [
            mail('the crew'),
            askPermission(
              {
                tool: 'mail.send',
                summary: 'Answer Ines, who asks whether she can bring her dog.',
                scope: { label: 'answer questions about the trip' },
              },
              {
                allowed: [mail('Ines'), say('Sent. Six have said yes, and the dog is coming too.')],
                denied: [say('The invitation is out. I leave the dog to you.')],
              },
            ),
          ],
          denied: [
            say(`
              Then it stays here, and nobody has heard of it:

              > Saturday, ten past seven, pier 4. Bring a coat. There will be buns.
            `),
          ],
        },
      ),
    ],
  },
];

export default decisions;
