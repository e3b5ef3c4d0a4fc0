import type { Page } from '@playwright/test';
import type { Person } from '../test';

export type InterruptionName =
  | 'another screen'
  | 'back'
  | 'reload'
  | 'restart while sending'
  | 'background'
  | 'offline'
  | 'unavailable'
  | 'lost response'
  | 'refused token'
  | 'second tab'
  | 'changed elsewhere'
  | 'deleted elsewhere'
  | 'pressed twice'
  | 'reply in progress'
  | 'signing out';

/** A user who is working in one form. */
export type Scene = {
  page: Page;
  person: Person;
  /** What the user writes: a random text that occurs nowhere else. */
  text: string;
  /** Sends a request as the same user on another device. Returns null if it fails. */
  sendRequest: <Body>(method: string, path: string, data?: object) => Promise<Body>;
  /** The id that `prepare` has returned. */
  recordId: string;
};

/** Something that a user writes, chooses, sends or uploads. */
export type Action = {
  name: string;
  /** Options for creating the user. The page /local lists them. */
  userOptions?: object;
  /** Creates what the form needs, such as a chat, and returns its id. */
  prepare?: (scene: Scene) => Promise<string>;
  /** Goes to the form, without reloading the page. */
  open: (scene: Scene) => Promise<void>;
  write?: (scene: Scene) => Promise<void>;
  /** Missing if the app saves by itself. */
  send?: (scene: Scene) => Promise<void>;
  /** Set if nothing can wait in the form, as for a file that is uploaded when chosen. */
  isSentAtOnce?: true;
  /** The request that sends the text, such as "POST /api/projects". */
  request: string;
  /** Returns how often the service has the text, or whatever else the action creates. */
  count: (scene: Scene) => Promise<number>;
  /** By default, a text field has to contain the text. */
  isInForm?: (scene: Scene) => Promise<boolean>;
  /** Texts that read like an error message, although the app also shows them if all is well. */
  harmlessTexts?: string | string[];
  /** Set if the device doesn't store the text, such as a secret, so that the page asks before it closes. */
  isLostOnReload?: true;
  /** Set for a form on the chat's canvas. If that is closed, no link opens it again. */
  isOnCanvas?: true;
  /** Set for the run of a plan, which continues afterwards. */
  leavesSpinner?: true;
  /** Another device's change to the same record has to survive the user's own. */
  changeElsewhere?: {
    change: (scene: Scene) => Promise<unknown>;
    isStillThere: (scene: Scene) => Promise<boolean>;
    /** What the other device writes into the same field. The app has to show it before the user's text replaces it. */
    typedText?: string;
  };
  /** Returns the path with which another device deletes the record. */
  pathToDelete?: (scene: Scene) => string;
  chatId?: (scene: Scene) => string;
  /** Set for a form that comes before the home screen, as in the onboarding. */
  isBeforeHome?: true;
  /** Set if the action can't begin while the assistant is writing a reply. */
  needsIdleChat?: true;
  /** Interruptions that have made this action fail before. `npm test` repeats them. */
  failedOnce?: InterruptionName[];
};
