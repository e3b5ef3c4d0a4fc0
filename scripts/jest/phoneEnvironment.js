const Environment = require('./environment');

const WEB_PLATFORM = [
  'fetch',
  'Headers',
  'Request',
  'Response',
  'FormData',
  'Blob',
  'URL',
  'URLSearchParams',
  'AbortController',
  'AbortSignal',
  'ReadableStream',
  'TextDecoder',
  'TextEncoder',
  'structuredClone',
];

/**
 * Keeps Node's own `fetch` and related classes in `nodeWebPlatform`. Jest's preset replaces them by versions that need
 * a real phone.
 */
module.exports = class extends Environment {
  customExportConditions = ['require', 'react-native'];

  async setup() {
    await super.setup();
    this.global.nodeWebPlatform = {
      ...Object.fromEntries(WEB_PLATFORM.map((name) => [name, globalThis[name]])),
      // Since version 24, Node throws an error that can't be caught if the signal aborts after reading a `blob:` URL.
      fetch: (url, request) => fetch(url, /^blob:/.test(url) ? undefined : request),
    };
  }
};
