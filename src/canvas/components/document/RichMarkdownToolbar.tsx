/*
 * Shows a scrolling row of formatting buttons and translates presses into editor commands. The
 * selection state that the editor reports decides which buttons are highlighted and which are
 * disabled, so the bar keeps no formatting state of its own. Most names go straight out as
 * commands, while `link` first opens a dialog and `image` is left to the parent. The dialog's
 * state is the only state held here.
 */
import Bold from 'lucide-react-native/icons/bold';
import Code from 'lucide-react-native/icons/code';
import Heading1 from 'lucide-react-native/icons/heading-1';
import Heading2 from 'lucide-react-native/icons/heading-2';
import Heading3 from 'lucide-react-native/icons/heading-3';
import Image from 'lucide-react-native/icons/image';
import Italic from 'lucide-react-native/icons/italic';
import Link from 'lucide-react-native/icons/link';
import List from 'lucide-react-native/icons/list';
import ListChecks from 'lucide-react-native/icons/list-checks';
import ListOrdered from 'lucide-react-native/icons/list-ordered';
import Quote from 'lucide-react-native/icons/quote';
import Redo2 from 'lucide-react-native/icons/redo-2';
import Sigma from 'lucide-react-native/icons/sigma';
import SquareCode from 'lucide-react-native/icons/square-code';
import Strikethrough from 'lucide-react-native/icons/strikethrough';
import Table from 'lucide-react-native/icons/table';
import Undo2 from 'lucide-react-native/icons/undo-2';
import { Fragment, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { getMarkdownEditorCopy } from '@/canvas/copy/markdownEditor.copy';
import type { EditorCommand, EditorSelectionState } from '@/canvas/data/editor/editorMessages';
import { useCopy } from '@/i18n/useCopy';
import { noSwipeBack } from '@/services/device/input/sideSwipe';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { centredColumn } from '@/ui/centredColumn';
import type { IconComponent } from '@/ui/controls/Icon';
import { IconButton } from '@/ui/controls/IconButton';
import { LinkDialog } from './LinkDialog';

/**
 * `unlink` has no button, as the link dialog sends it. `image` is a button but not a command of
 * the editor.
 */
type ButtonName = Exclude<EditorCommand, 'unlink'> | 'image';

/**
 * The order of the groups and of their entries is the order on the screen. Each key is also the
 * name under which the label, the highlight and the disabled state are looked up, and, except for
 * `image`, the name of a command.
 */
const GROUPS: Record<string, Partial<Record<ButtonName, IconComponent>>> = {
  history: { undo: Undo2, redo: Redo2 },
  headings: { heading1: Heading1, heading2: Heading2, heading3: Heading3 },
  marks: { bold: Bold, italic: Italic, strike: Strikethrough, code: Code },
  blocks: {
    bulletList: List,
    orderedList: ListOrdered,
    taskList: ListChecks,
    blockquote: Quote,
    codeBlock: SquareCode,
  },
  insert: { link: Link, image: Image, insertTable: Table, insertMath: Sigma },
};

/** These insert blocks, which a table cell can't contain. */
const NOT_IN_TABLES: ButtonName[] = [
  ...(['heading1', 'heading2', 'heading3', 'bulletList', 'orderedList', 'taskList'] as const),
  ...(['blockquote', 'codeBlock', 'insertMath'] as const),
];

/** In a heading of level 2, `heading2` is active. */
const activeButtons = (active: EditorSelectionState | null): Record<string, unknown> => ({
  ...active,
  [`heading${active?.heading}`]: true,
  insertTable: active?.inTable,
});

type Props = {
  /** The formatting at the cursor. */
  active: EditorSelectionState | null;
  /**
   * Turns off all buttons and dims the whole bar, whatever `active` says.
   */
  disabled: boolean;
  onCommand: (name: EditorCommand, args?: { href: string }) => void;
  onRequestImage: () => void;
  /** Called when the dialog for a link closes. */
  onReturn: () => void;
};

export function RichMarkdownToolbar({ active, disabled, onCommand, onRequestImage, onReturn }: Props) {
  const { colors } = useTheme();
  const labels = useCopy(getMarkdownEditorCopy).keys;
  // The dialog is mounted only while this is true, so it starts with an empty field each time.
  const [isAskingForLink, setAskingForLink] = useState(false);
  // With `heading: 2`, this has `heading2: true`. Without a selection, the key becomes
  // `headingundefined`, which matches no button.
  const isOn = activeButtons(active);
  // Without a selection, undo and redo are off, because a missing `canUndo` counts as false. The
  // block buttons are off only if `inTable` is true; `insertTable` isn't among them, so in a table
  // it is highlighted and can still be pressed.
  const isOff: Partial<Record<ButtonName, boolean>> = {
    undo: !active?.canUndo,
    redo: !active?.canRedo,
    ...Object.fromEntries(NOT_IN_TABLES.map((name) => [name, active?.inTable])),
  };

  // Runs after adding, removing and cancelling alike. The dialog has sent its command by then, so
  // `onReturn` comes after the change to the link.
  const closeDialog = () => {
    setAskingForLink(false);
    onReturn();
  };

  const press = (name: ButtonName) => {
    if (name === 'link') setAskingForLink(true);
    else if (name === 'image') onRequestImage();
    else onCommand(name);
  };

  // In a table, `heading1` is disabled and gets the muted colour at 0.35. That colour alone shows
  // the state of a single button, so `disabledOpacity` is 1, or it would fade twice. Link and
  // image have no haptic of the button's own; the parent's image handler can give its own
  // feedback.
  const renderButton = (name: ButtonName, icon: IconComponent) => (
    <IconButton
      key={name}
      icon={icon}
      iconSize={16}
      label={labels[name]}
      selected={isOn[name] === true || undefined}
      color={isOn[name] ? 'primary' : isOff[name] ? withAlpha(colors.mutedForeground, 0.35) : 'foreground'}
      fill={isOn[name] ? withAlpha(colors.primary, 0.15) : undefined}
      disabled={disabled || isOff[name]}
      disabledOpacity={1}
      haptic={name === 'link' || name === 'image' ? undefined : 'selection'}
      onPress={() => press(name)}
      style={styles.key}
    />
  );

  // Taps persist in the scroll view, so a press reaches its button at once and the keyboard stays
  // open. By default, the first tap would only close the keyboard.
  return (
    <View
      style={[
        styles.bar,
        { backgroundColor: colors.card, borderColor: colors.border },
        disabled && styles.off,
      ]}
    >
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        keyboardShouldPersistTaps="always"
        style={[centredColumn, noSwipeBack]}
        contentContainerStyle={styles.keys}
      >
        {Object.entries(GROUPS).map(([group, keys], index) => (
          <Fragment key={group}>
            {index > 0 && (
              <View style={[styles.divider, { backgroundColor: withAlpha(colors.border, 0.8) }]} />
            )}
            {Object.entries(keys).map(([name, icon]) => renderButton(name as ButtonName, icon))}
          </Fragment>
        ))}
      </ScrollView>
      {isAskingForLink && <LinkDialog onCommand={onCommand} onClose={closeDialog} />}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { borderTopWidth: StyleSheet.hairlineWidth },
  off: { opacity: 0.5 },
  keys: { alignItems: 'center', gap: 6, paddingHorizontal: 8, paddingVertical: 6 },
  key: { width: 34, height: 32, borderRadius: 8 },
  divider: { width: StyleSheet.hairlineWidth, height: 20 },
});
