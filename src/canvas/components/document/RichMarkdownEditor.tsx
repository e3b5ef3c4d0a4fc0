/*
 * Runs the rich editor in a sandboxed web page and connects it to React through a bridge. One
 * bridge lives as long as the component: each render gives it the current settings, and JSON
 * messages from the page pass through it to the listeners. The page's HTML is built asynchronously
 * from the bundled script and the allowed picture sources, so nothing is shown at first. A script
 * that can't be read, a page that fails and a bridge that gives up waiting all end in
 * `onFatalError`.
 */
import { type Ref, useEffect, useEffectEvent, useImperativeHandle, useState } from 'react';
import { StyleSheet } from 'react-native';
import { getCanvasImageUploadCopy } from '@/canvas/copy/canvasImageUpload.copy';
import { getMarkdownEditorCopy } from '@/canvas/copy/markdownEditor.copy';
import { buildEditorHtml } from '@/canvas/data/editor/buildEditorHtml';
import {
  createEditorBridge,
  type EditorBridge,
  type EditorListeners,
} from '@/canvas/data/editor/editorBridge';
import type { EditorSettings } from '@/canvas/data/editor/editorMessages';
import { toOrigin } from '@/canvas/data/pages/pagePolicy';
import { BlockedMediaRow, usePictureSources } from '@/chat/messages/components/images/MediaGate';
import { OWN_SOURCES } from '@/chat/messages/data/imageAttribution';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { getIosSecondarySurfacesCopy } from '@/i18n/secondarySurfaces.copy';
import { useCopy } from '@/i18n/useCopy';
import { readEditorScript } from '@/services/device/pages/bundledScripts';
// biome-ignore lint/plugin: The page gets its policy from the MediaGate.
import { SandboxedPage } from '@/services/device/pages/SandboxedPage';
import type { CallPage } from '@/services/device/pages/SandboxedPage.types';
import { useTypingReport } from '@/ui/controls/typing';

/**
 * The part of the bridge that a parent may use. The ref holds the bridge itself, and this type
 * hides the rest of it.
 */
export type EditorHandle = Pick<EditorBridge, 'executeCommand' | 'insertImage' | 'focus'>;

type Props = EditorListeners &
  Pick<EditorSettings, 'value' | 'theme' | 'placeholder'> & { editable?: boolean; ref?: Ref<EditorHandle> };

/** Edits markdown as formatted text, in a web page of its own. */
export function RichMarkdownEditor({ ref, value, theme, placeholder, editable = true, ...listeners }: Props) {
  const { locale, direction } = useLocalization();
  const { renderingDiagram, diagramError } = useCopy(getIosSecondarySurfacesCopy).canvas;
  const { editor } = useCopy(getMarkdownEditorCopy);
  const { imageNotUploaded } = useCopy(getCanvasImageUploadCopy);
  const settings = {
    value,
    editable,
    theme,
    locale,
    direction,
    placeholder,
    copy: { renderingDiagram, diagramError, editor, imageNotUploaded },
  };
  // Reports the typing, so that alerts that the user hasn't asked for wait until the keyboard or the editor closes.
  const { onChangeText: onChange } = useTypingReport({ value, onChangeText: listeners.onChange });
  // The initializer runs on the first render only, so these are just the starting settings. Later
  // ones arrive through `bridge.update`.
  const [bridge] = useState(() => createEditorBridge(settings));
  const [html, setHtml] = useState<string>();
  // A string rather than a list, so the effect that depends on it compares its content and reloads
  // the page only when the sources really differ.
  const pictureSources = `${OWN_SOURCES} ${usePictureSources()}`;
  const [blockedUrls, setBlockedUrls] = useState<string[]>([]);
  useImperativeHandle(ref, () => bridge, [bridge]);
  // Has no dependency list on purpose: `settings` is a new object in each render, so the bridge
  // gets it after each one.
  useEffect(() => bridge.update(settings));

  const failToLoad = (details: unknown) => {
    console.error('[canvas] editor WebView failed to load', details);
    listeners.onFatalError?.();
  };
  // An effect event calls the newest listener without being a dependency. Otherwise, a parent that
  // passes a new callback with each render would make the wait below start over each time.
  const giveUp = useEffectEvent(() => listeners.onFatalError?.());
  // What `awaitReady` returns serves as the cleanup of the effect, so it runs when the editor
  // unmounts.
  useEffect(() => bridge.awaitReady(giveUp), [bridge]);
  const start = useEffectEvent((sources: string) =>
    readEditorScript()
      .then((script) => buildEditorHtml(script, sources))
      .then(setHtml, failToLoad),
  );
  // With a new policy, the page loads again. The bridge keeps its text and cursor.
  useEffect(() => void start(pictureSources), [pictureSources]);

  // Passes null on as null, so the bridge also learns when there is no page to call. Otherwise it
  // gets a function that sends JSON to the page's `__canvasEditorBridge`.
  const connect = (callPage: CallPage | null) =>
    bridge.connect(callPage && ((json) => callPage('__canvasEditorBridge', json)));

  // The policy blocks a site as a whole, even if this picture might load elsewhere.
  const onBlocked = (url: string) => setBlockedUrls((urls) => [...new Set([...urls, toOrigin(url) ?? url])]);

  // This is empty only before the first build. When the policy changes, the old page stays until
  // the new HTML replaces it.
  if (!html) return null;
  return (
    <>
      <BlockedMediaRow urls={blockedUrls} />
      <SandboxedPage
        kind="editor"
        title={editor}
        html={html}
        connect={connect}
        onMessage={(json) => bridge.receive(json, { ...listeners, onChange, onBlocked })}
        onFailure={failToLoad}
        style={styles.page}
      />
    </>
  );
}

const styles = StyleSheet.create({ page: { flex: 1 } });
