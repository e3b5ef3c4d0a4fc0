/**
 * Repeats the tagline held in shellTexts.ts; change both together.
 */
export default {
  'All your AI work in one place': 'आपका सारा AI काम एक ही जगह',
} as const;
