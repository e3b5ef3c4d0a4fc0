import { perService } from '../core/service';

type Entry = { key: string; value: unknown; version: number };

/**
 * The storage of each published artifact, by the artifact's token. Each key in it starts with the key's owner.
 * Publishing an artifact creates its storage.
 */
export const pageStorages = perService(() => new Map([['guestbook', new Map<string, Entry>()]]));
