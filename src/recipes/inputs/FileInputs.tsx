/** Inputs for a recipe's variables that take images or documents. */

import FileText from 'lucide-react-native/icons/file-text';
import ImageIcon from 'lucide-react-native/icons/image';
import Plus from 'lucide-react-native/icons/plus';
import Upload from 'lucide-react-native/icons/upload';
import X from 'lucide-react-native/icons/x';
import { Image, StyleSheet, View } from 'react-native';
import { showFileLimit } from '@/attachments/data/showFileLimit';
import { useCopy } from '@/i18n/useCopy';
import { fileIcons } from '@/recipes/components/message/VariableValueDisplay';
import { getFileIconType } from '@/recipes/data/recipeValues';
import { showAlert } from '@/services/alerts';
import { haptics } from '@/services/device/system/haptics';
import { useTheme } from '@/theme/ThemeProvider';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { Button } from '@/ui/controls/Button';
import { Icon, type IconComponent } from '@/ui/controls/Icon';
import { IconButton } from '@/ui/controls/IconButton';
import { ListRow } from '@/ui/controls/ListRow';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
import { useSingleFlight } from '@/ui/hooks/useSingleFlight';
import { SideScroll } from '@/ui/SideScroll';
import { Tag } from '@/ui/Tag';
import { MAX_ATTACHMENTS, pickFiles, pickImages } from '../data/pickAttachments';
import type { RecipeFileAttachment } from '../data/recipeRuntime';
import { getRecipeDetailCopy } from '../recipeDetail.copy';
import type { InputProps } from './inputProps';

/**
 * The key also picks the failure text `alert.${kind}PickFailed` and goes into the log message, so
 * a new kind needs a copy entry of that form as well as a picker.
 */
const PICKERS = { image: pickImages, file: pickFiles };

/**
 * Fills the limit into the help and maximum texts, so they follow `MAX_ATTACHMENTS` and hold no
 * number of their own.
 */
const MAX_COUNT = { count: MAX_ATTACHMENTS };

/**
 * Holds the picking and removing that the image and file inputs share; `kind` decides the picker
 * and the error text. The files themselves stay in the caller's state: this hook reads `files` for
 * the free room and writes through `onChangeFiles`.
 */
function useAttachments({ files, onChangeFiles }: InputProps, kind: keyof typeof PICKERS) {
  const { text } = useCopy(getRecipeDetailCopy);
  // Room left in the render that starts the pick. With a limit of 10 and 7 files it is 3, and the
  // result is later cut to that same 3. If the user removes 2 files meanwhile, the list ends at 5
  // + 3 = 8, so removals can't lead past the limit.
  const remaining = MAX_ATTACHMENTS - files.length;
  // The device may take seconds to prepare the picked files.
  const [isAdding, add] = useSingleFlight(() =>
    PICKERS[kind](remaining).then(
      (picked) => {
        // With nothing picked, the list stays untouched and there is no success feedback.
        if (picked.length === 0) return;
        // The user may have removed files while the device was still preparing these.
        onChangeFiles((current) => [...current, ...picked.slice(0, remaining)]);
        // Reached only when at least one file was picked. The feedback comes after the list is
        // updated.
        haptics.success();
        // A picker can hand back more than it was asked for. With room for 3 and 5 picked, the
        // first 3 are added and the user is told about the limit, so the other 2 don't vanish
        // silently.
        if (picked.length > remaining) showFileLimit(MAX_ATTACHMENTS);
      },
      (error) => {
        // This is the second argument of `then`, so it handles a failed pick but not an error
        // thrown by the success handler above. As it returns normally, the single flight ends as
        // resolved and the user can try again.
        console.error(`Error picking ${kind}s:`, error);
        showAlert(text('alert.error'), text(`alert.${kind}PickFailed`));
      },
    ),
  );
  // Builds the behaviour of one file's remove button as props to spread into an `IconButton`. Each
  // list adds its own sizes and colours, while the label names the file so that screen readers can
  // tell the buttons apart.
  const removeButtonOf = ({ id, name }: RecipeFileAttachment) => ({
    icon: X,
    label: text('a11y.removeFile', { name }),
    removesItem: true,
    haptic: 'lightImpact' as const,
    // Filters the list as it is at the time of the press, by id. Two quick removals therefore both
    // take effect, and files with the same name aren't confused.
    onPress: () => onChangeFiles((current) => current.filter((file) => file.id !== id)),
  });
  // `add` is wrapped so that the press event isn't handed on as an argument when it serves as an
  // `onPress`.
  return { hasRoom: remaining > 0, isAdding, add: () => add(), removeButtonOf };
}

/**
 * Shows the chosen images as a strip of thumbnails, each with a remove button over its corner. A
 * dashed square at the end adds more, and is left out once the limit is reached. The count below
 * remains visible either way.
 */
