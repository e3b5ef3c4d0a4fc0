// Scripted replies of the simulated assistant with longer questionnaires and quizzes.

import { showMedia } from '../deliverables';
import { type Answers, ask, type Question } from '../questions';
import { type Scene, type Script, say, sayExactly, tool } from '../script';

/**
 * Questions refer to options by their exact text: `recommended`, `remembered`, `showWhen` and the
 * keys of the descriptions and swatches all have to match it. The skipper, for instance, is asked
 * for only after `Our own`. The ids show up in the reply, as `repeatAnswers` prints them. An id
 * must therefore not begin with two underscores, which would hide its answer, and must not be `*`,
 * which stands for the note.
 */
const everyKind: Question[] = [
  {
    id: 'boat',
    question: 'Which boat do we take?',
    kind: 'single_select',
    options: ['The ferry', 'Our own', 'A water taxi'],
    recommended: 'The ferry',
    optionDescriptions: { 'The ferry': 'Slow, cheap, and it has a café.', 'Our own': 'Needs a skipper.' },
    presentation: {
      // The first question says how to present all of them.
      mode: 'settings',
      title: 'The crew’s outing',
      description: 'Leave open what you don’t mind, and I’ll choose.',
      submitLabel: 'Book the outing',
    },
  },
  {
    id: 'skipper',
    question: 'Who is the skipper?',
    kind: 'text',
    showWhen: { questionId: 'boat', options: ['Our own'] },
    default_assumption: 'Whoever has a licence',
  },
  {
    id: 'food',
    question: 'What goes into the basket?',
    kind: 'multi_select',
    options: ['Buns', 'Smoked fish', 'Apples', 'Coffee'],
    // An earlier answer, which the app fills in.
    remembered: ['Buns'],
    why: 'Far Holm has no shop.',
  },
  { id: 'crew', question: 'How many are coming?', kind: 'number', default_assumption: 'Seven' },
  { id: 'day', question: 'On which day?', kind: 'date', default_assumption: 'Next Saturday' },
  {
    id: 'papers',
    question: 'Any tickets or lists?',
    kind: 'file',
    multiple: true,
    default_assumption: 'None',
  },
  { id: 'cover', question: 'Which picture goes on the invitation?', kind: 'asset', accept: 'image' },
  {
    id: 'colours',
    question: 'In which colours?',
    kind: 'single_select',
    advanced: true,
    options: ['Dusk over the harbour wall', 'A bright morning at sea'],
    optionDescriptions: { 'A bright morning at sea': 'Easier to read in the sun' },
    optionSwatches: {
      'Dusk over the harbour wall': ['#2b2d5c', '#b4543a', '#f0b67f'],
      'A bright morning at sea': ['#0f7ea8', '#9fd8e6', '#fdf6e3'],
    },
  },
];

/**
 * `setting` translates the text of an option into a value: `Landscape` stands for `16:9` under the
 * key `aspectRatio`. Each option needs its entry in `values`, under exactly the same text.
 */
const renderSettings: Question[] = [
  {
    id: 'quality',
    question: 'How fine shall it be?',
    kind: 'single_select',
    options: ['Draft', 'Standard', 'Fine'],
    recommended: 'Standard',
    setting: { key: 'quality', values: { Draft: 'low', Standard: 'medium', Fine: 'high' } },
    presentation: { mode: 'settings', title: 'Before I paint' },
  },
  {
    id: 'shape',
    question: 'Where will it hang?',
    kind: 'single_select',
    options: ['Square', 'Landscape', 'Portrait'],
    recommended: 'Landscape',
    setting: { key: 'aspectRatio', values: { Square: '1:1', Landscape: '16:9', Portrait: '9:16' } },
  },
];

const nextSteps: Question = {
  id: 'next',
  question: 'What shall I do now?',
  kind: 'single_select',
  options: ['Book the tickets', 'Write to the crew', 'Find a rainy-day plan'],
  recommended: 'Book the tickets',
  optionDescriptions: { 'Book the tickets': 'The last boat back takes only thirty people.' },
  presentation: { mode: 'next_steps' },
};

/**
 * `correctIndex` counts from zero: for “Which side is port?” it is 0, which means `Left`. The
 * order of the rows matters, because a shorter quiz takes them from the top.
 */
const SEAMANSHIP: [
  question: string,
  options: string[],
  correctIndex: number,
  hint: string,
  explanation: string,
][] = [
  [
    'Which side is port?',
    ['Left', 'Right'],
    0,
    'Both words have four letters.',
    'Facing the bow, port is on your left.',
  ],
  [
    'What colour is the starboard light?',
    ['Red', 'Green', 'White'],
    1,
    'Port wine is red.',
    'Red to port, green to starboard.',
  ],
  [
    'What does a knot measure?',
    ['Depth', 'Distance', 'Speed'],
    2,
    'Wind has them too.',
    'One knot is one sea mile an hour.',
  ],
  [
    'Where is the stern?',
    ['At the front', 'At the back'],
    1,
    'The wake begins there.',
    'The bow leads, the stern follows.',
  ],
  [
    'When are tides highest?',
    ['At half moon', 'At full and new moon'],
    1,
    'Think of a line.',
    'Sun and moon then pull together.',
  ],
  [
    'Who gives way?',
    ['The motor boat', 'The sailing boat'],
    0,
    'Who can steer freely?',
    'As a rule, power gives way to sail.',
  ],
];

