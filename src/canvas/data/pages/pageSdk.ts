import { scriptSafeJson } from '@/markdown/data/diagrams/scriptSafeJson';

/**
 * Returns the script for `window.marrowtide`, with which a page can use the AI, list contexts and meetings, and store
 * data. The script posts each request to the app (`pageBridge.ts`). It is a string, because phones only have the app's
 * own functions as bytecode.
 */
export const createCanvasAISdkScript = ({ artifactToken }: { artifactToken?: string | null } = {}) =>
  `<script>(function () {
'use strict';
const BRIDGE_CONFIG = ${scriptSafeJson({ artifactToken: artifactToken ?? null })};
window.__canvasPublished = (artifactToken) => void Object.assign(BRIDGE_CONFIG, { artifactToken });
${REQUESTS}
${AI}
${STORAGE}
window.marrowtide = { ai, storage: { shared: storageScope('shared'), mine: storageScope('mine') } };
console.log('[marrowtide] SDK ready — marrowtide.ai.* and marrowtide.storage.{shared,mine}');
})();</script>`;

// Posts requests to the app. While that asks the user for permission, the time limit is suspended.
const REQUESTS = `
const LIMITS = {
  'ai-request': [60000, 'AI request timed out (60s)', 'TIMEOUT'],
  'ai-image-request': [90000, 'Image generation timed out (90s)', 'TIMEOUT'],
  'context-list-request': [15000, 'List request timed out (15s)', 'TIMEOUT'],
  'meeting-list-request': [15000, 'List request timed out (15s)', 'TIMEOUT'],
  'storage-request': [15000, 'Storage request timed out', 'timeout'],
};
const pending = new Map();
const failure = (message, code, more) => Object.assign(new Error(message), { code }, more);
const demand = (value, message) => {
  if (!value) throw new Error(message);
};
const newId = () =>
  window.crypto?.randomUUID?.() ??
  'xxxxxxxx-xxxx-4xxx-yxxx-xxxxxxxxxxxx'.replace(/[xy]/g, (place) =>
    Math.floor(place === 'x' ? Math.random() * 16 : 8 + Math.random() * 4).toString(16));

const post = (type, payload, onChunk) =>
  new Promise((resolve, reject) => {
    const requestId = newId();
    const message = JSON.stringify({ source: 'canvas-ai-sdk', type, requestId, payload });
    const [limit, tooLate, code] = LIMITS[type];
    const request = { resolve, reject, onChunk, chunks: [] };
    request.startTimer = () => {
      request.timer = setTimeout(() => {
        pending.delete(requestId);
        reject(failure(tooLate, code));
      }, limit);
    };
    request.startTimer();
    pending.set(requestId, request);
    window.ReactNativeWebView.postMessage(message);
  });

const refusal = (error, message, code) =>
  failure(error?.message ?? message, error?.code ?? code, {
    ...(error?.current && { current: error.current }),
    ...(error?.retryAfter != null && { retryAfter: error.retryAfter }),
  });

const ENDINGS = {
  'ai-done': ({ resolve, chunks }, { usage, url }) => resolve({ text: chunks.join(''), usage: usage ?? null, ...(url && { url }) }),
  'ai-error': ({ reject }, { error }) => reject(refusal(error, 'AI request failed', 'UNKNOWN')),
  'list-response': ({ resolve }, { items }) => resolve(items ?? []),
  'list-error': ({ reject }, { error }) => reject(refusal(error, 'List request failed', 'UNKNOWN')),
  'storage-response': ({ resolve, reject }, { ok, result, error }) =>
    ok ? resolve(result ?? {}) : reject(refusal(error, 'Storage request failed', 'internal')),
};

window.__canvasAIBridgeReceive = (reply) => {
  const request = reply?.source === 'canvas-ai-bridge' && pending.get(reply.requestId);
  if (!request) return;
  if (reply.type === 'user-asked') clearTimeout(request.timer);
  else if (reply.type === 'user-answered') request.startTimer();
  else if (reply.type === 'ai-chunk') {
    request.chunks.push(reply.chunk);
    try {
      request.onChunk?.(reply.chunk);
    } catch (error) {
      console.error('[marrowtide.ai] onChunk error:', error);
    }
  } else if (ENDINGS[reply.type]) {
    clearTimeout(request.timer);
    pending.delete(reply.requestId);
    ENDINGS[reply.type](request, reply);
  }
};`;

