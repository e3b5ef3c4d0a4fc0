/*
 * Checks which texts each language gets once it is loaded, and how the typed and spoken openers
 * are built from them.
 */
import { getOnboardingControlsCopy, getOnboardingCopy, loadOnboardingCopy } from './onboardingCopy';
import { buildLocalizedTextOpener, buildWebVoiceOpeningInstruction } from './openers';

// The three texts come from `flow`, `cards` and `controls` in turn. So 'id' shows a language
// without a flow, 'sw' one that has no module, and 7 a value that isn't a language code at all.
test.each([
  ['es-ES', 'Continuar', 'Conectar', 'Silenciar altavoz'],
  ['pt', 'Continuar', 'Conectar', 'Silenciar alto-falante'],
  ['it', 'Continua', 'Connect', 'Mute speaker'],
  ['zh-Hant', '繼續', 'Connect', 'Mute speaker'],
  ['id', 'Continue', 'Hubungkan', 'Bisukan speaker'],
  ['sw', 'Continue', 'Connect', 'Mute speaker'],
  [7, 'Continue', 'Connect', 'Mute speaker'],
])('%s has its own texts, and English for the groups that it lacks', async (language, ...texts) => {
  // Has to come first: the getters are synchronous and return English until the module is there.
  await loadOnboardingCopy(language);
  const copy = getOnboardingCopy(language);
  expect([copy.continue, copy.connectApp, getOnboardingControlsCopy(language).muteSpeaker]).toEqual(texts);
});

// The names cover surrounding spaces, only spaces, and null. None may leave a gap before the dash
// or the emoji.
test.each([
  [
    'en',
    ' Asha ',
    /^Hey Asha — welcome to Marrowtide 👋\n\n\*\*[\w.]+ is:\*\* /,
    /^Start with exactly: "Hey Asha — /,
  ],
  ['xx', '  ', /^Hey — welcome/, /^Start with exactly: "Hey — welcome/],
  ['hi', null, /^👋\n\n.+\n\nसबसे पहले.+$/, /spoken naturally in Hindi .+\(English\): "Hey — welcome/],
])('the openers in %s for the name %j', async (language, name, typed, spoken) => {
  await loadOnboardingCopy(language);
  expect(buildLocalizedTextOpener(language, name)).toMatch(typed);
  expect(buildWebVoiceOpeningInstruction(language, name)).toMatch(spoken);
});
