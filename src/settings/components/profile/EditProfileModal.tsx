import Check from 'lucide-react-native/icons/check';
import { useRef, useState } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useCopy } from '@/i18n/useCopy';
import type { PickedPhoto } from '@/services/device/files/pickers.types';
import { useAuth } from '@/services/session/AuthProvider';
import { type UserProfile, useProfile, useUpdateProfile } from '@/services/user/profile';
import { showImageOptions, uploadAvatar } from '@/settings/data/avatar';
import { tell } from '@/settings/data/settingsAlerts';
import { getSettingsCopy } from '@/settings/settings.copy';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { useSingleFlight } from '@/ui/hooks/useSingleFlight';
import { Row } from '@/ui/Row';
import { SheetHeader } from '@/ui/sheet/BottomSheet';
import { SheetFrame } from '@/ui/sheet/SheetFrame';
import { useSheetActions } from '@/ui/sheet/sheetActions';
import { EmailField, NameField, PhotoRow } from './ProfileFields';

/** A staged photo stays on the device until the user saves. */
type Photo = { status: 'none' } | { status: 'saved'; uri: string } | ({ status: 'staged' } & PickedPhoto);

export function EditProfileModal({ isOpen, onClose }: { isOpen: boolean; onClose: () => void }) {
  const { text } = useCopy(getSettingsCopy);
  const { data: profile } = useProfile();
  const { mutateAsync: updateProfile } = useUpdateProfile();
  const { height } = useWindowDimensions();
  const insets = useSafeAreaInsets();
  const [isUploading, setUploading] = useState(false);

  // Up here, since a save runs to its end also when the sheet is closed.
  const [isSaving, handleSave] = useSingleFlight(async (name: string, photo: Photo) => {
    let avatar_url = photo.status === 'saved' ? photo.uri : null;
    if (photo.status === 'staged') {
      setUploading(true);
      avatar_url = await uploadAvatar(photo);
      setUploading(false);
      if (!avatar_url) return;
    }
    await updateProfile({ display_name: name.trim() || null, avatar_url }).then(
      () => {
        tell('common.success', 'profile.updated');
        onClose();
      },
      (error) => {
        console.error('Save error:', error);
        tell('common.error', 'profile.updateFailed');
      },
    );
  });

  return (
    <SheetFrame
      avoidKeyboard
      visible={isOpen}
      label={text('profile.editTitle')}
      style={{ maxHeight: height * 0.88, paddingBottom: insets.bottom + 12 }}
      onClose={onClose}
    >
      <ProfileForm
        key={`${profile?.display_name} ${profile?.avatar_url}`}
        profile={profile}
        isSaving={isSaving}
        isUploading={isUploading}
        onSave={handleSave}
      />
    </SheetFrame>
  );
}

type FormProps = {
  profile?: UserProfile;
  isSaving: boolean;
  isUploading: boolean;
  onSave: (name: string, photo: Photo) => void;
};

const initialOf = (text: string) => [...text.trim()][0]?.toUpperCase();

function ProfileForm({ profile, isSaving, isUploading, onSave }: FormProps) {
  const { text } = useCopy(getSettingsCopy);
  const { colors } = useTheme();
  const { user } = useAuth();
  const { close } = useSheetActions();
  const savedName = profile?.display_name ?? '';
  const savedUri = profile?.avatar_url;
  const email = profile?.email || user?.email || '';

  // The field keeps its own text: the form is drawn again only when one of these two changes.
  const name = useRef(savedName);
  const [isNameChanged, setNameChanged] = useState(false);
  const [initial, setInitial] = useState(initialOf(savedName));
  const [photo, setPhoto] = useState<Photo>(
    savedUri ? { status: 'saved', uri: savedUri } : { status: 'none' },
  );
  const isPhotoChanged = photo.status !== (savedUri ? 'saved' : 'none');

  function takeName(typed: string) {
    name.current = typed;
    setNameChanged(typed.trim() !== savedName.trim());
    setInitial(initialOf(typed));
  }

  return (
    <>
      <ScrollView keyboardShouldPersistTaps="handled" keyboardDismissMode="interactive" style={styles.scroll}>
        <SheetHeader title={text('profile.editTitle')} description={text('profile.editDescription')} />
        <View style={styles.fields}>
          <PhotoRow
            uri={photo.status === 'none' ? null : photo.uri}
            initial={initial ?? initialOf(email) ?? 'U'}
            disabled={isSaving}
            isUploading={isUploading}
            onChange={() => showImageOptions((picked) => setPhoto({ status: 'staged', ...picked }))}
            onRemove={() => setPhoto({ status: 'none' })}
          />
          <NameField savedName={savedName} onChange={takeName} />
          <EmailField email={email} />
        </View>
      </ScrollView>
      <Row gap={10} align="stretch" style={[styles.footer, { borderColor: colors.border }]}>
        <Button
          variant="secondary"
          label={text('actions.cancel')}
          disabled={isSaving}
          onPress={close}
          style={styles.cancel}
        />
        <Button
          icon={Check}
          label={text('actions.saveChanges')}
          // Without the profile, a save would write an empty name or photo over the stored one.
          disabled={isSaving || !profile || !(isNameChanged || isPhotoChanged)}
          disabledOpacity={0.55}
          busy={isSaving}
          spinnerReplaces="content"
          onPress={() => onSave(name.current, photo)}
          style={styles.save}
        />
      </Row>
    </>
  );
}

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
