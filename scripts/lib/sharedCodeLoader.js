// Stands in the page, before the app's code brings the function that loads its parts: see browserApp.mjs.
{
  let load;
  let shared;
  const loadAfterShared = async (part) => {
    // Fetched side by side, but a part that ran before what it needs would be broken for good.
    document.head.append(
      Object.assign(document.createElement('link'), { rel: 'preload', as: 'script', href: part }),
    );
    shared ??= load('SHARED_CODE').catch((error) => {
      shared = undefined;
      throw error;
    });
    await shared;
    return load(part);
  };
  Object.defineProperty(globalThis, '__loadBundleAsync', {
    get: () => load && loadAfterShared,
    set: (loader) => {
      load = loader;
    },
  });
}
