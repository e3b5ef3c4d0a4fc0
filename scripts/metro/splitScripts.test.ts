/*
 * Checks that the serializer from `withSplitScripts` falls back to Expo's own splitting, with a
 * warning, when it can't take a bundle apart. The fake serializer returns `itsOwn` if it is asked
 * to split and the faulty artifacts if not, so the identity check with `toBe` shows which result
 * came back.
 */
import { withSplitScripts } from './splitScripts';

const ENTRY = '/app/entry.js';
const graph = {
  transformOptions: { platform: 'web', dev: false },
  dependencies: new Map([[ENTRY, { path: ENTRY, dependencies: new Map() }]]),
};
/**
 * Gives the graph's single module the id 0, so the `__d` call with id 1 below belongs to no known
 * module.
 */
const options = { serializerOptions: { exporting: true, splitChunks: true }, createModuleId: () => 0 };

afterEach(() => jest.restoreAllMocks());

test.each([
  ['an unknown format', [{ type: 'js', source: 'define(0, function () {});\nrun(0);' }]],
  [
    'an unknown module',
    [{ type: 'js', source: '\n__d(function(){},0,[]);\n__d(function(){},1,[]);\n__r(0);' }],
  ],
  ['no script', []],
])('if a bundle has %s, Expo splits it, with a warning', async (_fault, artifacts) => {
  const warn = jest.spyOn(console, 'warn').mockImplementation(() => {});
  const itsOwn = { artifacts: [], assets: [] };
  const { serializer } = withSplitScripts({
    projectRoot: '/app',
    resolver: {},
    transformer: {},
    serializer: {
      customSerializer: async (...[, , , { serializerOptions }]: [string, [], object, typeof options]) =>
        serializerOptions.splitChunks ? itsOwn : { artifacts, assets: [] },
    },
  });
  expect(await serializer.customSerializer(ENTRY, [], graph, options)).toBe(itsOwn);
  expect(warn).toHaveBeenCalledTimes(1);
});
