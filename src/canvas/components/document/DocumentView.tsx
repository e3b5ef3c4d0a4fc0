import {
  createContext,
  use,
  useDeferredValue,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useState,
} from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { ReadingPositionContext } from '@/canvas/components/content/readingPosition';
import { getCanvasImageUploadCopy } from '@/canvas/copy/canvasImageUpload.copy';
import { getCanvasToolbarCopy } from '@/canvas/copy/canvasToolbar.copy';
import {
  type DocumentPart,
  extractPictures,
  hasComplexScript,
  partFrom,
  unescapeMarkdownIfStringified,
} from '@/canvas/data/editor/documentText';
import { isPrivateMedia } from '@/canvas/data/pages/canvasMedia';
import { wrapHtmlWithCsp } from '@/canvas/data/pages/pagePolicy';
import { buildMermaidTemplate } from '@/canvas/data/pages/pageTemplates';
import { newPictures } from '@/canvas/data/workspace/newPictures';
import { BlockedMediaRow, useBlockedMedia } from '@/chat/messages/components/images/MediaGate';
import { useCopy } from '@/i18n/useCopy';
import { type MarkdownLook, useMarkdown } from '@/markdown/components/MarkdownContext';
import { StableMarkdown } from '@/markdown/components/StableMarkdown';
import { InlineCodeText } from '@/markdown/components/text/InlineCodeText';
import { TextGroup } from '@/markdown/components/text/TextGroup';
import type { MarkdownNode } from '@/markdown/data/markdownNodes';
import { preprocessMath } from '@/markdown/data/math/math';
import { ProtectedImage } from '@/media/components/ProtectedImage';
import { useStore } from '@/services/createStore';
// biome-ignore lint/plugin: The policy of a diagram's page blocks everything from other sites.
import { SandboxedPage } from '@/services/device/pages/SandboxedPage';
import { mediaBaseUrl, openLink } from '@/services/links/links';
import { onBackOnline } from '@/services/useNetworkStatus';
import { monoFontFamily } from '@/theme/monoFontFamily';
import { useTheme } from '@/theme/ThemeProvider';
import { centredColumn } from '@/ui/centredColumn';
import { Text } from '@/ui/controls/Text';
import { UnthemedText } from '@/ui/controls/UnthemedText';
import { documentGap, documentStyles } from './documentStyles';
import { useDocumentPosition } from './useDocumentPosition';

type FindPicture = (link: string) => Promise<string>;

/** `pictures` contains the `data:` URLs of embedded pictures, by the short names that replace them in the text. */
const PicturesContext = createContext<{ pictures: Map<string, string>; findPicture?: FindPicture }>({
  pictures: new Map(),
});

/** Called for each picture that only loads after a press. */
const BlockedContext = createContext<(url: string) => void>(() => {});

type DocumentProps = { code: string; findPicture?: FindPicture };

/** Of a long document, the part around the reading position is rendered first. */
export function DocumentView(document: DocumentProps) {
  const position = use(ReadingPositionContext);
  const [first, setFirst] = useState<DocumentPart>();
  const begin = useEffectEvent(() => setFirst(partFrom(position?.line ?? 0, document.code)));
  // biome-ignore lint/nursery/useReactCompiler: the previous view has only just reported its reading position.
  useLayoutEffect(() => begin(), []);
  const [blockedUrls, setBlockedUrls] = useState<string[]>([]);
  const onBlocked = (url: string) => setBlockedUrls((urls) => (urls.includes(url) ? urls : [...urls, url]));
  return (
    first && (
      <BlockedContext value={onBlocked}>
        <View style={[centredColumn, styles.blocked]}>
          <BlockedMediaRow urls={blockedUrls} />
        </View>
        <GrowingDocument {...document} first={first} />
      </BlockedContext>
    )
  );
}

function GrowingDocument({ code, findPicture, first }: DocumentProps & { first: DocumentPart }) {
  // The rest of the document and later changes are rendered in the background, so that an editor next to it stays fast.
  const shownText = useDeferredValue(code, first.text);
  const firstLine = shownText === first.text ? first.startLine : 0;
  // A first part from line 0 grows to the whole document. Otherwise, the `key` changes, and a new view replaces it at
  // the same reading position.
  return (
    <RenderedDocument key={firstLine} code={shownText} firstLine={firstLine} findPicture={findPicture} />
  );
}

