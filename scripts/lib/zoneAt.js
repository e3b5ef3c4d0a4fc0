/**
 * Returns a time zone in which it is now `hour` o'clock, so that a test can choose the time of day. A fake clock would
 * differ from that of the service.
 * @param {number} hour
 */
exports.zoneAt = (hour) => {
  const ahead = ((hour - new Date().getUTCHours() + 36) % 24) - 12;
  return `Etc/GMT${ahead > 0 ? '-' : '+'}${Math.abs(ahead)}`;
};
