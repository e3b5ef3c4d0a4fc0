/*
 * Lets the user edit their name and photo in a sheet and saves both together. `EditProfileModal`
 * owns the form and the saving, while `ProfileForm` draws the fields and reports edits through
 * `form.change`. On a save, `form.save` calls `send`, which uploads a staged photo first, because
 * the profile update needs its URL. After a successful save the user gets a message and the sheet
 * closes; after a failure it stays open.
 */
import Check from 'lucide-react-native/icons/check';
import { useState } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useCopy } from '@/i18n/useCopy';
import type { PickedPhoto } from '@/services/device/files/pickers.types';
import { asText } from '@/services/parse';
import { useAuth } from '@/services/session/AuthProvider';
import { type ProfileChanges, type UserProfile, updateProfile, useProfile } from '@/services/user/profile';
import { AvatarError, showImageOptions, uploadAvatar } from '@/settings/data/avatar';
import { settingsText, showMessage } from '@/settings/data/settingsAlerts';
import { getSettingsCopy } from '@/settings/settings.copy';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { useFocusInView } from '@/ui/hooks/useFocusInView';
import { useIsStillActive } from '@/ui/hooks/useIsStillActive';
import { useUnsentForm } from '@/ui/hooks/useUnsentForm';
import { Row } from '@/ui/Row';
import { SheetHeader } from '@/ui/sheet/BottomSheet';
import { SheetFrame } from '@/ui/sheet/SheetFrame';
import { useSheetActions } from '@/ui/sheet/sheetActions';
import { EmailField, MAX_NAME_LENGTH, NameField, PhotoRow } from './ProfileFields';

/** A "staged" photo is uploaded only when the user saves the form. */
type Photo = { status: 'none' } | { status: 'saved'; uri: string } | ({ status: 'staged' } & PickedPhoto);
type Fields = { name: string; photo: Photo };

/**
 * Spreading splits the text by code points, so an emoji made of two UTF-16 units isn't cut in
 * half. " émile" gives "É". Blank text gives `undefined`, which lets the caller's `??` move on to
 * the next source.
 */
const initialOf = (text: string) => [...text.trim()][0]?.toUpperCase();

export function EditProfileModal({ isOpen, onClose }: { isOpen: boolean; onClose: () => void }) {
  const { text } = useCopy(getSettingsCopy);
  const { data: profile } = useProfile();
  const { user } = useAuth();
  const { height } = useWindowDimensions();
  const insets = useSafeAreaInsets();
  // Covers only the photo's upload, which is one part of a save; `form.isSaving` covers the whole
  // save.
  const [isUploading, setUploading] = useState(false);

  // The profile's own name and photo. Without them, the app shows those of the sign-in account.
  const { display_name, avatar_url } = profile?.own ?? {};
  // What the form compares the edits with. A missing name becomes an empty string here, and `send`
  // turns an empty name back into null.
  const saved: Fields = {
    name: display_name ?? '',
    photo: avatar_url ? { status: 'saved', uri: avatar_url } : { status: 'none' },
  };
  const form = useUnsentForm(user?.id ?? '', 'profile', saved, { memoryOnly: ['photo'], isShown: isOpen });
  // A function and not a flag, because `save` keeps the values of the render that started it and
  // has to ask for the current state after its wait.
  const isStillOpen = useIsStillActive(isOpen);

  // Takes only some of the fields. One that is absent adds nothing to `changes`, while null clears
  // the stored value. With only the name given, as " Ana ", the update is `{ display_name: 'Ana'
  // }` and doesn't mention the photo.
  async function send({ name, photo }: Partial<Fields>) {
    const changes: ProfileChanges = {};
    // Compared with `undefined`, since an empty name is a real change: it is stored as null, and
    // the app then shows the name of the sign-in account.
    if (name !== undefined) changes.display_name = name.trim() || null;
    if (photo?.status === 'none') changes.avatar_url = null;
    if (photo?.status === 'staged') {
      setUploading(true);
      // If the upload fails, the flag is still reset and the error leaves `send` before
      // `updateProfile`, so the name isn't saved without the photo.
      changes.avatar_url = await uploadAvatar(photo).finally(() => setUploading(false));
    }
    await updateProfile(changes);
  }

  async function save() {
    if (!(await form.save(send, describeFailure, { isFailureShownInForm: false }))) return;
    // Asked before `onClose`, so the message is marked as unexpected only if the sheet had already
    // closed during the save.
    showMessage('common.success', 'profile.updated', { isUnexpected: !isStillOpen() });
    onClose();
  }

  return (
    <SheetFrame
      avoidKeyboard
      visible={isOpen}
      unsaved={form.isChanged && !form.isSaving && 'storedOnDevice'}
      onDiscard={form.discard}
      label={text('profile.editTitle')}
      style={{ maxHeight: height * 0.88, paddingBottom: insets.bottom + 12 }}
      onClose={onClose}
    >
      <ProfileForm
        // `NameField` reads its text only once, so the form mounts again when the profile arrives.
        key={`${display_name} ${avatar_url}`}
        {...{ profile, form, isUploading }}
        savedName={saved.name}
        onSave={save}
      />
    </SheetFrame>
  );
}

