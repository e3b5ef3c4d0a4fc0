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

/** One user who is working in one form. */
export type Scene = {
  page: Page;
  person: Person;
  /** What the user writes. No other text on the service is the same. */
  text: string;
  /**
   * Sends a request to the service as the same user on another device. Returns null if it is refused, or if the
   * response isn't JSON.
   */
  ask: <Answer>(method: string, path: string, data?: object) => Promise<Answer>;
  /** What `prepare` returned: an address, a name or an id. */
  record: string;
};

/** Something that a user writes, chooses, sends or uploads. Each file in `actions/` has those of one feature. */
export type Action = {
  name: string;
  /** The options with which the user is created. */
  user?: object;
  /** Creates what the form needs, and returns the scene's `record`. */
  prepare?: (scene: Scene) => Promise<string>;
  /** Goes from any screen to the form, without a reload. */
  open: (scene: Scene) => Promise<void>;
  write?: (scene: Scene) => Promise<void>;
  /** Left out if the app saves by itself. */
  send?: (scene: Scene) => Promise<void>;
  /** Set if it is sent at once and can't wait in a form, such as a file that is uploaded when it is chosen. */
  isSentAtOnce?: true;
  /** The request that sends it, such as "POST /api/projects". */
  request: string;
  /** Returns how many times the service has it. */
  count: (scene: Scene) => Promise<number>;
  /** Returns whether it is in the form. By default, that is when a text field contains `text`. */
  isInForm?: (scene: Scene) => Promise<boolean>;
  /** Texts that the app shows even if all is well, although they read like a failure. */
  offers?: string | string[];
  /** Set if the device doesn't store it, so that the page asks before it closes: a secret, a chosen file, a call. */
  isGoneWithPage?: true;
  /** Set if it is on the chat's canvas. Once that is closed, no link leads back to it. */
  isOnCanvas?: true;
  /** Set if it belongs to a run that goes on afterwards, and shows that. */
  isForRun?: true;
  /** What another person changes in the same thing meanwhile, and whether that change is still there afterwards. */
  somebodyElse?: {
    change: (scene: Scene) => Promise<unknown>;
    stands: (scene: Scene) => Promise<boolean>;
    /**
     * What the other person writes in the same field. The app has to show this before the user's own text replaces it.
     */
    words?: string;
  };
  /** Returns the address of the thing that is being changed, with which another device deletes it. */
  thing?: (scene: Scene) => string;
  /** Returns the id of the chat in which this happens. */
  chat?: (scene: Scene) => string;
  /** Set if the user can't reach the home screen before this is done. */
  isBeforeHome?: true;
  /** Set if it can't be started while the assistant is writing a reply. */
  isClosedToReplies?: true;
  /** Interruptions that have once made this fail. `npm test` repeats them. */
  failedOnce?: InterruptionName[];
};
