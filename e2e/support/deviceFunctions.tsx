// Offers the browser's versions of device functions, such as `takePhoto`, to device.journey.ts.

import { AppRegistry } from 'react-native';
import { formatLocaleDate, formatLocaleNumber, formatLocaleRelativeValue } from '@/i18n/format';
import { downloadFile, shareFile } from '@/services/device/files/downloads';
import * as localFiles from '@/services/device/files/localFiles';
import * as pickers from '@/services/device/files/pickers';
import { watchPastedImages } from '@/services/device/input/pastedImages';
import { fetchSharedMedia } from '@/services/device/media/browserMedia';
import * as jpeg from '@/services/device/media/jpeg';
import { askBeforeUnload } from '@/services/device/navigation/pageHold';
import { PHONE_FILE_SCRIPT, readSavedFile } from '@/services/device/pages/pageFiles';
import { SandboxedPage } from '@/services/device/pages/SandboxedPage';
import type { CallPage } from '@/services/device/pages/SandboxedPage.types';
import { openWithSystem } from '@/services/device/pages/webPage';

/**
 * Shows a `SandboxedPage` and collects in `heard` what comes out of it: messages as they are,
 * links with `link ` in front. `connect` stores the function that calls into the page, which
 * `onLoad` then uses to send an `echo` whose text holds a closing script tag, quotes and
 * Devanagari, so it only arrives whole if it is escaped properly.
 */
const sandbox = {
  heard: [] as string[],
  call: null as CallPage | null,
  // Each call adds another root to the body and leaves earlier ones in place; `heard` keeps
  // growing across calls.
  show(html: string) {
    AppRegistry.registerComponent('sandbox', () => () => (
      <SandboxedPage
        kind="document"
        title="Sandbox"
        html={html}
        connect={(call) => Object.assign(sandbox, { call })}
        onLoad={() => sandbox.call?.('echo', { text: '</script> "नमस्ते"' }, 2)}
        onMessage={(text) => sandbox.heard.push(text)}
        onLink={(url) => sandbox.heard.push(`link ${url}`)}
      />
    ));
    AppRegistry.runApplication('sandbox', {
      rootTag: document.body.appendChild(document.createElement('div')),
    });
  },
};

const formats = { formatLocaleDate, formatLocaleNumber, formatLocaleRelativeValue };
const media = { downloadFile, shareFile, fetchSharedMedia, watchPastedImages };
const leaving = { openWithSystem, askBeforeUnload };
const phonePage = { PHONE_FILE_SCRIPT, readSavedFile };
/**
 * All names end up in one flat object, so if two modules export the same name, the later one wins.
 */
const all = { ...localFiles, ...pickers, ...jpeg, ...formats, ...media, ...leaving, ...phonePage, sandbox };

/**
 * `var` makes the name a typed property of `globalThis`; with `let` or `const` the assignment
 * below wouldn't compile.
 */
declare global {
  var deviceFunctions: typeof all;
}
globalThis.deviceFunctions = all;
