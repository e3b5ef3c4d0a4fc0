/*
 * Maps the name of each benchmark to its label, its unit, how often it runs, and a `measure`
 * function that gets the app and gives the figure for the row. The work is done by the imported
 * modules; the functions written here choose a variant, pick one figure out of a larger result, or
 * convert a unit. Several rows call the same module for different figures, so a change there can
 * move more than one row. A label that begins with “…” continues the rows above it, so such rows
 * have to stay together and in order.
 */
import { openSignInForm } from '../e2e/test';
import { manyAgainstFew } from './browseDrawer';
import { manyFilesAgainstFew } from './browseLibrary';
import { growthOverCall } from './callMemory';
import { countFolded } from './foldFrames';
import { hearSpeech } from './hearSpeech';
import { countOrbDraws, FRAMES } from './listenToOrb';
import { openHome, openPage, openSignedIn, SLOW_LINE, weighScripts } from './openPage';
import { timePatching } from './patchCanvas';
import type { Row } from './Row';
import { longAgainstShort } from './readTranscript';
import { timeReading } from './readTurn';
import { manyDocumentsAgainstFew } from './scrollDocuments';
import { soak } from './soak';
import { longestStall } from './stallReplies';
import { streamReply } from './streamReply';
import { timeTyping } from './typeInCanvas';
import { typeMessage } from './typeMessage';

