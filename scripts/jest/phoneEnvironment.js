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

/** Keeps Node's own fetch and its relatives at hand: the phone set-up replaces them by ones that need a phone. */
module.exports = class extends Environment {
  customExportConditions = ['require', 'react-native'];

  async setup() {
    await super.setup();
    this.global.nodeWebPlatform = {
      ...Object.fromEntries(WEB_PLATFORM.map((name) => [name, globalThis[name]])),
      // From 24 on, Node throws where nobody can catch it when the signal ends after a `blob:` has been read.
      fetch: (url, request) => fetch(url, /^blob:/.test(url) ? undefined : request),
    };
  }
};
