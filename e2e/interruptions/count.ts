import type { Scene } from './action';

type Path = string | ((scene: Scene) => string);

const ask = (scene: Scene, path: Path) =>
  scene.ask<Record<string, unknown>>('GET', typeof path === 'string' ? path : path(scene));

/** How many entries of the list that is found there hold the text. */
export const entries = (path: Path) => async (scene: Scene) => {
  const answer = await ask(scene, path);
  const list = Array.isArray(answer) ? answer : (Object.values(answer ?? {}).find(Array.isArray) ?? []);
  return list.filter((entry) => JSON.stringify(entry).includes(scene.text)).length;
};

/** Of a table of the platform, as in `messages?role=eq.user`. */
export const rows = (query: string) => entries(({ person }) => `/backend/${person.region}/rest/v1/${query}`);

/** 1 when the record that is found there holds the text, in whichever field. */
export const record = (path: Path) => async (scene: Scene) =>
  JSON.stringify(await ask(scene, path)).includes(scene.text) ? 1 : 0;
