import type { Scene } from './action';

type Path = string | ((scene: Scene) => string);

const ask = (scene: Scene, path: Path) =>
  scene.ask<Record<string, unknown>>('GET', typeof path === 'string' ? path : path(scene));

/** Counts the entries that contain the scene's text, in the list that the service returns for this path. */
export const entries = (path: Path) => async (scene: Scene) => {
  const answer = await ask(scene, path);
  const list = Array.isArray(answer) ? answer : (Object.values(answer ?? {}).find(Array.isArray) ?? []);
  return list.filter((entry) => JSON.stringify(entry).includes(scene.text)).length;
};

/** Does the same for a table of the database, such as `messages?role=eq.user`. */
export const rows = (query: string) => entries(({ person }) => `/backend/${person.region}/rest/v1/${query}`);

/** Returns 1 if the record at this path contains the scene's text in any field, or else 0. */
export const record = (path: Path) => async (scene: Scene) =>
  JSON.stringify(await ask(scene, path)).includes(scene.text) ? 1 : 0;
