/*
 * Renders one opened project file below links that lead back to the list and switch between
 * preview and source. It keeps no state of its own: `file` says which path, view and status to
 * show, and each button passes a new choice to `onOpen`. The text of a file reaches `Content` only
 * in the status 'shown', and `Content` picks the renderer.
 */
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { WebViewRenderer } from '@/canvas/components/content/WebViewRenderer';
import { DocumentView } from '@/canvas/components/document/DocumentView';
import { buildHtmlTemplate } from '@/canvas/data/pages/pageTemplates';
import { PageGate } from '@/chat/messages/components/images/MediaGate';
import { useIosUiCopy } from '@/i18n/uiText';
import { libraryProjectTexts } from '@/library/libraryProjectTexts.copy';
import { fileKind } from '@/library/projects/data/projectFiles';
import type { FileChoice, OpenFile } from '@/library/projects/data/useOpenFile';
import { monoFontFamily } from '@/theme/monoFontFamily';
import { useTheme } from '@/theme/ThemeProvider';
import { centredColumn } from '@/ui/centredColumn';
import { Button } from '@/ui/controls/Button';
import { Text } from '@/ui/controls/Text';
import { ListSpinner } from '@/ui/list/ListStates';
import { Row } from '@/ui/Row';

type Props = {
  file: OpenFile;
  /** The error if the file, or a chat with the project, couldn't be opened. */
  failure: ReactNode;
  /** Null goes back to the list. */
  onOpen: (choice: FileChoice | null) => void;
};

/** Shows pages and Markdown files as a preview, and other text files as text. All other files open outside the app. */
export function ProjectFileView({ file, failure, onOpen }: Props) {
  const ui = useIosUiCopy(libraryProjectTexts);
  // `view` is 'source' or undefined, which stands for the preview, and the switch sends the
  // opposite of the current one. Plain text has no switch, as both views would look the same. A
  // file opened outside the app gets a button to open it again, unless `failure` is taking its
  // place.
  const { path, view } = file;
  return (
    <>
      <Row style={[centredColumn, styles.links]}>
        <Button variant="plain" size="small" label={ui('All files')} onPress={() => onOpen(null)} />
        {fileKind(path) === 'text' ? null : (
          <Button
            variant="plain"
            size="small"
            label={ui(view ? 'Show preview' : 'Show source')}
            onPress={() => onOpen({ path, view: view ? undefined : 'source' })}
          />
        )}
      </Row>
      <Text selectable weight="semiBold" align="start" style={[centredColumn, styles.path]}>
        {path}
      </Text>
      {failure}
      {file.status === 'loading' ? <ListSpinner /> : null}
      {file.status === 'openedOutside' && !failure ? (
        <Button variant="plain" label={ui('Open file')} onPress={() => onOpen({ path })} />
      ) : null}
      {file.status === 'shown' ? (
        <View style={styles.fill}>
          <Content key={path} {...file} />
        </View>
      ) : null}
    </>
  );
}

/**
 * Keyed by path in the parent, so another file starts with fresh state, such as its scroll
 * position.
 */
function Content({ path, view, content }: FileChoice & { content: string }) {
  const { colorMode } = useTheme();
  // The source view overrides the file's kind: an HTML file is drawn as text with `view` set, and
  // as a page without it.
  const kind = view ? 'text' : fileKind(path);
  // The template depends on the colour mode, so a change of theme builds the page anew, while
  // `source` stays the file's own text.
  if (kind === 'html')
    return (
      <PageGate>
        <WebViewRenderer
          html={buildHtmlTemplate(content, colorMode === 'dark')}
          source={content}
          title={path}
        />
      </PageGate>
    );
  if (kind === 'markdown') return <DocumentView code={content} />;
  // Takes the source views and each kind without a renderer above. `tabIndex` lets keyboard users
  // focus the text in a browser in order to scroll it.
  return (
    <ScrollView tabIndex={0} contentContainerStyle={[centredColumn, styles.text]}>
      <Text selectable size={13} lineHeight={20} style={{ fontFamily: monoFontFamily }}>
        {content}
      </Text>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  links: { justifyContent: 'space-between', paddingHorizontal: 2, paddingTop: 8 },
  path: { paddingHorizontal: 16, paddingTop: 4, paddingBottom: 10 },
  text: { paddingHorizontal: 16, paddingBottom: 16 },
});
