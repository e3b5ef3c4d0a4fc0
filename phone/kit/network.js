const WebSocket = require('../../scripts/jest/WebSocket');

const { nodeWebPlatform: node, switchedOff } = globalThis;

/** What stands below the phone's own classes: the one part that is Node's. */
const send = (url, { signal = switchedOff, ...request } = {}) =>
  node.fetch(String(url), { ...request, signal: node.AbortSignal.any([signal, switchedOff]) });

function connectFetch() {
  Object.assign(globalThis.expo.modules.ExpoFetchModule, {
    NativeResponse: class extends globalThis.expo.SharedObject {
      get _rawHeaders() {
        return [...this.answer.headers];
      }
      get status() {
        return this.answer.status;
      }
      get statusText() {
        return this.answer.statusText;
      }
      get url() {
        return this.answer.url;
      }
      get redirected() {
        return this.answer.redirected;
      }
      text() {
        return this.answer.text();
      }
      arrayBuffer() {
        return this.answer.arrayBuffer();
      }
      cancelStreaming() {}
      async startStreaming() {
        const pump = async () => {
          for await (const bytes of this.answer.body ?? [])
            this.emit('didReceiveResponseData', new Uint8Array(bytes));
        };
        pump().then(
          () => this.emit('didComplete'),
          (error) => switchedOff.aborted || this.emit('didFailWithError', error.message),
        );
        return null;
      }
    },
    NativeRequest: class {
      ending = new node.AbortController();
      constructor(response) {
        this.response = response;
      }
      cancel() {
        this.ending.abort();
      }
      async start(url, options, body) {
        this.response.answer = await send(url, { ...options, body, signal: this.ending.signal });
      }
    },
  });
  return require('expo/src/winter/fetch').fetch;
}

/** As the phone does, it reads the files that a form names from its own disk. */
async function toNodeBody(body) {
  if (!body?.getParts) return body;
  const { File } = require('expo-file-system');
  const form = new node.FormData();
  for (const { fieldName, string, uri, name, type } of body.getParts()) {
    if (uri) form.append(fieldName, new node.Blob([await new File(uri).bytes()], { type }), name);
    else form.append(fieldName, string);
  }
  return form;
}

function connectXmlHttpRequest() {
  const events = new (require('node:events').EventEmitter)().setMaxListeners(0);
  const endings = [];
  const networking = {
    addListener(name, listener) {
      events.on(name, listener);
      return { remove: () => events.off(name, listener) };
    },
    abortRequest: (id) => endings[id - 1].abort(),
    async sendRequest(method, _name, url, headers, body, _type, _isIncremental, _timeout, onCreated) {
      const ending = new node.AbortController();
      const id = endings.push(ending);
      onCreated(id);
      try {
        const answer = await send(url, {
          method,
          headers,
          body: await toNodeBody(body),
          signal: ending.signal,
        });
        const text = await answer.text();
        events.emit('didReceiveNetworkResponse', [
          id,
          answer.status,
          Object.fromEntries(answer.headers),
          url,
        ]);
        events.emit('didReceiveNetworkData', [id, text]);
        events.emit('didCompleteNetworkResponse', [id, '', false]);
      } catch (error) {
        events.emit('didCompleteNetworkResponse', [id, error.message, false]);
      }
    },
  };
  jest.doMock('react-native/Libraries/Network/RCTNetworking', () => ({
    __esModule: true,
    default: networking,
  }));
  return require('react-native/Libraries/Network/XMLHttpRequest').default;
}

/** Puts what React Native and Expo bring along in the place of Node's, which can do more. */
function installPhoneNetwork() {
  const install = (classes) => {
    for (const [name, value] of Object.entries(classes)) {
      Object.defineProperty(globalThis, name, { value, configurable: true, writable: true });
    }
  };
  const { Headers, Request, Response } = require('whatwg-fetch');
  const { AbortController, AbortSignal } = require('abort-controller/dist/abort-controller');
  require('expo/src/winter/AbortSignal').installAbortSignalPatch(AbortSignal);
  const FormData = require('react-native/Libraries/Network/FormData').default;
  jest.requireActual('expo/src/winter/FormData').installFormDataPatch(FormData);
  const Blob = require('react-native/Libraries/Blob/Blob').default;
  const { URL, URLSearchParams } = require('expo/src/winter/url');
  const { TextDecoder } = require('expo/src/winter/TextDecoder');

  install({ Headers, Request, Response, AbortController, AbortSignal, FormData, Blob });
  install({ URL, URLSearchParams, TextDecoder, WebSocket });
  install({ fetch: connectFetch(), XMLHttpRequest: connectXmlHttpRequest() });
}

module.exports = { installPhoneNetwork, send };