/** The rows by the names that `npm run bench` accepts, in the order in which it prints them. */
export const table: Record<string, Row> = {
  openingLogin: {
    name: 'opening to the login screen',
    unit: 'ms',
    runs: 11,
    measure: (app) => openPage(app, 'login'),
  },
  openingLoginSlowly: {
    name: 'the same at 150 ms and 4 Mbit/s',
    unit: 'ms',
    runs: 5,
    // Opens the same screen as the row before, but over `SLOW_LINE`, whose limits the label spells
    // out. If that constant changes, the labels of both slow rows have to change too.
    measure: (app) => openPage(app, 'login', { line: SLOW_LINE }),
  },
  openingHome: {
    name: 'opening to the home screen, signed in',
    unit: 'ms',
    runs: 11,
    measure: openSignedIn,
  },
  openingHomeSlowly: {
    name: 'the same at 150 ms and 4 Mbit/s',
    unit: 'ms',
    runs: 5,
    // The row above can pass `openSignedIn` as it is, but here a wrapper is needed to add the
    // option for the line.
    measure: (app) => openSignedIn(app, { line: SLOW_LINE }),
  },
  scriptsForSignIn: {
    name: 'scripts up to the sign-in form, gzip',
    unit: 'kB',
    runs: 1,
    measure: (app) =>
      weighScripts(app, async (page) => {
        // The callback decides how far the page goes while its scripts are weighed. It goes on
        // from the start page to the open form, so that code fetched just for the form can count.
        await page.goto('/');
        await openSignInForm(page);
      }),
  },
  scriptsForHome: {
    name: 'scripts for the home screen, gzip',
    unit: 'kB',
    runs: 1,
    measure: (app) => weighScripts(app, openHome),
  },
  readingTurn: {
    name: 'reading a turn of 100,000 frames',
    unit: 'ms',
    runs: 31,
    measure: timeReading,
  },
  foldingFrames: {
    name: 'frames handled per ms',
    unit: '',
    runs: 31,
    // The unit is empty because the label already says “per ms”. A higher figure is better here,
    // unlike in the rows that give a time.
    measure: async (app) => countFolded(app),
  },
  streamingReply: {
    name: 'streaming a reply of 20,000 words',
    unit: 'ms',
    runs: 1,
    about: 'reply',
    measure: async (app) => (await streamReply(app)).work,
  },
  streamingChange: {
    name: '… each time it is drawn',
    unit: 'µs',
    runs: 1,
    about: 'reply',
    // `change` is in ms and the row in µs, so 0.25 is shown as 250. The rows for the first and
    // last words convert in the same way.
    measure: async (app) => (await streamReply(app)).change * 1000,
  },
  streamingFirstWords: {
    name: '… work for a word near its start',
    unit: 'µs',
    runs: 1,
    about: 'reply',
    measure: async (app) => (await streamReply(app)).firstWords * 1000,
  },
  streamingLastWords: {
    name: '… work for a word at its end',
    unit: 'µs',
    runs: 1,
    about: 'reply',
    // To be read against the row above: if the work for a word grows with the length of the reply,
    // this figure rises above that one.
    measure: async (app) => (await streamReply(app)).lastWords * 1000,
  },
  streamingLongFrames: {
    name: '… frames over 50 ms',
    unit: '',
    runs: 1,
    about: 'reply',
    measure: async (app) => (await streamReply(app)).longFrames,
  },
  soakWrong: {
    name: '200 turns: lost or duplicated messages',
    unit: '',
    runs: 1,
    about: 'conversation',
    measure: async (app) => (await soak(app)).wrong,
  },
  soakRejoined: {
    name: '… runs joined again after a cut',
    unit: '',
    runs: 1,
    about: 'conversation',
    measure: async (app) => (await soak(app)).rejoined,
  },
  soakMemory: {
    name: '… memory not freed, for each turn',
    unit: 'B',
    runs: 1,
    about: 'conversation',
    measure: async (app) => (await soak(app)).growth,
  },
  soakText: {
    name: '… length of the text, for each turn',
    unit: 'B',
    runs: 1,
    about: 'conversation',
    // Has the same unit as the memory row and is also given for each turn, so the two can be
    // compared directly.
    measure: async (app) => (await soak(app)).text,
  },
  canvasPatching: {
    name: '100 hunks applied to 1 MB',
    unit: 'µs',
    runs: 31,
    measure: async (app) => timePatching(app),
  },
  canvasTyping: {
    name: 'a key in 200 kB, drawing no message row',
    unit: 'ms',
    runs: 3,
    measure: timeTyping,
  },
  documentsScrolling: {
    name: 'context, 2,000 documents against 50: scroll',
    unit: '%',
    runs: 1,
    measure: manyDocumentsAgainstFew,
  },
  drawerOpening: {
    name: 'drawer with 5,000 chats against 50: open',
    unit: '%',
    runs: 1,
    measure: (app) => manyAgainstFew(app, 'opening'),
  },
  drawerScrolling: {
    name: 'drawer with 5,000 chats against 50: scroll',
    unit: '%',
    runs: 1,
    measure: (app) => manyAgainstFew(app, 'scrolling'),
  },
  hostileReplies: {
    name: 'replies that block the page: longest task',
    unit: 'ms',
    runs: 1,
    about: 'conversation',
    measure: longestStall,
  },
  libraryMemory: {
    name: 'library, 5,000 files against 100: memory',
    unit: '%',
    runs: 1,
    measure: (app) => manyFilesAgainstFew(app, 'memory'),
  },
  libraryScrolling: {
    name: 'library, 5,000 files against 100: scroll',
    unit: '%',
    runs: 1,
    measure: (app) => manyFilesAgainstFew(app, 'scrolling'),
  },
  transcriptOpening: {
    name: '10,000 transcript lines against 100: open',
    unit: '%',
    runs: 1,
    measure: (app) => longAgainstShort(app, 'opening'),
  },
  transcriptSearch: {
    name: '… a keystroke in the search',
    unit: '%',
    runs: 1,
    measure: (app) => longAgainstShort(app, 'keystroke'),
  },
  typingMedian: {
    name: 'key to paint against a bare field: median',
    unit: '%',
    runs: 1,
    about: 'conversation',
    // A share of the time that a plain text field takes: 30 ms here against 20 ms there gives 150,
    // and 100 means no difference. `typeMessage` keeps the promise of its first call, so the three
    // typing rows share one session.
    measure: async (app) => (await typeMessage(app)).median,
  },
  typingSlowest: {
    name: '… 95th percentile',
    unit: '%',
    runs: 1,
    about: 'conversation',
    measure: async (app) => (await typeMessage(app)).slowest,
  },
  typingDraws: {
    name: '… draws of the list or the screen',
    unit: 'times',
    runs: 1,
    about: 'conversation',
    // The counter is emptied after the first letter, so draws from loading the chat are not in
    // this figure.
    measure: async (app) => (await typeMessage(app)).draws,
  },
  voiceChunk: {
    name: 'speech: arrival to playback, 99th in 100',
    unit: 'µs',
    runs: 1,
    about: 'conversation',
    measure: async (app) => (await hearSpeech(app)).slowChunkMs * 1000,
  },
  voiceGaps: {
    name: '… gaps in 5 minutes of it',
    unit: '',
    runs: 1,
    about: 'conversation',
    measure: async (app) => (await hearSpeech(app)).gaps,
  },
  voiceMemory: {
    name: 'a call of 30 minutes: memory not freed',
    unit: 'kB',
    runs: 3,
    about: 'conversation',
    measure: growthOverCall,
  },
  voiceOrb: {
    name: `Voice orb: draws by React in ${FRAMES} frames of listening`,
    unit: 'times',
    runs: 1,
    about: 'conversation',
    measure: countOrbDraws,
  },
};
