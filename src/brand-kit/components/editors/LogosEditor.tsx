/*
 * Shows one row for each logo slot, from which an image can be uploaded, replaced or removed.
 * Uploading goes from `handlePick` to `pickLogo`, which asks for a photo and checks its type and
 * size, and then to the upload mutation. Removing goes through a confirming alert to the clear
 * mutation. These actions take effect at once, so there is no draft and the scaffold gets no
 * `save`. The rows take their picture from `kit.assets`, so a changed logo appears when a new
 * `kit` arrives.
 */
import ImageOff from 'lucide-react-native/icons/image-off';
import Trash from 'lucide-react-native/icons/trash-2';
import Upload from 'lucide-react-native/icons/upload';
import { StyleSheet, View } from 'react-native';
import { EditorScaffold } from '@/brand-kit/components/EditorScaffold';
import { Hint, LogoTile } from '@/brand-kit/components/fields';
import { type LogoUpload, useClearLogo, useUploadLogo } from '@/brand-kit/data/brandKit';
import { getBrandKitCopy } from '@/brand-kit/data/brandKitCopy';
import { BRAND_ASSET_SLOTS, type BrandAsset, type LogoSlot } from '@/brand-kit/data/brandKitRecord';
import { inferMime, MAX_LOGO_BYTES } from '@/brand-kit/data/logoFiles';
import type { KitEditorProps } from '@/brand-kit/data/useSectionForm';
import { currentCopy } from '@/i18n/copy';
import { useCopy } from '@/i18n/useCopy';
import { getLibraryCopy } from '@/library/library.copy';
import { showAlert } from '@/services/alerts';
import { pickPhotos } from '@/services/device/files/pickers';
import { haptics } from '@/services/device/system/haptics';
import type { ContextId } from '@/services/ids';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { IconButton } from '@/ui/controls/IconButton';
import { Text } from '@/ui/controls/Text';
import { Row } from '@/ui/Row';
import { RowsCard } from '@/ui/RowsCard';

/**
 * Gives the copy key for each slot. `as const` keeps the keys as exact strings, which lets the
 * compiler check them against the copy.
 */
const LABELS = {
  logo_primary: 'logoPrimary',
  logo_dark: 'logoDark',
  logo_light: 'logoLight',
  logo_mark: 'logoMark',
  favicon: 'favicon',
} as const;

export function LogosEditor({ kit, contextId, onBack, canManage }: KitEditorProps) {
  const { editorText } = useCopy(getBrandKitCopy);
  return (
    <EditorScaffold
      title={editorText('logosTitle')}
      subtitle={editorText(canManage ? 'logosRequirements' : 'readOnly')}
      onBack={onBack}
      keyboardAvoiding={false}
    >
      <Text size={14} align="start">
        {editorText('logosOverview')}
      </Text>
      <RowsCard
        rows={BRAND_ASSET_SLOTS.map((slot) => (
          <LogoSlotRow
            key={slot}
            contextId={contextId}
            slot={slot}
            asset={kit.assets[slot]}
            disabled={!canManage}
          />
        ))}
      />
      {canManage ? null : <Hint>{editorText('ownerLogos')}</Hint>}
    </EditorScaffold>
  );
}

/** Returns undefined if the user cancels, or after an alert that says what is wrong. */
async function pickLogo(slot: LogoSlot): Promise<LogoUpload | undefined> {
  // This function runs after a press, outside rendering, where hooks can't be called, so it reads
  // the copy with `currentCopy`.
  const { text } = currentCopy(getBrandKitCopy);
  const library = currentCopy(getLibraryCopy);
  const picked = await pickPhotos({ quality: 1 });
  // `void` turns the alert's result into undefined, so one statement both shows the alert and ends
  // the function with the value that means "nothing to upload".
  if (picked === 'refused') return void showAlert(library.permissionNeeded, library.photoLibraryRequired);
  const [image] = picked;
  // An empty list means that nothing was chosen, so this returns without an alert. If several
  // images come back, only the first is used.
  if (!image) return;
  // In a browser, the file's URI has no extension, but its name does.
  const mimeType = inferMime(image.mimeType, image.uri) ?? inferMime(undefined, image.name ?? '');
  if (!mimeType) return void showAlert(text('unsupportedFile'), text('logoFormats'));
  // An image of exactly the limit is accepted. One whose size is not given counts as 0 bytes, so
  // this check lets it through.
  if ((image.size ?? 0) > MAX_LOGO_BYTES) return void showAlert(text('tooLargeFile'), text('logoSize'));
  // `removeBackground` is true for every accepted type except SVG.
  return {
    slot,
    uri: image.uri,
    mimeType,
    fileName: image.name,
    removeBackground: mimeType !== 'image/svg+xml',
  };
}

