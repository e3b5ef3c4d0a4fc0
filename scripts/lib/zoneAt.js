/**
 * Returns a time zone in which it is now `hour` o'clock. A test can choose the time of day this way, without a fake
 * clock that the service wouldn't share.
 * @param {number} hour
 */
exports.zoneAt = (hour) => {
  const ahead = ((hour - new Date().getUTCHours() + 36) % 24) - 12;
  return `Etc/GMT${ahead > 0 ? '-' : '+'}${Math.abs(ahead)}`;
};
