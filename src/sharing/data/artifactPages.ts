import {
  joinPublishedPages,
  type PublishedPage,
  readPublishedPages,
} from '@/canvas/data/workspace/publishedPages';
import { deviceRecords } from '@/services/deviceRecords';
import { asRecord, asTexts } from '@/services/parse';
import { serviceTime } from '@/services/session/serviceClock';
import { createTaskQueue } from '@/services/taskQueue';

const records = deviceRecords('marrowtide:openPages:v1:', { days: 1000 });

export type ArtifactPage = Pick<PublishedPage, 'token' | 'visibility'>;

/** Stores an artifact's pages for all of the user's devices. */
export type PagesInCanvas = {
  read: () => PublishedPage[];
  /** Loads what other devices have saved. */
  refresh: () => Promise<unknown>;
  save: (pages: PublishedPage[]) => void;
};

function readRecord(record: unknown): PublishedPage[] {
  const { pages, tokens, unlisted } = asRecord(record);
  const isUnlisted = new Set(asTexts(unlisted));
  // Earlier versions of the app only stored the `tokens` of open pages, and later which are `unlisted`. The others may
  // be public.
  const earlier = asTexts(tokens).map(
    (token): PublishedPage => ({ token, visibility: isUnlisted.has(token) ? 'unlisted' : 'public', at: 0 }),
  );
  return joinPublishedPages(readPublishedPages(pages), earlier);
}

export async function readKnownTokens(): Promise<string[]> {
  const storedPages = (await records.ids()).map(async (id) => readRecord(await records.at(id).read()));
  return (await Promise.all(storedPages)).flat().map(({ token }) => token);
}

/**
 * Remembers an artifact's published pages and who can open them, which the service doesn't report. The canvas stores
 * this for all devices, and this device in case the artifact is removed from the canvas.
 */
export function pagesOfArtifact(artifactId: string) {
  const record = records.at(artifactId);
  const runInOrder = createTaskQueue();
  let canvas: PagesInCanvas | undefined;

  const readAll = async () => joinPublishedPages(readRecord(await record.read()), canvas?.read());

  return {
    connectCanvas(pages: PagesInCanvas) {
      canvas = pages;
    },
    /** Merges both records, as the canvas may have been closed when a page was published. */
    async refresh() {
      await canvas?.refresh();
      canvas?.save(await readAll());
    },
    /** Includes pages that are private now. */
    readAll: () => runInOrder(readAll),
    readOpen: (): Promise<ArtifactPage[]> =>
      runInOrder(async () => (await readAll()).filter(({ visibility }) => visibility !== 'private')),
    remember: ({ token, visibility }: ArtifactPage) =>
      runInOrder(async () => {
        const knownPages = await readAll();
        // Later than all earlier choices, so that this one counts.
        const at = Math.max(await serviceTime(), ...knownPages.map((page) => page.at + 1));
        const pages = joinPublishedPages(knownPages, [{ token, visibility, at }]);
        await record.write({ pages });
        canvas?.save(pages);
      }),
  };
}