function RenderedDocument({ code, firstLine, findPicture }: DocumentProps & { firstLine: number }) {
  const theme = useTheme();
  const { text, pictures } = extractPictures(unescapeMarkdownIfStringified(code));
  const { processedContent, expressions } = preprocessMath(text, false);
  // Keeps the reading position, also for the next view. `blockRef` gets each rendered block.
  const { blockRef, showHeading, ...scroll } = useDocumentPosition(processedContent, expressions, firstLine);
  const look = useDocumentLook(hasComplexScript(text), blockRef);
  const follow = (link: string) => (link.startsWith('#') ? showHeading(link) : openLink(link));

  return (
    <ScrollView
      {...scroll}
      keyboardShouldPersistTaps="handled"
      // On Android, a selectable text takes the focus when it is tapped, and would be scrolled to its beginning or end.
      scrollsChildToFocus={false}
      tabIndex={0}
      style={{ backgroundColor: theme.colors.background }}
      contentContainerStyle={[centredColumn, styles.content]}
    >
      <PicturesContext value={{ pictures, findPicture }}>
        <StableMarkdown
          look={look}
          expressions={new Map(expressions.map((one) => [one.id, one]))}
          onLink={follow}
        >
          {processedContent}
        </StableMarkdown>
      </PicturesContext>
    </ScrollView>
  );
}

/** The parts that look different here than in a reply. */
const documentComponents = {
  paragraph: Paragraph,
  fence: FencedCode,
  code_block: FencedCode,
  code_inline: InlineCode,
  image: InlinePicture,
};

/** React Compiler returns the same object after each keystroke. Otherwise every block would render again. */
function useDocumentLook(usesSystemFont: boolean, blockRef: MarkdownLook['blockRef']): MarkdownLook {
  return {
    styles: documentStyles(useTheme(), usesSystemFont),
    gapBetween: documentGap,
    components: documentComponents,
    blockRef,
    isSelectable: true,
  };
}

type NodeProps = { node: MarkdownNode };

/** Splits a paragraph at its pictures: inside a `Text`, they couldn't be as wide as the page. */
function Paragraph({ node }: NodeProps) {
  const { styles: look } = useMarkdown();
  return node.children
    .flatMap(cutAtPictures)
    .map((piece) =>
      piece.type === 'image' ? (
        <Picture key={piece.key} node={piece} styleFor={fullWidth} />
      ) : (
        <TextGroup key={piece.key} nodes={[piece]} style={look.body} />
      ),
    );
}

function cutAtPictures(group: MarkdownNode): MarkdownNode[] {
  if (!group.children.some(({ type }) => type === 'image')) return [group];
  const pieces: MarkdownNode[] = [];
  for (const child of group.children) {
    const [last, key] = [pieces.at(-1), `${group.key}.${child.key}`];
    if (child.type === 'image') pieces.push({ ...child, key });
    else if (last && last.type !== 'image') last.children.push(child);
    else if (child.type !== 'softbreak') pieces.push({ ...group, key, children: [child] });
  }
  return pieces;
}

/** Inside a text, such as a heading, phones need an explicit size. */
function InlinePicture({ node }: NodeProps) {
  return <Picture node={node} styleFor={inlineSize} />;
}

type Size = { width: number; height: number };

const INLINE_PICTURE_SIDE = 96;

function inlineSize({ width, height }: Size = { width: 24, height: 24 }) {
  const scale = Math.min(1, INLINE_PICTURE_SIDE / Math.max(width, height));
  return { width: width * scale, height: height * scale };
}

const fullWidth = (size?: Size) => [
  styles.picture,
  size && { aspectRatio: size.width / size.height, maxWidth: size.width },
];

type PictureProps = NodeProps & { styleFor: typeof inlineSize | typeof fullWidth };

/** A private picture's URL is undefined until `findPicture` has returned it. */
function usePictureUrl(href: string) {
  const { pictures, findPicture } = use(PicturesContext);
  const [found, setFound] = useState<{ href: string; address: string }>();
  const isPublic = !findPicture || !isPrivateMedia(href, mediaBaseUrl());
  const pasted = useStore(newPictures, (all) => all.get(href));
  const knownUrl = pictures.get(href) ?? pasted ?? (isPublic ? href : undefined);
  useEffect(() => {
    if (knownUrl !== undefined) return;
    let isWanted = true;
    const find = () => findPicture?.(href).then((address) => isWanted && setFound({ href, address }));
    find();
    // Without a connection, `findPicture` has only returned the link, whose signature may have expired.
    const stop = onBackOnline(find);
    return () => {
      isWanted = false;
      stop();
    };
  }, [href, knownUrl, findPicture]);
  return knownUrl ?? (found?.href === href ? found.address : undefined);
}

