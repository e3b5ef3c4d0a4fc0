import type { Page } from '@playwright/test';
import type { Person } from '../test';

export type InterruptionName =
  | 'another screen'
  | 'back'
  | 'reload'
  | 'cut off'
  | 'background'
  | 'offline'
  | 'unavailable'
  | 'lost answer'
  | 'refused token'
  | 'second tab'
  | 'somebody else'
  | 'deleted elsewhere'
  | 'pressed twice'
  | 'another reply'
  | 'signing out';

/** One user at one form. */
export type Scene = {
  page: Page;
  person: Person;
  /** What they write; nothing else on the service reads like it. */
  text: string;
  /** Asks the service as the same user would from another device. Null for a refusal, and for what is no JSON. */
  ask: <Answer>(method: string, path: string, data?: object) => Promise<Answer>;
  /** What `prepare` gave: an address, a name or an id. */
  record: string;
};

/** Something that a user writes, chooses, sends or uploads. A file in `actions/` holds those of a feature. */
export type Action = {
  name: string;
  /** What the user is made with. */
  user?: object;
  /** Makes what the form needs, and gives the scene its `record`. */
  prepare?: (scene: Scene) => Promise<string>;
  /** From any screen to the form, without a reload. */
  open: (scene: Scene) => Promise<void>;
  write?: (scene: Scene) => Promise<void>;
  /** Left out where the app saves by itself. */
  send?: (scene: Scene) => Promise<void>;
  /** There is no form to leave it in, as with a file that is uploaded once it is chosen. */
  isSentAtOnce?: true;
  /** The request that carries it, such as "POST /api/projects". */
  request: string;
  /** How often the service has it. */
  count: (scene: Scene) => Promise<number>;
  /** Whether the form holds it; unless told otherwise, when a field holds the text. */
  isInForm?: (scene: Scene) => Promise<boolean>;
  /** What the app shows once all is well, though it reads like a failure. */
  offers?: string | string[];
  /** The device doesn't keep it, so that a page asks before its end: a secret, a picked file, a call. */
  isGoneWithPage?: true;
  /** It stands on the chat's canvas: once that is closed, no link leads back to it. */
  isOnCanvas?: true;
  /** It belongs to work that goes on afterwards, and shows that. */
  isForRun?: true;
  /** What somebody else does to the same thing meanwhile, and whether that still stands afterwards. */
  somebodyElse?: {
    change: (scene: Scene) => Promise<unknown>;
    stands: (scene: Scene) => Promise<boolean>;
    /** What they write in the very field: the app has to show it before the user's own takes its place. */
    words?: string;
  };
  /** The address of the thing that is worked on, by which another device deletes it. */
  thing?: (scene: Scene) => string;
  /** The chat in which it happens. */
  chat?: (scene: Scene) => string;
  /** The home screen can't be reached before it is done. */
  isBeforeHome?: true;
  /** It can't be begun while a reply is being written. */
  isClosedToReplies?: true;
  /** Interruptions that it failed at once: `npm test` repeats them. */
  failedOnce?: InterruptionName[];
};
