/*
 * Checks how service responses become personas, list rows, summaries and drafts, and which drafts
 * can be saved. One parsed list serves the tests of the default and of the rows, and the other
 * tests build their own persona. Sharing it is possible because the tested functions return new
 * values and leave the list as it was.
 */
import { draftFor, inputFromDraft } from './personaDraft';
import { type PersonaTab, personaRows, personaSummary } from './personaRows';
import {
  defaultPersonaOf,
  parseVoicePersona,
  parseVoicePersonaList,
  personaVoiceStyleHint,
  withoutPersona,
} from './voicePersona';

/**
 * The last entry has no id, so parsing drops it and three personas remain.
 */
const list = parseVoicePersonaList({
  defaultPersonaId: 'own',
  personas: [
    { id: 'plain', name: 'Plain', categorySlug: 'work', tags: ['Debate'] },
    { id: 'star', name: 'Star', isFeatured: true, isDefault: true },
    { id: 'own', name: 'Own', ownerUserId: 'me', categorySlug: 'work' },
    { name: 'Without an id' },
  ],
});

test("the default persona is the chosen one, else the service's, else the first", () => {
  // Each removal takes away the current default. 'star' follows because of `isDefault`, then
  // 'plain' as the first one left, then null for an empty list.
  const afterOwn = withoutPersona(list, 'own');
  const afterStar = withoutPersona(afterOwn, 'star');
  expect(
    [afterOwn, afterStar, withoutPersona(afterStar, 'plain')].map((left) => left.defaultPersonaId),
  ).toEqual(['star', 'plain', null]);
  // Without a chosen id, the flag on 'star' decides, although 'plain' comes first.
  expect([list, { ...list, defaultPersonaId: null }].map((each) => defaultPersonaOf(each)?.id)).toEqual([
    'own',
    'star',
  ]);
});

// A lone space is trimmed away and keeps the sections. 'DEBA' finds the tag 'Debate' despite its
// case, and 'work' finds category slugs. In the last case 'plain' is on the tab too, but lacks the
// searched text.
test.each<[string, PersonaTab, string[]]>([
  [' ', 'all', ['myPersonasSection', 'own', 'featured', 'star', 'morePersonas', 'plain']],
  [' DEBA', 'all', ['plain']],
  ['work', 'all', ['plain', 'own']],
  ['', 'my', ['own']],
  ['own', 'category:work', ['own']],
])('"%s" on the tab %s', (search, tab, rows) => {
  expect(
    personaRows(list.personas, search, tab).map((row) =>
      row.kind === 'header' ? row.label : row.persona.id,
    ),
  ).toEqual(rows);
});

test('the summary and the voice style come from the instructions', () => {
  const instructions = '## Tone\n- Be **kind**.\n\n  Then be brief.';
  expect(personaSummary(parseVoicePersona({ instructions }))).toBe('Tone • Be kind. Then be brief.');
  // A sentence ends only where a space follows the mark, so 'v1.2' stays whole.
  expect(['Be  kind!\n\nBe brief.', 'v1.2', ' ', 'x'.repeat(300)].map(personaVoiceStyleHint)).toEqual([
    'Be kind!',
    'v1.2',
    '',
    'x'.repeat(240),
  ]);
});

test('saving a persona without changes keeps all fields', () => {
  const saved = {
    name: 'Pilot',
    description: 'Knows the harbour',
    instructions: 'Speak slowly and clearly.',
    defaultLanguage: 'Welsh',
    defaultVoice: 'A voice that came later',
    thinkingLevel: 'high',
    searchEnabled: false,
    categoryId: 'work',
    tags: ['sea', 'wind'],
    accentColor: '#ef4444',
  };
  // `String` merely fills the `copyName` parameter, which editing doesn't call.
  expect(inputFromDraft(draftFor({ mode: 'edit', persona: parseVoicePersona(saved) }, String))).toEqual(
    saved,
  );
});

test('a duplicate keeps everything but the name, and is trimmed when it is saved', () => {
  const persona = parseVoicePersona({
    name: 'n'.repeat(78),
    instructions: `\n${'i'.repeat(20)}\n`,
    thinkingLevel: 'high',
    categoryId: 'work',
    defaultLanguage: 'Welsh',
  });
  const draft = draftFor({ mode: 'duplicate', persona }, (name) => `${name} (copy)`);
  // The copied name has 78 + 7 = 85 characters and is cut to 80, which leaves ' (' of the suffix.
  // The ninth tag, 'i', is dropped.
  expect(inputFromDraft({ ...draft, description: ' ', tags: ' a,, b ,c,d,e,f,g,h,i' })).toEqual({
    name: `${persona.name} (`,
    description: null,
    instructions: 'i'.repeat(20),
    defaultLanguage: 'Welsh',
    defaultVoice: 'Zephyr',
    thinkingLevel: 'high',
    searchEnabled: true,
    categoryId: 'work',
    tags: [...'abcdefgh'],
    accentColor: '#10b981',
  });
  // Each flaw alone must block saving. The 19 letters stand between spaces to show that the length
  // is taken after trimming.
  for (const flaw of [
    { name: ' ' },
    { name: 'n'.repeat(81) },
    { description: 'd'.repeat(281) },
    { instructions: ` ${'i'.repeat(19)} ` },
    { instructions: 'i'.repeat(8001) },
  ])
    expect(inputFromDraft({ ...draft, ...flaw })).toBeNull();
});
