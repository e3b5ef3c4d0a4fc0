/**
 * Maps the English human-check prompt and its dismiss label to Hindi.
 */
export default {
  "Quick check that you're human": 'एक छोटी-सी जाँच कि आप इंसान हैं',
  'Dismiss verification': 'जाँच बंद करें',
} as const;
