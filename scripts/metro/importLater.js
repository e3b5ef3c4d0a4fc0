// What `import()` calls in the finished browser app. `__laterScripts` is written by splitScripts.js.

const fetched = new Map();

function fetchScript(address) {
  if (!fetched.has(address)) {
    const arrival = new Promise((resolve, reject) => {
      const script = document.createElement('script');
      script.src = address;
      const fail = () => {
        fetched.delete(address);
        script.remove();
        // As the bundler names it during development.
        reject(Object.assign(new Error(`${address} did not arrive.`), { name: 'AsyncRequireError' }));
      };
      // Some hosts answer for a script that they no longer have with the app's page.
      script.onload = () => (script.isWhole ? resolve() : fail());
      script.onerror = fail;
      document.head.append(script);
    });
    fetched.set(address, arrival);
  }
  return fetched.get(address);
}

/** Runs the module only when all of its scripts are there: one that ran without them would be broken for good. */
function importLater(id) {
  const { folder, names, byPart } = globalThis.__laterScripts;
  const addresses = (byPart[id] ?? []).map((index) => `${folder}/${names[index]}.js`);
  return Promise.all(addresses.map(fetchScript)).then(() => require.importAll(id));
}

// The code may also have been split by Expo, or come from its server.
module.exports = globalThis.__laterScripts ? importLater : require('expo/internal/async-require-module');
