import type { CanvasArtifact } from '@/canvas/data/workspace/canvasTabs';
import { type PagePermission, requestPermissions } from '@/canvas/stores/pageConsent';
import type { CallPage } from '@/services/device/pages/SandboxedPage.types';
import { asRecord, asText, isRecord } from '@/services/parse';
import { parseUrl } from '@/services/urls';
import {
  askForImage,
  askForText,
  type Fields,
  failedResult,
  listContexts,
  listMeetings,
  PageError,
  runStorageCommand,
  undefinedIfEmpty,
} from './pageRequests';

const MAX_CONCURRENT_CANVAS_AI_REQUESTS = 3;

/** Carries out what a page requests through `window.marrowtide`, without showing it the user's session. */
export function createPageBridge() {
  let callPage: CallPage | null = null;
  // The running AI requests with their ids. These aren't the keys, because a page may use an id twice.
  const inFlight = new Map<AbortController, string>();

  /** `mayLoad` says from which addresses the page may load pictures. */
  function handleWebViewMessage(
    message: unknown,
    artifact: CanvasArtifact,
    mayLoad: (url: string) => boolean,
  ) {
    const { source, type, payload, ...ids } = asRecord(message);
    const requestId = asText(ids.requestId);
    if (source !== 'canvas-ai-sdk' || !requestId) return;
    const reply = (kind: string, fields: Fields) =>
      callPage?.('__canvasAIBridgeReceive', { source: 'canvas-ai-bridge', requestId, type: kind, ...fields });

    /** Calls `act` if the user allows it. While they are asked, the page suspends the request's time limit. */
    const withConsent = async <Answer>(permissions: PagePermission[], act: () => Promise<Answer>) => {
      reply('user-asked', {});
      const isAllowed = await requestPermissions(artifact, permissions);
      reply('user-answered', {});
      if (!isAllowed) throw new PageError('NO_AUTH', 'Not authenticated');
      return act();
    };

    const requestAi = async (sendRequest: (signal: AbortSignal) => Promise<Fields>) => {
      if (inFlight.size >= MAX_CONCURRENT_CANVAS_AI_REQUESTS)
        return reply('ai-error', {
          error: { code: 'CONCURRENCY_LIMIT', message: 'Too many concurrent AI requests' },
        });
      const controller = new AbortController();
      inFlight.set(controller, requestId);
      const [replyType, fields] = await sendRequest(controller.signal).then(
        (done) => ['ai-done', done] as const,
        (error) =>
          ['ai-error', { error: controller.signal.aborted ? CANCELLED : describeError(error) }] as const,
      );
      inFlight.delete(controller);
      reply(replyType, fields);
    };

    const replyWithList = (items: Promise<Fields[]>) =>
      items.then(
        (found) => reply('list-response', { items: found }),
        (error) => reply('list-error', { error: describeError(error) }),
      );

    if (type === 'ai-cancel')
      for (const [controller, id] of inFlight) if (id === requestId) controller.abort();
    if (type === 'context-list-request') replyWithList(withConsent(['contexts'], listContexts));
    if (type === 'meeting-list-request') replyWithList(withConsent(['meetings'], listMeetings));
    if (!isRecord(payload)) return;
    // The assistant would request the picture, and its site would learn what the page has put into the address.
    if (!addressesIn(payload).every(mayLoad))
      return reply('ai-error', { error: { code: 'UNKNOWN', message: 'Unsupported image source' } });
    if (type === 'ai-request')
      requestAi((signal) =>
        withConsent(permissionsFor(payload), () =>
          askForText(requestId, payload, (chunk) => reply('ai-chunk', { chunk }), signal),
        ),
      );
    if (type === 'ai-image-request')
      requestAi((signal) => withConsent(['assistant'], () => askForImage(requestId, payload, signal)));
    if (type === 'storage-request') {
      const run = () => runStorageCommand(artifact.token ?? null, payload);
      // Without a token, the page has no storage. `run` then only returns an error, so the user isn't asked.
      const outcome = artifact.token ? withConsent(['storage'], run) : run();
      outcome.then(
        (answer) => reply('storage-response', answer),
        ({ message }) => reply('storage-response', failedResult('unauthorized', message)),
      );
    }
  }

  return {
    handleWebViewMessage,
    /** Gives a newly published page its token without a reload, which would delete what the user has typed. */
    sendToken: (token?: string) => callPage?.('__canvasPublished', token ?? null),
    connect(page: CallPage | null) {
      callPage = page;
    },
  };
}

/** Returns the addresses in a request to the assistant, whatever their fields are called, but not those in its texts. */
function addressesIn({ image, messages }: Fields) {
  const addresses: string[] = [];
  JSON.stringify({ image, messages }, (name, value) => {
    const isText = name === 'text' || name === 'content';
    if (typeof value === 'string' && !isText && !value.startsWith('data:')) {
      // Unlike a pattern, this also reads "//a.example". Other words become a path of the base.
      const { protocol, host, href } = parseUrl(value, 'https://base.invalid') ?? {};
      if (href && protocol?.startsWith('http') && host !== 'base.invalid') addresses.push(href);
    }
    return value;
  });
  return addresses;
}

const permissionsFor = ({ contextIds, meetingIds }: Fields): PagePermission[] => [
  'assistant',
  ...(undefinedIfEmpty(contextIds) ? (['contexts'] as const) : []),
  ...(undefinedIfEmpty(meetingIds) ? (['meetings'] as const) : []),
];

const CANCELLED = { code: 'CANCELLED', message: 'Request cancelled' };

const describeError = (error: unknown) => ({
  code: error instanceof PageError ? error.code : 'NETWORK_ERROR',
  message: error instanceof Error ? error.message : String(error),
});
