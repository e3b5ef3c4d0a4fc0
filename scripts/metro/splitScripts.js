const { createHash } = require('node:crypto');
const fs = require('node:fs');
const path = require('node:path');
const { planScripts } = require('./planScripts');

const EXPO_SPLIT_WARNING = 'The scripts are split as Expo does it, and the app opens more slowly.';
/** Where Expo puts the scripts of a browser build. */
const FOLDER = '_expo/static/js/web';
/** Tells importLater.js that the script is complete. For a missing script, a host may send something else. */
const MARK_COMPLETE = 'document.currentScript.isComplete=!0;';
const IMPORT_LATER = require.resolve('./importLater.js');
/** The modules that the login screen loads. They don't wait for code of the home screen. */
const LOGIN = ['src/auth/components/SignInStep.tsx', 'src/auth/components/scene/FlightScene.tsx'];
/** The modules that are loaded with `import()` when a signed-in user opens the home screen. */
const HOME = [
  'src/chat/screen/screens/ChatHomeScreen.tsx',
  'src/meetings/recording/stores/recordings.ts',
  'src/notifications/components/SignedInNotifications.tsx',
];

/**
 * Splits the code of the built browser app by which parts need it (planScripts.js). Expo would put everything that two
 * parts share into one script, for which every page waits.
 */
function withSplitScripts(config) {
  const { customSerializer: serialize } = config.serializer;
  const { resolveRequest } = config.resolver;

  config.resolver.resolveRequest = (context, name, platform) =>
    platform === 'web' &&
    !context.dev &&
    name === config.transformer.asyncRequireModulePath &&
    context.originModulePath !== IMPORT_LATER
      ? { type: 'sourceFile', filePath: IMPORT_LATER }
      : (resolveRequest ?? context.resolveRequest)(context, name, platform);

  config.serializer.customSerializer = async (entry, preModules, graph, options) => {
    const { platform, dev } = graph.transformOptions;
    const { exporting, includeSourceMaps } = options.serializerOptions ?? {};
    // A build with source maps keeps Expo's own scripts, which they match.
    const canSplit = platform === 'web' && !dev && exporting && !includeSourceMaps;
    if (!canSplit) return serialize(entry, preModules, graph, options);

    const withoutSplitting = {
      ...options,
      serializerOptions: { ...options.serializerOptions, splitChunks: false },
    };
    const output = await serialize(entry, preModules, graph, withoutSplitting);
    try {
      return splitOutput(output, entry, graph, {
        root: config.projectRoot,
        idOf: (file) => options.createModuleId(file, { platform }),
      });
    } catch (error) {
      // After an update, the bundler's output may have another format.
      console.warn(`${EXPO_SPLIT_WARNING} ${error.message}`);
      return serialize(entry, preModules, graph, options);
    }
  };
  return config;
}

function splitOutput({ artifacts, assets }, entry, graph, { root, idOf }) {
  const bundle = artifacts.find(({ type }) => type === 'js');
  const [home, login] = [HOME, LOGIN].map((files) => files.map((file) => idOf(path.join(root, file))));
  const scripts = createScripts(bundle.source, entry, graph, idOf, { home, login });
  writeContents(scripts, root);

  const asArtifact = ({ name, source, isInPage = false }) => ({
    ...bundle,
    filename: `${FOLDER}/${name}.js`,
    metadata: { isAsync: !isInPage },
    source,
  });
  return {
    assets,
    artifacts: [...scripts.map(asArtifact), ...artifacts.filter((other) => other !== bundle)],
  };
}

