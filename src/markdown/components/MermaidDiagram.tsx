/*
 * Draws Mermaid code in a sandboxed page, which reports its height and its finished drawing by
 * message. That drawing goes into a cache, so the same diagram in the same look can later appear
 * without loading the library. While the code is still streaming, only a placeholder is shown.
 * Every failure, of the library, the page or the diagram, ends in `hasFailed`, which switches the
 * block to the fallback.
 */
import { type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useIosUiCopy } from '@/i18n/uiText';
import { buildChatMermaidHtml } from '@/markdown/data/diagrams/buildChatMermaidHtml';
import { cacheDrawing, cachedDrawing } from '@/markdown/data/diagrams/drawingCache';
import {
  MERMAID_MAX_HEIGHT,
  MERMAID_MIN_HEIGHT,
  readMermaidMessage,
} from '@/markdown/data/diagrams/readMermaidMessage';
import { setsOwnColors } from '@/markdown/data/setsOwnColors';
import { markdownTexts } from '@/markdown/markdownTexts.copy';
import { readDiagramLibrary } from '@/services/device/pages/bundledScripts';
import type { BundledScript } from '@/services/device/pages/bundledScripts.types';
// biome-ignore lint/plugin: The policy of a diagram's page blocks everything from other sites.
import { SandboxedPage } from '@/services/device/pages/SandboxedPage';
import { getThemeColors } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Text } from '@/ui/controls/Text';

type Props = { code: string; isStreaming: boolean; fallback: ReactNode };

const MERMAID_MAX_CHARS = 20_000;

/** Draws a diagram in the Mermaid language, or shows its code if that fails. */
export function ChatMermaidBlock({ code, isStreaming, fallback }: Props) {
  const { colors } = useTheme();
  const [hasFailed, setHasFailed] = useState(false);
  const source = code.trim();
  // This return must stay below the hooks, which have to run in the same order each time. Nothing
  // sets `hasFailed` back, so after a failure the block stays code until it is mounted anew.
  if (!source || source.length > MERMAID_MAX_CHARS || hasFailed) return fallback;

  return (
    <View style={[styles.frame, { borderColor: colors.border, backgroundColor: colors.card }]}>
      {isStreaming ? (
        <View style={styles.waiting}>
          <DiagramPlaceholder />
        </View>
      ) : (
        <Diagram source={source} onFailure={() => setHasFailed(true)} />
      )}
    </View>
  );
}

function Diagram({ source, onFailure }: { source: string; onFailure: () => void }) {
  const text = useIosUiCopy(markdownTexts);
  const look = useLook(source);
  // The look is part of the key because a finished drawing contains its colours. After a change of
  // theme, a drawing from the old one must not be found.
  const key = JSON.stringify([source, look]);
  // Read only once: the page itself adds its drawing to the cache, and would load again to show that.
  const [cached] = useState(() => ({ key, drawing: cachedDrawing(key) }));
  // With a cached drawing the height is known at once, so the frame neither jumps nor shows the
  // placeholder.
  const [height, setHeight] = useState(cached.drawing?.height);
  // If the source or the look has changed since mounting, the drawing read then no longer fits,
  // and the library is loaded instead.
  const drawing = cached.key === key ? cached.drawing : undefined;
  const library = useDiagramLibrary(onFailure, !drawing);
  const libraryOrDrawing = drawing ?? library;

  // Data that can't be read as a message is ignored. A size counts even without a drawing, but
  // only a drawing is cached, together with its height.
  const receive = (data: string) => {
    const message = readMermaidMessage(data);
    if (message?.type === 'error') onFailure();
    if (message?.type !== 'size') return;
    setHeight(message.height);
    if (message.svg) cacheDrawing(key, { svg: message.svg, height: message.height });
  };

  // The page waits until there is a drawing or the library to build it from. It can scroll only at
  // the greatest height, because a smaller frame already fits its content. The placeholder lies
  // above the page until the first height arrives.
  return (
    <View accessible role="img" aria-label={text('Diagram')} style={{ height: height ?? MERMAID_MIN_HEIGHT }}>
      {libraryOrDrawing && (
        <SandboxedPage
          html={buildChatMermaidHtml(source, { ...look, libraryOrDrawing })}
          baseUrl="about:blank"
          onMessage={receive}
          onFailure={onFailure}
          isScrollable={height === MERMAID_MAX_HEIGHT}
          title={text('Diagram')}
          style={styles.page}
        />
      )}
      {height === undefined && (
        <View style={styles.overlay}>
          <DiagramPlaceholder />
        </View>
      )}
    </View>
  );
}

/** In dark mode, a diagram with its own colours gets the light background for which they were chosen. */
function useLook(source: string) {
  const { colors, colorMode, themeName } = useTheme();
  const isDark = colorMode === 'dark';
  // Only the light look below has a `ground`. In all other cases the diagram follows the theme and
  // its text takes the theme's foreground.
  if (!isDark || !setsOwnColors(source)) return { isDark, foreground: colors.foreground };
  const { foreground, card } = getThemeColors(themeName, 'light');
  return { isDark: false, foreground, ground: card };
}

function DiagramPlaceholder() {
  const text = useIosUiCopy(markdownTexts);
  return (
    <Text size={13} color="mutedForeground">
      {text('Preparing diagram…')}
    </Text>
  );
}

function useDiagramLibrary(onFailure: () => void, isNeeded: boolean) {
  const [library, setLibrary] = useState<BundledScript>();
  // `onFailure` is a new function at each drawing of the parent. As an effect event it is called
  // in its latest form without being a dependency, so the library isn't read again each time.
  const fail = useEffectEvent(onFailure);
  useEffect(() => {
    // Does nothing while a cached drawing is in use, but runs later if that drawing stops fitting.
    if (isNeeded) readDiagramLibrary().then(setLibrary, () => fail());
  }, [isNeeded]);
  return library;
}

/**
 * The frame clips the page to its rounded corners, and the overlay lets touches through to the
 * page below it.
 */
const styles = StyleSheet.create({
  frame: {
    marginVertical: 12,
    borderWidth: StyleSheet.hairlineWidth,
    borderRadius: 14,
    overflow: 'hidden',
  },
  waiting: { padding: 14 },
  page: { flex: 1 },
  overlay: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
});
