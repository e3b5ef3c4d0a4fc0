/**
 * A time zone in which it is that hour now: the service, the app and the test keep the same clock.
 *
 * @param {number} hour
 */
exports.zoneAt = (hour) => {
  const ahead = ((hour - new Date().getUTCHours() + 36) % 24) - 12;
  return `Etc/GMT${ahead > 0 ? '-' : '+'}${Math.abs(ahead)}`;
};
