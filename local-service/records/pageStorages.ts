import { oncePerService } from '../core/service';

type Entry = { key: string; value: unknown; version: number };

/**
 * The simulated key-value storage of each published artifact, by the artifact's token. Each key begins with the user's
 * id, or with "everybody" if all users share it. Tests use the storage "guestbook".
 */
export const pageStorages = oncePerService(() => new Map([['guestbook', new Map<string, Entry>()]]));
