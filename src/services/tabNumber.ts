import { takeExclusively } from './device/storage/exclusive';

/**
 * The app's tabs share the device's storage. Each has a number until it is closed, and writes only under that. Who can
 * `take` another's number for a while may read what a closed tab has left.
 */
export function numberTabs(name: string) {
  let own: Promise<number> | undefined;
  const take = (tab: number) => takeExclusively(`${name} ${tab}`);

  async function takeFree() {
    for (let tab = 0; ; tab++) if (await take(tab)) return tab;
  }
  return {
    take,
    own() {
      own ??= takeFree();
      return own;
    },
  };
}
