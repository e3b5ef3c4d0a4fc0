// Gives walks (tests of the phone app under Jest) the network classes of a phone, on top of Node's own `fetch`.

const { randomUUID } = require('node:crypto');
const Platform = require('react-native/Libraries/Utilities/Platform').default;
const WebSocket = require('../../scripts/jest/WebSocket');

const { nodeWebPlatform: node, switchedOff } = globalThis;

/** Uses Node's `fetch` in place of a phone's native network code. All layers above are the same as on a phone. */
const send = (url, { signal = switchedOff, ...request } = {}) =>
  node.fetch(String(url), { ...request, signal: node.AbortSignal.any([signal, switchedOff]) });

/**
 * Reads a whole response. If the connection drops, Expo's `fetch` returns the partial response on Android, and older
 * versions waited forever on iPhones. Code that reads a stream gets the error.
 */
async function readToItsEnd(response) {
  const pieces = [];
  try {
    for await (const bytes of response.body ?? []) pieces.push(bytes);
  } catch {
    if (Platform.OS === 'ios') await new Promise(() => {});
  }
  return Buffer.concat(pieces);
}

function connectStreamedFetch() {
  Object.assign(globalThis.expo.modules.ExpoFetchModule, {
    NativeResponse: class extends globalThis.expo.SharedObject {
      get _rawHeaders() {
        return [...this.response.headers];
      }
      get status() {
        return this.response.status;
      }
      get statusText() {
        return this.response.statusText;
      }
      get url() {
        return this.response.url;
      }
      get redirected() {
        return this.response.redirected;
      }
      async text() {
        return (await readToItsEnd(this.response)).toString();
      }
      async arrayBuffer() {
        return new Uint8Array(await readToItsEnd(this.response)).buffer;
      }
      cancelStreaming() {}
      async startStreaming() {
        const pump = async () => {
          for await (const bytes of this.response.body ?? [])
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
      aborter = new node.AbortController();
      constructor(response) {
        this.nativeResponse = response;
      }
      cancel() {
        this.aborter.abort();
      }
      async start(url, options, body) {
        this.nativeResponse.response = await send(url, { ...options, body, signal: this.aborter.signal });
      }
    },
  });
  jest.doMock('expo/fetch', () => require('expo/src/winter/fetch'));
}

/** Simulates a phone's memory for blobs. Returns a function that adds one. */
function connectBlobs() {
  const blobs = new Map();
  const bytesOf = ({ blobId, offset, size }) => blobs.get(blobId).subarray(offset, offset + size);
  const joined = (parts) =>
    Buffer.concat(parts.map(({ type, data }) => (type === 'string' ? Buffer.from(data) : bytesOf(data))));
  const mockModule = (name, module) =>
    jest.doMock(`react-native/Libraries/Blob/${name}`, () => ({ __esModule: true, default: module }));
  mockModule('NativeBlobModule', {
    addNetworkingHandler() {},
    createFromParts: (parts, id) => void blobs.set(id, joined(parts)),
    release: (id) => void blobs.delete(id),
  });
  mockModule('NativeFileReaderModule', {
    readAsText: async (blob) => bytesOf(blob).toString(),
    readAsDataURL: async (blob) => `data:${blob.type};base64,${bytesOf(blob).toString('base64')}`,
  });
  return (bytes, type) => {
    const blobId = randomUUID();
    blobs.set(blobId, bytes);
    return { blobId, offset: 0, size: bytes.length, type };
  };
}

/** In bytes. An iPhone loads a form into memory twice, and ends an app that uses too much. */
const MOST_IN_MEMORY = 50_000_000;

/** Converts a phone's form, with the files that it names, into one for Node's `fetch`. */
async function toNodeBody(body) {
  if (!body?.getParts) return body;
  const { File } = require('expo-file-system');
  const form = new node.FormData();
  for (const { fieldName, string, uri, type, headers } of body.getParts()) {
    if (uri && Platform.OS === 'ios' && new File(uri).size > MOST_IN_MEMORY)
      throw new Error('The system has ended the app');
    if (!uri) {
      form.append(fieldName, string);
      continue;
    }
    const [, name] = /; filename="(.*)"$/.exec(headers['content-disposition']);
    form.append(fieldName, new node.Blob([await new File(uri).bytes()], { type }), name);
  }
  return form;
}

function connectXmlHttpRequest() {
  const keepBlob = connectBlobs();
  const events = new (require('node:events').EventEmitter)().setMaxListeners(0);
  const aborters = [];
  const networking = {
    addListener(name, listener) {
      events.on(name, listener);
      return { remove: () => events.off(name, listener) };
    },
    abortRequest: (id) => aborters[id - 1].abort(),
    async sendRequest(method, _name, url, headers, body, type, _isIncremental, _timeout, onCreated) {
      const aborter = new node.AbortController();
      const id = aborters.push(aborter);
      onCreated(id);
      try {
        const response = await send(url, {
          method,
          headers,
          body: await toNodeBody(body),
          signal: aborter.signal,
        });
        const bytes = Buffer.from(await response.arrayBuffer());
        if (method === 'HEAD' && Platform.OS === 'android' && Number(response.headers.get('content-length')))
          throw new Error('Content-Length and stream length disagree');
        events.emit('didReceiveNetworkResponse', [
          id,
          response.status,
          Object.fromEntries(response.headers),
          url,
        ]);
        const data =
          type === 'blob' ? keepBlob(bytes, response.headers.get('content-type')) : bytes.toString();
        events.emit('didReceiveNetworkData', [id, data]);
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

/** Replaces Node's network classes by those of React Native and Expo, which lack some features. */
function installPhoneNetwork() {
  const install = (classes) => {
    for (const [name, value] of Object.entries(classes)) {
      Object.defineProperty(globalThis, name, { value, configurable: true, writable: true });
    }
  };
  const { AbortController, AbortSignal } = require('abort-controller/dist/abort-controller');
  require('expo/src/winter/AbortSignal').installAbortSignalPatch(AbortSignal);
  const FormData = require('react-native/Libraries/Network/FormData').default;
  jest.requireActual('expo/src/winter/FormData').installFormDataPatch(FormData);
  const XMLHttpRequest = connectXmlHttpRequest();
  const Blob = require('react-native/Libraries/Blob/Blob').default;
  const FileReader = require('react-native/Libraries/Blob/FileReader').default;
  const { URL, URLSearchParams } = require('expo/src/winter/url');
  const { TextDecoder } = require('expo/src/winter/TextDecoder');

  install({ AbortController, AbortSignal, FormData, Blob, FileReader });
  install({ URL, URLSearchParams, TextDecoder, WebSocket, XMLHttpRequest });
  // Comes last, because whatwg-fetch checks which of the classes above exist.
  const { fetch, Headers, Request, Response } = require('whatwg-fetch');
  install({ fetch, Headers, Request, Response });
  connectStreamedFetch();
  // When the app starts, Expo replaces `fetch` unless this variable is set.
  if (process.env.EXPO_PUBLIC_USE_RN_FETCH !== '1')
    install({ fetch: require('expo/src/winter/fetch').fetch });
}

module.exports = { installPhoneNetwork, send };
