export default {
  'Copy message': 'मैसेज कॉपी करें',
  Queued: 'कतार में',
  'In context': 'ध्यान में ले लिया गया',
  // These two stand before the name of what they open and close.
  Expand: 'खोलें',
  Collapse: 'बंद करें',
} as const;