// `marrowtide.ai`. The options `contexts` and `meetings` are lists of ids, or true for all. With any other value, none
// are sent.
const AI = `
const normalizeIds = (option, all) => {
  if (option === null) return [];
  if (option === true) return [all];
  return Array.isArray(option) && option.length > 0 ? option : undefined;
};

const makeRequest = async (messages, { model, maxTokens, temperature, contexts, meetings, onChunk }) => {
  demand(messages?.length, 'messages array is required');
  return post('ai-request', {
    model: model || undefined,
    messages,
    stream: true,
    maxTokens: maxTokens || undefined,
    temperature: temperature ?? undefined,
    contextIds: normalizeIds(contexts, '__all_contexts__'),
    meetingIds: normalizeIds(meetings, '__all_meetings__'),
  }, onChunk);
};

const snapshotOf = (source, width, height) => {
  const canvas = Object.assign(document.createElement('canvas'), { width, height });
  canvas.getContext('2d').drawImage(source, 0, 0, width, height);
  return canvas.toDataURL('image/png');
};

const toDataURL = async (image) => {
  if (typeof image === 'string') return image;
  if (image instanceof HTMLCanvasElement) return image.toDataURL('image/png');
  if (image instanceof HTMLImageElement) return snapshotOf(image, image.naturalWidth || image.width, image.naturalHeight || image.height);
  if (image instanceof HTMLVideoElement) return snapshotOf(image, image.videoWidth, image.videoHeight);
  demand(image instanceof Blob, 'Unsupported image source — pass a File, Blob, HTMLImageElement, HTMLCanvasElement, HTMLVideoElement, or data URI string');
  return new Promise((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(reader.result);
    reader.onerror = () => reject(new Error('Failed to read file'));
    reader.readAsDataURL(image);
  });
};

const ai = {
  defaults: { contexts: 'auto', meetings: 'auto' },
  generate: (options) => makeRequest(options?.messages, { ...options, onChunk: undefined }),
  stream: (options) => makeRequest(options?.messages, { ...options }),
  async chat({ message, system, history, ...options } = {}) {
    demand(message, 'message is required');
    const before = [...(system ? [{ role: 'system', content: system }] : []), ...(Array.isArray(history) ? history : [])];
    return makeRequest([...before, { role: 'user', content: message }], options);
  },
  async vision({ prompt, image, contexts, meetings, ...options } = {}) {
    demand(prompt, 'prompt is required');
    demand(image, 'image is required (File, Blob, canvas, or data URI)');
    const url = await toDataURL(image);
    demand(typeof url === 'string', 'Failed to convert image to data URL');
    const content = [{ type: 'text', text: String(prompt) }, { type: 'image_url', image_url: { url } }];
    return makeRequest([{ role: 'user', content }], options);
  },
  async image({ prompt, image, aspectRatio } = {}) {
    demand(prompt, 'prompt is required');
    return post('ai-image-request', { prompt, aspectRatio: aspectRatio || '1:1', image: image ? await toDataURL(image) : undefined });
  },
  listContexts: () => post('context-list-request'),
  listMeetings: () => post('meeting-list-request'),
};`;

// `marrowtide.storage`. `patch` reads, changes and writes a value, and starts again if it has changed meanwhile.
const STORAGE = `
const PATCH_RETRIES = 3;
let hasToldOfSubscribe = false;

const storageScope = (scope) => {
  const request = async (action, fields) => {
    if (!BRIDGE_CONFIG.artifactToken) throw failure('marrowtide.storage requires a published canvas artifact.', 'not_published');
    return post('storage-request', { scope, action, ...fields });
  };
  const getWithMeta = async (key) => {
    const { value, version } = await request('get', { key });
    return { value: value ?? null, version: typeof version === 'number' ? version : 0 };
  };
  const set = async (key, value, options) => {
    const stored = await request('set', { key, value, expectedVersion: options?.expectedVersion });
    window.dispatchEvent(new Event('canvas-stored'));
    return stored;
  };

  return {
    getWithMeta,
    set,
    get: async (key) => (await getWithMeta(key)).value,
    list: async (prefix) => (await request('list', { prefix: prefix || undefined })).entries ?? [],
    delete: (key, options) => request('delete', { key, expectedVersion: options?.expectedVersion }),
    async patch(key, change) {
      for (let retries = 0; ; retries++) {
        const { value, version } = await getWithMeta(key);
        const copy = JSON.parse(JSON.stringify(value));
        const changed = change(copy);
        try {
          return await set(key, changed === undefined ? copy : changed, { expectedVersion: version });
        } catch (error) {
          if (error.code !== 'conflict' || retries === PATCH_RETRIES) throw error;
        }
      }
    },
    subscribe() {
      if (!hasToldOfSubscribe) console.debug('[marrowtide.storage] subscribe() is a v1 stub. Poll on focus or re-read after writes.');
      hasToldOfSubscribe = true;
      return () => {};
    },
  };
};`;