/**
 * An `AvatarError` brings its own texts, which name the cause of the failed upload. Any other
 * error gets the general message.
 */
const describeFailure = (error: unknown) =>
  error instanceof AvatarError
    ? error.alert
    : { title: settingsText('common.error'), message: settingsText('profile.updateFailed') };

type FormProps = {
  /**
   * Undefined until the profile has loaded, which keeps the save button disabled.
   */
  profile?: UserProfile;
  form: ReturnType<typeof useUnsentForm<Fields>>;
  savedName: string;
  isUploading: boolean;
  onSave: () => void;
};

function ProfileForm({ profile, form, savedName, isUploading, onSave }: FormProps) {
  const { text } = useCopy(getSettingsCopy);
  const { colors } = useTheme();
  const { user } = useAuth();
  const { close } = useSheetActions();
  const { fields, isSaving } = form;
  // `||` also skips an empty address, which `??` would keep.
  const email = profile?.email || user?.email || '';
  const accountPhoto = asText(user?.user_metadata.avatar_url);
  // Counts the trimmed name, as that is what `send` stores. A name of exactly 50 passes.
  const isTooLong = fields.name.trim().length > MAX_NAME_LENGTH;
  // "none" means no photo of the profile's own, so the one of the sign-in account shows through. A
  // staged photo is previewed from its local file.
  const shownPhoto = fields.photo.status === 'none' ? accountPhoto : fields.photo.uri;

  return (
    <>
      <ScrollView
        ref={useFocusInView()}
        keyboardShouldPersistTaps="handled"
        keyboardDismissMode="interactive"
        style={styles.scroll}
      >
        <SheetHeader title={text('profile.editTitle')} description={text('profile.editDescription')} />
        <View style={styles.fields}>
          <PhotoRow
            uri={shownPhoto}
            canRemove={fields.photo.status !== 'none'}
            initial={initialOf(fields.name) ?? initialOf(email) ?? 'U'}
            disabled={isSaving}
            isUploading={isUploading}
            onChange={() =>
              showImageOptions((picked) => form.change({ photo: { status: 'staged', ...picked } }))
            }
            onRemove={() => form.change({ photo: { status: 'none' } })}
          />
          <NameField
            name={fields.name}
            placeholder={profile?.display_name}
            // Spaces at the ends aren't a change.
            onChange={(typed) => form.change({ name: typed.trim() === savedName.trim() ? savedName : typed })}
          />
          <EmailField email={email} />
        </View>
      </ScrollView>
      <Row gap={10} align="stretch" style={[styles.footer, { borderColor: colors.border }]}>
        <Button
          variant="secondary"
          label={text('actions.cancel')}
          disabled={isSaving}
          onPress={() => {
            // Cancel is itself the decision to drop the edits, so it discards them before it asks
            // the sheet to close.
            form.discard();
            close();
          }}
          style={styles.cancel}
        />
        <Button
          icon={Check}
          label={text('actions.saveChanges')}
          // A save needs the loaded profile to know what has changed.
          disabled={isSaving || !profile || !form.isChanged || isTooLong}
          disabledOpacity={0.55}
          busy={isSaving}
          spinnerReplaces="content"
          onPress={onSave}
          style={styles.save}
        />
      </Row>
    </>
  );
}

/**
 * The scroll area takes the height of its content but may shrink. When the sheet reaches its limit
 * of 88% of the window, the fields scroll and the footer stays in view.
 */
const styles = StyleSheet.create({
  scroll: { flexGrow: 0, flexShrink: 1 },
  fields: { gap: 20, paddingHorizontal: 20, paddingTop: 12, paddingBottom: 20 },
  footer: {
    marginTop: 'auto',
    paddingTop: 12,
    paddingHorizontal: 20,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  cancel: { flex: 1, minHeight: 48, paddingHorizontal: 8 },
  save: { flex: 1.4, minHeight: 48, paddingHorizontal: 8 },
});
