import { defineCopy } from '@/i18n/copy';

/** What the activity rail says in addition to the labels of the tools. */
export const getNarrationCopy = defineCopy('narration', {
  /**
   * For a failed step whose label can't become "Couldn't …". Translations can begin with either label, depending on
   * their grammar.
   */
  failed: (label: string, _whileRunning: string): string => (label ? `${label} — failed` : 'Failed'),
  failures: {
    image_moderation: 'Image provider declined the request',
    invalid_arguments: 'Tool arguments need correction',
    program_failed: 'Program exited unsuccessfully',
    timed_out: 'Code execution timed out',
    runtime_unavailable: 'Code execution unavailable',
  },
  needsPermission: 'Stopped — one step needs your permission',
  made: (things: string): string => `Made ${things}`,
  both: (first: string, second: string): string => `${first} and ${second}`,
  andMore: (things: string, count: number): string => `${things} and ${count} more`,
  unfinished: 'Could not finish',
  ran: (count: number): string => (count === 1 ? 'Ran one step' : `Ran ${count} steps`),
});
