// Does the work of `import()` in the built browser app: loads the scripts of a module, which splitScripts.js lists in
// `__laterScripts`, and runs it.

const fetched = new Map();

function fetchScript(address) {
  if (!fetched.has(address)) {
    const arrival = new Promise((resolve, reject) => {
      const script = document.createElement('script');
      script.src = address;
      const fail = () => {
        fetched.delete(address);
        script.remove();
        // `lazyModule` recognises the error by this name, which Expo's own loader uses too.
        reject(Object.assign(new Error(`${address} did not arrive.`), { name: 'AsyncRequireError' }));
      };
      // For a missing script, some hosts send the app's HTML page, which doesn't set `isComplete`.
      script.onload = () => (script.isComplete ? resolve() : fail());
      script.onerror = fail;
      document.head.append(script);
    });
    fetched.set(address, arrival);
  }
  return fetched.get(address);
}

/** A module that ran without all of its scripts would stay broken until the page is reloaded. */
function importLater(id) {
  const { folder, names, byPart } = globalThis.__laterScripts;
  const addresses = (byPart[id] ?? []).map((index) => `${folder}/${names[index]}.js`);
  return Promise.all(addresses.map(fetchScript)).then(() => require.importAll(id));
}

// `__laterScripts` is missing if Expo has split the code itself.
module.exports = globalThis.__laterScripts ? importLater : require('expo/internal/async-require-module');
