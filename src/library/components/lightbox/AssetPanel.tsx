/*
 * Lets the user rename a file, read its details, and download, share, delete or add it to a chat.
 * Renaming is handled here, with the draft held by `useUnsentForm`; the other actions, except
 * copying the link, go to the parent through callbacks. The parent reports back through `busy`,
 * which turns into spinners and disabled buttons. `Details` and `MetaItem` lay out the read-only
 * facts from the same asset.
 */
import Download from 'lucide-react-native/icons/download';
import Link from 'lucide-react-native/icons/link';
import Send from 'lucide-react-native/icons/send';
import Trash2 from 'lucide-react-native/icons/trash-2';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { formatLocaleDate } from '@/i18n/format';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useCopy } from '@/i18n/useCopy';
import { copyAssetUrl } from '@/library/data/assetActions';
import { formatBytes } from '@/library/data/formatBytes';
import type { GalleryAsset } from '@/library/data/galleryAsset';
import { useRenameGalleryAsset } from '@/library/data/galleryQueries';
import { getGalleryCopy } from '@/library/gallery.copy';
import { getLibraryCopy } from '@/library/library.copy';
import { showAlert } from '@/services/alerts';
import { isNotFound } from '@/services/queryClient';
import { useTheme } from '@/theme/ThemeProvider';
import { centredColumn } from '@/ui/centredColumn';
import { Button } from '@/ui/controls/Button';
import { Text } from '@/ui/controls/Text';
import { TextField } from '@/ui/controls/TextField';
import { useLargeText } from '@/ui/hooks/useLargeText';
import { useUnsentForm } from '@/ui/hooks/useUnsentForm';
import { Row } from '@/ui/Row';

type Props = {
  asset: GalleryAsset;
  /**
   * `deleting` refers to this file, while `downloading` is also true if the download was started
   * from another file in the lightbox.
   */
  busy: { deleting: boolean; downloading: boolean };
  /**
   * Called after the user has confirmed, so the parent can delete at once.
   */
  onDelete: () => void;
  /** Called if renaming fails because the file was deleted on another device. */
  onDeletedElsewhere: () => void;
  onDownload: () => void;
  /**
   * Offered for images and documents, not for video or audio.
   */
  onAddToChat: () => void;
};

/** The lower part of the lightbox. Use the file's id as its `key`. */
export function AssetPanel({ asset, busy, onDelete, onDeletedElsewhere, onDownload, onAddToChat }: Props) {
  const { colors } = useTheme();
  const { bottom } = useSafeAreaInsets();
  const { lightbox, status, actions, confirmDelete } = useCopy(getGalleryCopy);
  const isStacked = useLargeText();
  const { renameFailed, tryAgain } = useCopy(getLibraryCopy);
  const { mutateAsync: rename } = useRenameGalleryAsset();
  // The draft is tied to the file's id and starts from the saved title. A missing title becomes an
  // empty string, because the text field needs one.
  const form = useUnsentForm(asset.id, 'name', { title: asset.title ?? '' });
  const name = form.fields.title.trim();
  // The trimmed name is compared, so adding spaces around "Scan 17" doesn't count as a change, and
  // a name of spaces alone can't be saved.
  const canSave = name !== '' && name !== asset.title;
  // Runs from the button and from the keyboard's done key. The key ignores the button's
  // `disabled`, so the check has to be repeated here.
  async function save() {
    if (!canSave) return;
    // Noted in the catch below, because the code after `form.save` needs to know why the rename
    // failed.
    let isDeleted = false;
    const send = () =>
      rename({ id: asset.id, title: name }).catch((error) => {
        isDeleted = isNotFound(error);
        // Rethrown so that `form.save` still sees a failure and doesn't treat the rename as done.
        throw error;
      });
    // The form shows no errors itself, so a failure is always reported in an alert.
    await form.save(send, () => ({ title: renameFailed, message: tryAgain }), {
      isFailureShownInForm: false,
    });
    if (!isDeleted) return;
    // The draft is dropped first, since `onDeletedElsewhere` can move the lightbox to another
    // file, which unmounts this panel.
    form.discard();
    onDeletedElsewhere();
  }
  // An untitled file has no first paragraph, and filtering it out avoids blank lines above the
  // question.
  const askToDelete = () =>
    showAlert(lightbox.delete, [asset.title, confirmDelete].filter(Boolean).join('\n\n'), [
      { text: actions.cancel, style: 'cancel' },
      { text: lightbox.delete, style: 'destructive', onPress: onDelete },
    ]);

  // `handled` lets a tap on a button work while the keyboard is open; otherwise the first tap
  // would just close the keyboard. The bottom inset is added to the padding, so with an inset of
  // 34 the content ends 50 above the screen's edge. With large text, the download and link buttons
  // are stacked and lose their half width.
  return (
    <ScrollView
      keyboardShouldPersistTaps="handled"
      style={[styles.panel, { backgroundColor: colors.card, borderColor: colors.border }]}
      contentContainerStyle={[styles.content, { paddingBottom: 16 + bottom }]}
    >
      <Row gap={8} align="flex-end">
        <TextField
          label={lightbox.name}
          placeholder={lightbox.name}
          value={form.fields.title}
          onChangeText={(title) => form.change({ title })}
          returnKeyType="done"
          onSubmitEditing={save}
          containerStyle={styles.grow}
        />
        <Button
          label={lightbox.save}
          spinnerReplaces="content"
          busy={form.isSaving}
          disabled={!canSave || form.isSaving}
          onPress={save}
          style={styles.save}
        />
      </Row>
      <Details asset={asset} />
      <View style={styles.actions}>
        {asset.asset_type === 'image' || asset.asset_type === 'file' ? (
          <Button icon={Send} label={lightbox.addToChat} onPress={onAddToChat} />
        ) : null}
        <Row gap={8} align="stretch" stacked={isStacked}>
          <Button
            variant="outline"
            icon={Download}
            label={busy.downloading ? status.updating : lightbox.download}
            busy={busy.downloading}
            disabled={busy.downloading}
            onPress={onDownload}
            style={!isStacked && styles.half}
          />
          <Button
            variant="outline"
            icon={Link}
            label={lightbox.copyUrl}
            onPress={() => copyAssetUrl(asset)}
            style={!isStacked && styles.half}
          />
        </Row>
        <Button
          variant="plain"
          color="destructive"
          icon={Trash2}
          label={lightbox.delete}
          spinnerReplaces="content"
          busy={busy.deleting}
          disabled={busy.deleting}
          onPress={askToDelete}
        />
      </View>
    </ScrollView>
  );
}

