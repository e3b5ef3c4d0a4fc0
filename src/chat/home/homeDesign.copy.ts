/*
 * Holds the wording of the home screen. HomeActionList builds some of these keys from an action's
 * kind, so renaming one here breaks the lookup there.
 */
import { defineCopy } from '@/i18n/copy';

/**
 * The prompts for research and writing end in a colon and a space, because they are put into the
 * composer unsent and the user completes them.
 */
export const getHomeDesignCopy = defineCopy('homeDesign', {
  forYou: 'For you',
  focus: 'Plan my day',
  focusDetail: 'Decide what matters most today',
  focusPrompt:
    'Help me plan my day. Ask what is on my plate, then help me pick the three things that matter most.',
  research: 'Research a topic',
  researchDetail: 'Get a clear overview, with sources',
  researchPrompt: 'Research this topic and give me the key findings, with sources: ',
  write: 'Write something',
  writeDetail: 'Turn a rough idea into a first draft',
  writePrompt: 'Help me write a first draft of this: ',
  resume: 'Pick up where you left off',
  sourceDetail: 'Choose what your answers draw on',
  empty: 'Nothing coming up',
  emptyDetail: 'The next meetings in your calendar appear here.',
  newMeeting: 'New meeting',
  explore: 'Ways to start',
  close: 'Close',
  allMeetings: 'All meetings',
});
