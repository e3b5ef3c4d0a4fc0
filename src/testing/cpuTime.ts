/** Returns how many milliseconds of processor time the work takes, however busy the machine is. */
export function cpuTime(work: () => void) {
  const before = process.cpuUsage();
  work();
  const { user, system } = process.cpuUsage(before);
  return (user + system) / 1000;
}