/**
 * Lists the facts two to a line, in reading order. An unknown size is spelled out, whereas
 * dimensions and prompt are left out if they are missing; a width or height of 0 counts as missing
 * too.
 */
function Details({ asset }: { asset: GalleryAsset }) {
  const { intlLocale, inOwnDigits } = useLocalization();
  const { lightbox, tabs, origin } = useCopy(getGalleryCopy);
  const { width, height, prompt } = asset;
  return (
    <Row align="flex-start" style={styles.details}>
      <MetaItem label={lightbox.type} value={tabs[asset.asset_type]} />
      <MetaItem
        label={lightbox.source}
        value={asset.source === 'upload' ? origin.uploaded : origin.aiGenerated}
      />
      <MetaItem
        label={lightbox.size}
        value={inOwnDigits(formatBytes(asset.file_size_bytes)) || lightbox.unknown}
      />
      <MetaItem
        label={lightbox.created}
        value={formatLocaleDate(intlLocale, asset.created_at, {
          month: 'short',
          day: 'numeric',
          year: 'numeric',
        })}
      />
      {width && height ? <MetaItem label={lightbox.dimensions} value={`${width} × ${height}`} /> : null}
      {prompt ? <MetaItem label={lightbox.prompt} value={prompt} fullWidth /> : null}
    </Row>
  );
}

/**
 * A half-width value is cut off after one line to keep the grid even. A full-width one, such as a
 * prompt, may run on, and the panel scrolls.
 */
const MetaItem = ({
  label,
  value,
  fullWidth = false,
}: {
  label: string;
  value: string;
  fullWidth?: boolean;
}) => (
  <View style={{ width: fullWidth ? '100%' : '50%' }}>
    <Text size={11} color="mutedForeground" align="start">
      {label}
    </Text>
    <Text size={14} align="start" numberOfLines={fullWidth ? undefined : 1}>
      {value}
    </Text>
  </View>
);

/**
 * `panel` takes the height of its content up to 46% of its parent, which leaves the rest to the
 * stage. `details` must wrap, or the 50% items would all share one line.
 */
const styles = StyleSheet.create({
  panel: { flexGrow: 0, maxHeight: '46%', borderTopWidth: StyleSheet.hairlineWidth },
  content: { ...centredColumn, gap: 14, padding: 16 },
  grow: { flex: 1 },
  half: { flex: 1, paddingHorizontal: 8 },
  save: { minHeight: 48, minWidth: 76 },
  details: { flexWrap: 'wrap', rowGap: 8 },
  actions: { gap: 8 },
});
