import type { Scene } from './action';

type Path = string | ((scene: Scene) => string);

const read = (scene: Scene, path: Path) =>
  scene.sendRequest<Record<string, unknown>>('GET', typeof path === 'string' ? path : path(scene));

/** Counts the entries with the scene's text in the list at this path. */
export const countEntries = (path: Path) => async (scene: Scene) => {
  const response = await read(scene, path);
  const list = Array.isArray(response) ? response : (Object.values(response ?? {}).find(Array.isArray) ?? []);
  return list.filter((entry) => JSON.stringify(entry).includes(scene.text)).length;
};

/** Does the same for a table of the database, such as `messages?role=eq.user`. */
export const countRows = (query: string) =>
  countEntries(({ person }) => `/backend/${person.region}/rest/v1/${query}`);

/** Returns 1 if the record at this path contains the scene's text, or else 0. */
export const countInRecord = (path: Path) => async (scene: Scene) =>
  JSON.stringify(await read(scene, path)).includes(scene.text) ? 1 : 0;