/**
 * Builds the whole script in advance; only the sentence with the score waits for the answers.
 * `count` must not exceed the number of rows in `SEAMANSHIP`: `slice` would quietly return fewer
 * questions, while the score would still be given out of `count`.
 */
function quiz(quizMode: 'practice' | 'test', count: number): Script {
  const quizEntries = SEAMANSHIP.slice(0, count);
  // The correct option is passed on as text, not as an index. Only the first question gets a
  // `presentation`, since spreading `false` adds nothing to the others.
  const questions = quizEntries.map(
    ([question, options, correctIndex, hint, explanation], index): Question => ({
      id: `q${index + 1}`,
      question,
      kind: 'single_select',
      options,
      quiz: { correctOption: options[correctIndex], hint, explanation },
      ...(index === 0 && {
        presentation: { mode: 'quiz', quizMode, description: 'What a guest on board should know.' },
      }),
    }),
  );
  // Uses the same `quizEntries` as the questions, so that position and id fit together: the entry
  // at index 0 belongs to the answer `q1`.
  const reportScore = (answers: Answers) => {
    // Answers are compared as text. With `Left`, `Red` and `Speed` in the exam, the first and the
    // third match, which makes 2 of 3. A question without an answer is `undefined`, matches no
    // option and counts as not right.
    const score = quizEntries.filter(
      ([, options, correctIndex], index) => answers[`q${index + 1}`] === options[correctIndex],
    ).length;
    // This entry in the answers tells how the quiz was closed. After `end_quiz` the exam above
    // would read “2 of 3 right before you went ashore”, and otherwise “2 of 3 right in all”. The
    // total stays the full number of questions in both cases.
    const ending = answers.__interaction_action === 'end_quiz' ? 'before you went ashore' : 'in all';
    return [say(`You had ${score} of ${count} right ${ending}. The gulls would have had none.`)];
  };
  return [say('Let’s see what stuck.'), ask(questions, reportScore)];
}

/** Shows the user what the service has received. */
const repeatAnswers = (answers: Answers): Script => [
  say('This is what I have noted:'),
  (run) => {
    // The answer "*" is the user's note on all questions. Entries such as "__interaction_action" are no answers.
    const lines = Object.entries(answers)
      .filter(([id]) => !id.startsWith('__'))
      .map(([id, answer]) => `- ${id === '*' ? 'note' : id}: ${[answer].flat().join(', ')}`);
    // The names of received files are read from the run and not from the answers. They come last,
    // after the answers. If there are neither answers nor files, the text is empty.
    const files = run.attachments.map((name) => `- received ${name}`);
    return sayExactly([...lines, ...files].join('\n'))(run);
  },
  say('That is all.'),
];

/**
 * Three of these scenes end by repeating the answers, which works for any set of questions because
 * `repeatAnswers` goes through whatever entries it gets. It wraps each answer in a list and
 * flattens it, so `Buns` and `['Buns', 'Apples']` take the same path; the second becomes “Buns,
 * Apples”. The poster puts its picture first and then spreads the repeated answers into the same
 * script. Both quizzes come from `quiz`: the practice uses all six rows, the exam the first three.
 * `nextSteps` is a single question, so it is put in a list for `ask`.
 */
const questionnaires: Scene[] = [
  {
    triggerWords: ['outing', 'questionnaire'],
    onlyIn: 'chat',
    description: 'every kind of question; you can also type your answers as a message',
    title: 'The crew’s outing',
    script: [say('An outing! Tell me how you want it.'), ask(everyKind, repeatAnswers)],
  },
  {
    triggerWords: ['quiz'],
    onlyIn: 'chat',
    description: 'a practice quiz with hints',
    title: 'A little seamanship',
    script: quiz('practice', 6),
  },
  {
    triggerWords: ['exam'],
    onlyIn: 'chat',
    description: 'a quiz that shows the correct answers only at the end',
    title: 'The guest’s exam',
    script: quiz('test', 3),
  },
  {
    triggerWords: ['poster'],
    onlyIn: 'chat',
    description: 'settings for a picture, which you can save for later pictures',
    title: 'A poster of the harbour',
    script: [
      say('Two things before I begin.'),
      ask(renderSettings, (answers) => [
        tool(
          'media.generate_image',
          { prompt: 'A poster of the harbour' },
          { produces: [showMedia('image', 'harbour-at-dusk.jpg')] },
        ),
        ...repeatAnswers(answers),
      ]),
    ],
  },
  {
    triggerWords: ['next steps', 'what now'],
    onlyIn: 'chat',
    description: 'suggestions for what to do next, which you can decline',
    title: 'After the timetable',
    // With 0 milliseconds to answer, the turn ends at once.
    script: [say('The timetable is settled.'), ask([nextSteps], repeatAnswers, 0)],
  },
];

export default questionnaires;
