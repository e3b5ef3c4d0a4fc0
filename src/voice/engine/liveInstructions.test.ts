import {
  buildLivePersonaInstruction,
  buildRecipeLiveConnectOverrides,
  instructionHasLivePersona,
} from './liveInstructions';

test.each([
  [' French ', true],
  [' ', false],
])('a persona whose language is "%s" is held to it: %s', (defaultLanguage, isHeld) => {
  const instruction = buildLivePersonaInstruction({
    name: 'Pilot',
    instructions: 'Be brief.',
    defaultLanguage,
  });
  expect(instructionHasLivePersona(instruction)).toBe(true);
  expect(instruction.includes('## Language\nConduct this ENTIRE conversation in French.')).toBe(isHeld);
});

test.each([
  [
    { reasoning: true, webSearch: { enabled: true } },
    { thinkingLevel: 'medium', searchEnabled: true },
  ],
  [
    { reasoning: { enabled: true, effort: 'high' }, webSearch: false },
    { thinkingLevel: 'high', searchEnabled: false },
  ],
  [{ reasoning: { enabled: true, effort: 'max' } }, { thinkingLevel: 'medium' }],
  [
    { reasoning: { effort: 'high' }, webSearch: {} },
    { thinkingLevel: 'none', searchEnabled: false },
  ],
  [null, {}],
])("a recipe's options %j", (recipeOptions, overrides) => {
  expect(buildRecipeLiveConnectOverrides({ recipeOptions })).toEqual(overrides);
});
