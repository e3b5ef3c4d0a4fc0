// What the simulated model says in the first call with a new user.

import { nextResponse, textsIn } from '../../records/onboardingScript';
import type { LiveScript } from '../liveScript';

const LANGUAGES = { hi: 'Hindi', ne: 'Nepali', bn: 'Bengali' };

const languageOf = (instruction: string) =>
  Object.entries(LANGUAGES).find(([, name]) => instruction.includes(`spoken naturally in ${name}`))?.[0] ??
  'en';

/** The instruction repeats what was said or typed before the call, such as "User: I run a studio." */
const earlierUserTexts = (instruction: string) =>
  [...instruction.matchAll(/^User: (.*)$/gm)].map(([, words]) => words ?? '');

const onboarding: LiveScript = {
  forTool: 'generate_artifacts',
  // These lines count as the user's words.
  linesToHear: ['I run a design studio, mostly from Gmail.', 'Yes, build it.'],

  begin() {
    let userTexts: string[] | undefined;
    return async ({ from, text }, { instruction, callTool }) => {
      const language = languageOf(instruction);
      userTexts ??= earlierUserTexts(instruction);
      // At the start of a call, the app sends a text.
      if (from === 'app') return textsIn(language)[userTexts.length > 0 ? 'again' : 'greeting'];
      userTexts.push(text);
      if (userTexts.length === 1) await callTool('capture_profile', { role: 'other', work_context: text });
      const { tool, args, words } = nextResponse(userTexts, language);
      await callTool(tool, args);
      return words;
    };
  },
};

export default onboarding;
