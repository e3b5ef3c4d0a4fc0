/*
 * Switches a markdown document between a read-only view and an editor, which is a rich editor with
 * a toolbar or, after a fatal error, a plain source field. Text flows down as `code` and comes
 * back through `onCodeChange`, whichever editor is shown. The rich editor reports the formatting
 * at the cursor, which is kept here and handed to the toolbar; the toolbar's commands go back to
 * the editor through a ref. Whether a pasted picture is still being read is kept one level higher,
 * because it decides if the editor may close.
 */
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { SourceField } from '@/canvas/components/content/SourceField';
import { getMarkdownEditorCopy } from '@/canvas/copy/markdownEditor.copy';
import type { EditorListeners } from '@/canvas/data/editor/editorBridge';
import type { EditorSelectionState } from '@/canvas/data/editor/editorMessages';
import { pickAndUploadCanvasImage } from '@/canvas/data/panel/pickAndUploadCanvasImage';
import { getIosSecondarySurfacesCopy } from '@/i18n/secondarySurfaces.copy';
import { useCopy } from '@/i18n/useCopy';
import { focusOnDesktop } from '@/services/device/input/focusOnDesktop';
import { haptics } from '@/services/device/system/haptics';
import { useUnsentWork } from '@/services/unsentWork';
import { useTheme } from '@/theme/ThemeProvider';
import { centredColumn } from '@/ui/centredColumn';
import { DocumentView } from './DocumentView';
import { type EditorHandle, RichMarkdownEditor } from './RichMarkdownEditor';
import { RichMarkdownToolbar } from './RichMarkdownToolbar';

type DocumentProps = {
  code: string;
  onCodeChange: (code: string) => void;
  /** By default, the user picks an image, which is then uploaded. */
  onRequestImage?: () => void;
  /** Finds the URL under which a picture can be shown. */
  findPicture?: (link: string) => Promise<string>;
};

/** Shows a markdown document, or lets the user edit it. It fills its parent. */
export function MarkdownRenderer({ isEditing, ...editor }: DocumentProps & { isEditing: boolean }) {
  // While the editor is reading a pasted picture, it stays open even after "Done", or the picture would be lost.
  const [isReadingPicture, setReadingPicture] = useState(false);
  useUnsentWork('upload', isReadingPicture);
  // When the user leaves editing during a read, the view appears as soon as the editor reports
  // `false`, because that renders this component again.
  return isEditing || isReadingPicture ? (
    <DocumentEditor {...editor} onReadingPictures={setReadingPicture} />
  ) : (
    <DocumentView code={editor.code} findPicture={editor.findPicture} />
  );
}

type EditorProps = DocumentProps & Pick<EditorListeners, 'onReadingPictures'>;

/** The rich editor, or the plain one if that fails. */
function DocumentEditor({ code, onCodeChange, onRequestImage, findPicture, onReadingPictures }: EditorProps) {
  const { colors, colorMode } = useTheme();
  const { startWriting } = useCopy(getMarkdownEditorCopy);
  // Null until the rich editor has mounted and again after it has failed, so each call through it
  // has to allow for null.
  const editor = useRef<EditorHandle>(null);
  // Null until the editor first reports a selection. The toolbar stays disabled until then.
  const [selection, setSelection] = useState<EditorSelectionState | null>(null);
  // Isn't set back to false, so the plain editor stays until this component unmounts. Editing the
  // document anew mounts a new one, which tries the rich editor again.
  const [hasFailed, setHasFailed] = useState(false);
  const { background, foreground, primary, primaryForeground, muted, mutedForeground, border } = colors;
  const theme = {
    background,
    foreground,
    primary,
    primaryForeground,
    muted,
    mutedForeground,
    border,
    mode: colorMode,
  };

  const requestImage = async () => {
    haptics.selection();
    // A caller's own handler replaces both the picker and the upload. Nothing is inserted here
    // afterwards, so that handler has to see to the image itself.
    if (onRequestImage) return onRequestImage();
    // There are three outcomes: 'cancelled' gives the focus back to the editor, an image is
    // inserted by its URL, and an empty result changes nothing. The editor may be gone by the time
    // the upload ends, hence the `?.` on the ref.
    const image = await pickAndUploadCanvasImage();
    if (image === 'cancelled') focusOnDesktop(editor.current);
    else if (image) editor.current?.insertImage(image.url);
  };

  if (hasFailed) return <PlainMarkdownEditor code={code} onCodeChange={onCodeChange} />;
  return (
    <View style={styles.fill}>
      <View style={styles.fill}>
        <RichMarkdownEditor
          ref={editor}
          value={code}
          theme={theme}
          placeholder={startWriting}
          onChange={onCodeChange}
          onSelectionState={setSelection}
          onRequestImage={requestImage}
          findPicture={findPicture}
          onReadingPictures={onReadingPictures}
          onFatalError={() => {
            setHasFailed(true);
            // The failed editor is unmounted and can't report the end of a read any more. Without
            // this, `isReadingPicture` could stay true, and the document would stay in the editor
            // after "Done".
            onReadingPictures?.(false);
          }}
        />
      </View>
      <RichMarkdownToolbar
        active={selection}
        disabled={!selection}
        onCommand={(name, args) => editor.current?.executeCommand(name, args)}
        onRequestImage={requestImage}
        onReturn={() => focusOnDesktop(editor.current)}
      />
    </View>
  );
}

/**
 * Edits the markdown source itself, without the toolbar. It gets the same `code` and callback as
 * the rich editor, so changes that were already reported aren't lost in the switch.
 */
function PlainMarkdownEditor({ code, onCodeChange }: DocumentProps) {
  const { colors } = useTheme();
  return (
    <SourceField
      value={code}
      onChangeText={onCodeChange}
      placeholder={useCopy(getIosSecondarySurfacesCopy).canvas.writeMarkdown}
      autoCapitalize="sentences"
      size={15}
      lineHeight={22}
      style={[centredColumn, { padding: 16, backgroundColor: colors.background }]}
    />
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