export function ImageInput(props: InputProps) {
  const { files } = props;
  const { colors } = useTheme();
  const { text } = useCopy(getRecipeDetailCopy);
  const { hasRoom, isAdding, add, removeButtonOf } = useAttachments(props, 'image');

  // Without images the whole input is one large upload target. Removing the last image leads back
  // here.
  if (files.length === 0) {
    return (
      <UploadArea
        icon={ImageIcon}
        title={text('variable.uploadImages')}
        help={text('variable.uploadImageHelp', MAX_COUNT)}
        badge="JPG, PNG, GIF, WebP"
        busy={isAdding}
        onPress={add}
      />
    );
  }
  return (
    <View style={styles.chosen}>
      <SideScroll inset={10} contentContainerStyle={styles.strip}>
        {files.map((file) => (
          <View key={file.id}>
            <Image
              source={{ uri: file.uri }}
              alt={file.name}
              accessibilityLabel={file.name}
              resizeMode="cover"
              style={styles.square}
            />
            <IconButton
              {...removeButtonOf(file)}
              size={24}
              iconSize={14}
              color="#ffffff"
              fill="rgba(0, 0, 0, 0.6)"
              style={styles.corner}
            />
          </View>
        ))}
        {hasRoom && (
          <IconButton
            icon={Plus}
            label={text('variable.uploadImages')}
            busy={isAdding}
            size={88}
            iconSize={24}
            color="mutedForeground"
            onPress={add}
            style={[styles.square, styles.dashed, { borderColor: colors.border }]}
          />
        )}
      </SideScroll>
      <Text size={12} color="mutedForeground" align="start">
        {text('variable.imagesCount', { count: files.length, max: MAX_ATTACHMENTS })}
      </Text>
    </View>
  );
}

/**
 * Refines the general icon lookup for PDFs. A name such as "Report.PDF" or the PDF MIME type is
 * enough, but only when the lookup found nothing more specific than "file"; otherwise its own kind
 * decides.
 */
function getFileIconComponent({ name, mimeType }: RecipeFileAttachment) {
  const kind = getFileIconType(name, mimeType);
  return kind === 'file' && (/\.pdf$/i.test(name) || mimeType === 'application/pdf')
    ? FileText
    : fileIcons[kind];
}

/**
 * Shows the chosen documents as rows with a remove button. Unlike the image strip, it replaces the
 * add button with a text about the maximum when no room is left.
 */
export function FileInput(props: InputProps) {
  const { files } = props;
  const { colors } = useTheme();
  const { text } = useCopy(getRecipeDetailCopy);
  const { hasRoom, isAdding, add, removeButtonOf } = useAttachments(props, 'file');
  // Describes a file under its name. An image MIME type wins over the extension, "archive.tar.gz"
  // gives "GZ", and a name without an extension, such as "README" or "notes.", falls back to the
  // general word for a file.
  const kindOf = ({ name, mimeType }: RecipeFileAttachment) =>
    mimeType.startsWith('image/')
      ? text('variable.image')
      : (/\.([^.]+)$/.exec(name)?.[1]?.toUpperCase() ?? text('variable.file'));

  // Same empty state as for images, with other texts. The hook is called above this return because
  // hooks must run in every render.
  if (files.length === 0) {
    return (
      <UploadArea
        icon={FileText}
        title={text('variable.uploadFile')}
        help={text('variable.uploadFileHelp', MAX_COUNT)}
        badge={text('variable.pdfAndImages')}
        busy={isAdding}
        onPress={add}
      />
    );
  }
  return (
    <View style={styles.chosen}>
      {files.map((file) => (
        <ListRow
          key={file.id}
          icon={getFileIconComponent(file)}
          label={file.name}
          labelProps={{ numberOfLines: 1 }}
          description={kindOf(file)}
          trailing={
            <IconButton {...removeButtonOf(file)} size={28} iconSize={14} color="#ef4444" fill="#ef444420" />
          }
          style={{ backgroundColor: colors.card }}
        />
      ))}
      {hasRoom ? (
        <Button
          variant="soft"
          size="small"
          icon={Plus}
          label={text('action.addFile')}
          busy={isAdding}
          onPress={add}
        />
      ) : (
        <Text size={12} color="mutedForeground" align="center">
          {text('variable.maximumFiles', MAX_COUNT)}
        </Text>
      )}
    </View>
  );
}

/**
 * The texts arrive already translated, so the area itself needs no copy.
 */
type UploadAreaProps = {
  icon: IconComponent;
  title: string;
  help: string;
  badge: string;
  /**
   * True while a pick is running. It swaps the icon for a spinner and is also passed to the
   * `Pressable`.
   */
  busy: boolean;
  onPress: () => void;
};

/**
 * The large dashed target shown while a variable has no files. Both inputs use it, so a change
 * here affects images and documents alike.
 */
function UploadArea({ icon, title, help, badge, busy, onPress }: UploadAreaProps) {
  const { colors } = useTheme();
  return (
    <Pressable
      busy={busy}
      onPress={onPress}
      style={[styles.area, styles.dashed, { borderColor: colors.border }]}
    >
      {busy ? (
        <ActivityIndicator color={colors.mutedForeground} />
      ) : (
        <Icon source={icon} size={26} color="mutedForeground" />
      )}
      <Text weight="semiBold" align="center">
        {title}
      </Text>
      <Text size={13} color="mutedForeground" align="center">
        {help}
      </Text>
      <View>
        <Tag icon={Upload} label={badge} color="foreground" tint="primary" />
      </View>
    </Pressable>
  );
}

/**
 * `square` has the same 88 points as the `size` of the add button in the image strip, so change
 * both together. `corner` is placed relative to the view around each thumbnail.
 */
const styles = StyleSheet.create({
  chosen: { gap: 8, padding: 10 },
  strip: { gap: 8 },
  square: { width: 88, height: 88, borderRadius: 10 },
  corner: { position: 'absolute', top: 4, right: 4 },
  dashed: { borderWidth: 1.5, borderStyle: 'dashed' },
  area: { alignItems: 'center', gap: 6, margin: 8, padding: 16, borderRadius: 10 },
});