type SlotProps = { contextId: ContextId; slot: LogoSlot; asset?: BrandAsset; disabled: boolean };

function LogoSlotRow({ contextId, slot, asset, disabled }: SlotProps) {
  const { text, editorText } = useCopy(getBrandKitCopy);
  const { colors } = useTheme();
  const upload = useUploadLogo(contextId);
  const clear = useClearLogo(contextId);
  const label = editorText(LABELS[slot]);
  // Either mutation disables both buttons, so a removal can't be started from this row while its
  // upload is running, or the other way round.
  const isBusy = upload.isPending || clear.isPending;
  // Decides how the row looks: with a URI it shows the image, a "replace" label and the remove
  // button, and without one the placeholder icon and an "upload" label.
  const uri = asset?.publicUrl;

  // Takes the title first and returns the function that handles the failure, so it can be passed
  // straight to `catch` or `then`. The error itself is not shown.
  const showFailure = (title: 'uploadFailed' | 'removeFailed') => () => {
    haptics.error();
    showAlert(text(title), text('tryAgain'));
  };
  // When `pickLogo` gives undefined, `&&` skips the upload and the success haptic, so a cancelled
  // choice ends silently. The `catch` at the end covers the picking as well as the upload.
  const handlePick = () =>
    pickLogo(slot)
      .then((logo) => logo && upload.mutateAsync(logo).then(() => haptics.success()))
      .catch(showFailure('uploadFailed'));
  const handleClear = () =>
    showAlert(text('removeLogoTitle'), text('removeLogoBody', { label }), [
      { text: text('cancel'), style: 'cancel' },
      {
        text: text('remove'),
        style: 'destructive',
        // The failure handler is the second argument of `then`, so it answers only a failed
        // removal and not an error from the success haptic.
        onPress: () => clear.mutateAsync(slot).then(() => haptics.success(), showFailure('removeFailed')),
      },
    ]);

  // The cover is passed as a child of the tile, which draws it after the image and therefore on
  // top. The line with the dimensions, such as 512 × 512, needs a URI and a width and height that
  // are known and not zero.
  return (
    <Row gap={8} role="group" aria-label={label} style={styles.row}>
      <LogoTile uri={uri} label={label} icon={ImageOff}>
        {isBusy ? (
          <View
            style={[
              StyleSheet.absoluteFill,
              styles.cover,
              { backgroundColor: withAlpha(colors.background, 0.6) },
            ]}
          >
            <ActivityIndicator size="small" color={colors.primary} />
          </View>
        ) : null}
      </LogoTile>
      <View style={styles.texts}>
        <Text weight="medium" align="start" numberOfLines={1}>
          {label}
        </Text>
        <Hint>{editorText('logoAssetHint')}</Hint>
        {uri && asset.width && asset.height ? (
          <Text size={13} color="mutedForeground" align="start">{`${asset.width} × ${asset.height}`}</Text>
        ) : null}
      </View>
      <IconButton
        icon={Upload}
        label={text(uri ? 'replaceLogo' : 'uploadLogo')}
        haptic="selection"
        disabled={disabled || isBusy}
        onPress={handlePick}
      />
      {uri ? (
        <IconButton
          icon={Trash}
          color="destructive"
          label={text('removeLogo')}
          haptic="selection"
          disabled={disabled || isBusy}
          onPress={handleClear}
        />
      ) : null}
    </Row>
  );
}

const styles = StyleSheet.create({
  row: { padding: 10 },
  texts: { flex: 1, paddingHorizontal: 4 },
  cover: { alignItems: 'center', justifyContent: 'center' },
});
