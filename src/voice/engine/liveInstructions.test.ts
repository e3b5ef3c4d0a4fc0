/*
 * Checks when a persona fixes the language of a call, and how a recipe's stored options become
 * connect settings.
 */
import {
  buildLivePersonaInstruction,
  buildRecipeLiveConnectOverrides,
  instructionHasLivePersona,
} from './liveInstructions';

test.each([
  [' French ', true],
  [' ', false],
])('a persona with the language "%s" speaks only that: %s', (defaultLanguage, isFixed) => {
  const instruction = buildLivePersonaInstruction({
    name: 'Pilot',
    instructions: 'Be brief.',
    defaultLanguage,
  });
  expect(instructionHasLivePersona(instruction)).toBe(true);
  expect(instruction.includes('## Language\nConduct this ENTIRE conversation in French.')).toBe(isFixed);
});

// Covers both stored forms of a switch. The unknown effort "max" becomes "medium", an effort
// without `enabled` counts as off, and an option that is missing sets nothing: the third case has
// no searchEnabled, and null gives no overrides.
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