/** Returns all scripts, beginning with those that the page itself loads, in their order. */
function createScripts(bundle, entry, graph, idOf, { home, login }) {
  const { runtime, definitions, starter } = splitBundle(bundle);
  const modules = new Map();
  for (const { path: file, dependencies } of graph.dependencies.values()) {
    const found = [...dependencies.values()].filter(({ absolutePath }) =>
      graph.dependencies.has(absolutePath),
    );
    const idsOf = (isLazy) =>
      found
        .filter(({ data }) => !!data.data.asyncType === isLazy)
        .map(({ absolutePath }) => idOf(absolutePath));
    const code = definitions.get(idOf(file));
    if (code === undefined) throw new Error(`${file} was not found in the bundle.`);
    modules.set(idOf(file), {
      file,
      code,
      size: code.length,
      imports: idsOf(false),
      lazyImports: idsOf(true),
    });
  }

  if (definitions.size !== modules.size) throw new Error('The bundle holds more than the modules.');

  const { first, later } = planScripts(modules, idOf(entry), { together: home, apart: login });
  const script = (label, ids, wrap = (code) => code) => {
    const contents = ids.toSorted((a, b) => a - b).map((id) => modules.get(id));
    const source = wrap(contents.map(({ code }) => code).join('\n'));
    return {
      name: `${label}-${createHash('sha1').update(source).digest('hex').slice(0, 10)}`,
      source,
      contents,
    };
  };

  const byPart = {};
  const others = later.map(({ parts, modules: ids }, index) => {
    for (const part of parts) byPart[part] = [...(byPart[part] ?? []), index];
    const users = [...parts].map((part) => path.parse(modules.get(part).file).name);
    const label = users.length === 1 ? users[0].replace(/\W/g, '') : 'shared';
    return { ...script(label, ids, (code) => `${code}\n${MARK_COMPLETE}`), users };
  });
  const index = { folder: `/${FOLDER}`, names: others.map(({ name }) => name), byPart };
  const homeScripts = [...new Set(home.flatMap((part) => byPart[part] ?? []))];
  const preloader = script(
    'ahead',
    [],
    () => `(${preloadHome})(${JSON.stringify(index)},${JSON.stringify(homeScripts)});`,
  );
  // Sets the index again, in case the small script before this one has failed to load.
  const setIndex = `globalThis.__laterScripts??=${JSON.stringify(index)};`;
  // Everything waits for this code, so it is split in two halves that browsers parse in parallel.
  const [firstHalf, secondHalf] = halve(first, (id) => modules.get(id).size);
  const start = [
    script('entry', firstHalf, (code) => `${setIndex}\n${runtime}${code}`),
    script('entry', secondHalf, (code) => `${code}\n${starter}`),
  ];
  return [
    { ...preloader, users: ['the page'], isInPage: true },
    ...start.map((part) => ({ ...part, users: ['the start'], isInPage: true })),
    ...others,
  ];
}

function halve(ids, sizeOf) {
  const total = ids.reduce((sum, id) => sum + sizeOf(id), 0);
  let size = 0;
  const middle = ids.findIndex((id) => {
    size += sizeOf(id);
    return size > total / 2;
  });
  return [ids.slice(0, middle), ids.slice(middle)];
}

/** Runs in the page while the first large script is loading. Preloads the scripts of the home screen. */
function preloadHome(index, homeScripts) {
  globalThis.__laterScripts = index;
  // Users without a session are already at the login screen (public/index.html).
  if (location.pathname !== '/') return;
  for (const script of homeScripts) {
    const link = document.createElement('link');
    Object.assign(link, { rel: 'preload', as: 'script', href: `${index.folder}/${index.names[script]}.js` });
    document.head.append(link);
  }
}

/**
 * Splits a bundle into the bundler's own code, one `__d(code, id, [imports]);` for each module, and `__r(id);` to
 * start.
 */
function splitBundle(bundle) {
  const start = bundle.indexOf('\n__d(') + 1;
  const end = bundle.indexOf('\n__r(', bundle.lastIndexOf('\n__d(')) + 1;
  const definitions = bundle
    .slice(start, end - 1)
    .split(/\n(?=__d\(function)/)
    .map((code) => [Number(/,(\d+),\[[\w,]*\]\);$/.exec(code.slice(code.lastIndexOf('}')))?.[1]), code]);
  return { runtime: bundle.slice(0, start), definitions: new Map(definitions), starter: bundle.slice(end) };
}

/** Writes .expo/browser-scripts.txt, which says what is in each script, and which parts need it. */
function writeContents(scripts, root) {
  const kB = (size) => `${Math.round(size / 1000)} kB`;
  const text = scripts.map(({ name, source, contents, users }) => {
    const sizes = new Map();
    for (const { file, size } of contents) {
      const origin =
        /.*node_modules.((?:@[\w-]+.)?[\w.-]+)/.exec(file)?.[1] ??
        path.relative(root, path.dirname(file.replace('\0', '')));
      sizes.set(origin, (sizes.get(origin) ?? 0) + size);
    }
    const lines = [...sizes]
      .sort((a, b) => b[1] - a[1])
      .map(([origin, size]) => `${kB(size).padStart(10)}  ${origin}\n`);
    return `${name}.js: ${kB(source.length)} uncompressed, for ${users.join(', ')}\n${lines.join('')}`;
  });
  fs.mkdirSync(path.join(root, '.expo'), { recursive: true });
  fs.writeFileSync(path.join(root, '.expo/browser-scripts.txt'), text.join('\n'));
}

module.exports = { withSplitScripts, EXPO_SPLIT_WARNING };
