import { perService } from '../core/service';

type Entry = { key: string; value: unknown; version: number };

/** By the token of a published artifact, then by owner and key. Publishing gives a token its empty storage. */
export const pageStorages = perService(() => new Map([['guestbook', new Map<string, Entry>()]]));
