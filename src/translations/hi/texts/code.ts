/**
 * Named tokens let Hindi put the total first: 20 of 300 becomes “300 में से 20 लाइनें…”.
 */
export default {
  'Showing {{p0}} of {{p1}} lines': '{{p1}} में से {{p0}} लाइनें दिख रही हैं',
} as const;