function Picture({ node: { content: alt, attributes }, styleFor }: PictureProps) {
  const uri = usePictureUrl(attributes.href ?? '') ?? '';
  const [size, setSize] = useState<Size>();
  const [failedUri, setFailedUri] = useState<string>();
  useEffect(() => onBackOnline(() => setFailedUri(undefined)), []);
  const { imageNotUploaded } = useCopy(getCanvasImageUploadCopy);
  const isBlocked = useBlockedMedia([uri]).blockedUrls.length > 0;
  const onBlocked = use(BlockedContext);
  useLayoutEffect(() => {
    if (isBlocked) onBlocked(uri);
  }, [isBlocked, uri, onBlocked]);
  // A pasted picture still has its temporary name if another device hasn't uploaded it yet, or if it couldn't be read.
  if (uri.startsWith('pasted:')) return <Text color="mutedForeground">{imageNotUploaded}</Text>;
  if (isBlocked || failedUri === uri || !/^(?:https?|data):/i.test(uri))
    return <Text color="mutedForeground">{alt}</Text>;
  return (
    <ProtectedImage
      uri={uri}
      alt={alt}
      fit="contain"
      cachePolicy="memory"
      onLoad={setSize}
      onError={() => setFailedUri(uri)}
      style={styleFor(size)}
    />
  );
}

/** If the app's fonts lack the text's script, the body has no `fontFamily`. Code then uses the device's font, too. */
function useCodeStyle() {
  const { styles: look, colors } = useMarkdown();
  return { fontFamily: look.body.fontFamily && monoFontFamily, fontSize: 14, color: colors.foreground };
}

function InlineCode({ node }: NodeProps) {
  const { colors } = useMarkdown();
  return (
    <UnthemedText style={[useCodeStyle(), styles.inlineCode, { backgroundColor: colors.muted }]}>
      <InlineCodeText>{node.content}</InlineCodeText>
    </UnthemedText>
  );
}

function FencedCode({ node: { content, sourceInfo = '' } }: NodeProps) {
  const { colors } = useMarkdown();
  const codeStyle = useCodeStyle();
  if (/^(?:mermaid|mmd)$/i.test(sourceInfo.trim()) && content.trim())
    return <EmbeddedMermaidBlock code={content} />;
  return (
    <View style={[styles.fence, { backgroundColor: colors.card, borderColor: colors.border }]}>
      <UnthemedText selectable style={[codeStyle, styles.fencedText]}>
        {content.replace(/\n$/, '')}
      </UnthemedText>
    </View>
  );
}

/** Tells the app whether a diagram is higher than its frame. */
const REPORT_HEIGHT = `<script>new ResizeObserver(() => {
ReactNativeWebView.postMessage(String(document.documentElement.scrollHeight > innerHeight + 1));
}).observe(document.body)</script>`;

function EmbeddedMermaidBlock({ code }: { code: string }) {
  const [isScrollable, setScrollable] = useState(false);
  const { colorMode } = useTheme();
  const window = useWindowDimensions();
  const height = Math.round(Math.max(360, Math.min(720, 0.7 * window.height, 0.62 * window.width)));
  return (
    <View style={[styles.diagram, { height }]}>
      <SandboxedPage
        kind="document"
        title={useCopy(getCanvasToolbarCopy).typeLabels.mermaid}
        html={wrapHtmlWithCsp(buildMermaidTemplate(code, colorMode === 'dark')) + REPORT_HEIGHT}
        onMessage={(text) => setScrollable(text === 'true')}
        isScrollable={isScrollable}
        style={styles.fill}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  blocked: { paddingHorizontal: 16 },
  content: { padding: 16 },
  picture: { width: '100%', aspectRatio: 16 / 9, marginVertical: 4, borderRadius: 8, overflow: 'hidden' },
  inlineCode: { paddingHorizontal: 4, paddingVertical: 2, borderRadius: 4 },
  fence: { padding: 12, borderWidth: 0.5, borderRadius: 8 },
  fencedText: { lineHeight: 20 },
  diagram: { marginVertical: 12, borderRadius: 16, overflow: 'hidden' },
  fill: { flex: 1 },
});
