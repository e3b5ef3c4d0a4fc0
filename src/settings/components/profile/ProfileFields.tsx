/*
 * Draws the three parts of the profile form: the photo with its buttons, the name field and the
 * read-only email. The photo row holds no state and hands each press to the form, which opens the
 * photo menu or drops the photo. The name field keeps a copy of its text for the counter and the
 * warning, and passes each edit on to the form. The email field takes the address from the form
 * but reads the sign-in account itself, to show whether the address is confirmed and who manages
 * it.
 */
import BadgeCheck from 'lucide-react-native/icons/badge-check';
import Camera from 'lucide-react-native/icons/camera';
import Info from 'lucide-react-native/icons/info';
import Mail from 'lucide-react-native/icons/mail';
import Trash from 'lucide-react-native/icons/trash';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useIosUiCopy } from '@/i18n/uiText';
import { useCopy } from '@/i18n/useCopy';
import { decodesHeic } from '@/services/device/media/jpeg';
import { useAuth } from '@/services/session/AuthProvider';
import { AVATAR_MAX_SIZE } from '@/settings/data/avatarTypes';
import { getSettingsCopy } from '@/settings/settings.copy';
import { settingsTexts } from '@/settings/settingsTexts.copy';
import { useTheme } from '@/theme/ThemeProvider';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { Avatar } from '@/ui/controls/Avatar';
import { Chip } from '@/ui/controls/Chip';
import { Icon } from '@/ui/controls/Icon';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
import { TextField } from '@/ui/controls/TextField';
import { TooLongWarning } from '@/ui/controls/TooLongWarning';
import { Row } from '@/ui/Row';

/**
 * Shared with the form, which disables saving above this length. The field itself doesn't cut the
 * text off but warns, so a long pasted name can be shortened by hand.
 */
export const MAX_NAME_LENGTH = 50;
/** Devices that can't decode HEIC reject such photos. */
const PHOTO_FORMATS = decodesHeic ? 'JPG, PNG, GIF, WebP or HEIC' : 'JPG, PNG, GIF or WebP';

/**
 * The keys are the provider names that the auth service reports. A provider that isn't listed has
 * no label, and `EmailField` then uses a sentence that names none.
 */
const SIGN_IN_PROVIDER_LABELS = new Map([
  ['google', 'Google'],
  ['apple', 'Apple'],
  ['azure', 'Microsoft'],
  ['github', 'GitHub'],
]);

type PhotoRowProps = {
  /**
   * Null if there is no photo to show. It may also be the local file of a photo that isn't
   * uploaded yet.
   */
  uri: string | null;
  /** False if this is the photo of the sign-in account. */
  canRemove: boolean;
  /**
   * Never empty as the form calls it: the letter comes from the name, then from the email, and is
   * "U" if both are blank.
   */
  initial: string;
  /**
   * True during the whole save, so the photo can't change while it is being sent. `isUploading` is
   * true for only a part of that time.
   */
  disabled: boolean;
  isUploading: boolean;
  /**
   * Only opens the menu. The new photo arrives later through `uri`, once the user has picked one.
   */
  onChange: () => void;
  onRemove: () => void;
};

export function PhotoRow({
  uri,
  canRemove,
  initial,
  disabled,
  isUploading,
  onChange,
  onRemove,
}: PhotoRowProps) {
  const { text } = useCopy(getSettingsCopy);
  const uiText = useIosUiCopy(settingsTexts);
  const { misc } = useCopy(getIosSurfaceLabelsCopy);
  // The picture and the "Change" button do the same thing, so they share the label for screen
  // readers, the handler and the disabled state. Only the button fades when disabled; the picture
  // stays at full opacity, and the veil over it shows the upload.
  const change = { accessibilityLabel: text('a11y.editAvatar'), disabled, onPress: onChange };

  return (
    <Row gap={16}>
      <Pressable role="imagebutton" {...change} disabledOpacity={1} style={styles.photo}>
        <Avatar uri={uri} initials={initial} size={72} weight="serif" textSize={34} />
        {isUploading && (
          <View style={[StyleSheet.absoluteFill, styles.photo, styles.veil]}>
            <ActivityIndicator color="#ffffff" />
          </View>
        )}
      </Pressable>
      <View style={styles.photoTexts}>
        <Text weight="medium" align="start">
          {uiText('Profile photo')}
        </Text>
        <Text size={12} color="mutedForeground" align="start">
          {uiText('{{p0}}, up to {{p1}}.', { p0: uiText(PHOTO_FORMATS), p1: AVATAR_MAX_SIZE })}
        </Text>
        <Row gap={8} style={styles.photoButtons}>
          <Chip {...change} icon={Camera} label={uiText('Change')} disabledOpacity={0.55} />
          {canRemove ? (
            <Chip
              icon={Trash}
              label={uiText('Remove')}
              accessibilityLabel={misc.removeProfilePhoto}
              disabled={disabled}
              disabledOpacity={0.55}
              onPress={onRemove}
            />
          ) : null}
        </Row>
      </View>
    </Row>
  );
}

/**
 * Takes a plain string and not other elements, because it changes the letters themselves to
 * capitals. Scripts without capitals stay as they are.
 */
const FieldLabel = ({ children }: { children: string }) => (
  <Text size={11} weight="medium" color="mutedForeground" align="start">
    {children.toUpperCase()}
  </Text>
);

type NameFieldProps = { name: string; placeholder?: string | null; onChange: (name: string) => void };

/** Keeps its own copy of the text, so that typing doesn't wait for the rest of the form. */
export function NameField({ name, placeholder, onChange }: NameFieldProps) {
  const { text } = useCopy(getSettingsCopy);
  // Starts from `name` and then follows only the typing. A later change of `name` doesn't reach
  // it, so the parent has to mount the field again with a new `key`.
  const [shown, setShown] = useState(name);
  return (
    <View style={styles.field}>
      <FieldLabel>{text('profile.displayName')}</FieldLabel>
      <TextField
        accessibilityLabel={text('profile.displayName')}
        placeholder={placeholder ?? text('profile.displayNamePlaceholder')}
        defaultValue={name}
        autoCapitalize="words"
        autoComplete="name"
        onChangeText={(typed) => {
          // Both get the text as typed. The form may store the saved name instead, if only spaces
          // at the ends differ. As the field has a `defaultValue` and no `value`, that doesn't
          // overwrite what the user is typing.
          setShown(typed);
          onChange(typed);
        }}
        trailing={
          <Text size={12} color="mutedForeground" style={styles.counter}>
            {`${shown.length} / ${MAX_NAME_LENGTH}`}
          </Text>
        }
      />
      <TooLongWarning text={shown} limit={MAX_NAME_LENGTH} />
    </View>
  );
}

export function EmailField({ email }: { email: string }) {
  const uiText = useIosUiCopy(settingsTexts);
  const { colors } = useTheme();
  const { user } = useAuth();
  // Undefined without a user, without a provider or with an unlisted one. All three lead to the
  // general sentence below.
  const provider = SIGN_IN_PROVIDER_LABELS.get(user?.app_metadata?.provider ?? '');

  return (
    <View style={styles.field}>
      <FieldLabel>{uiText('EMAIL')}</FieldLabel>
      <Row gap={10} style={[styles.email, { borderColor: colors.border }]}>
        <Icon source={Mail} size={16} color="mutedForeground" />
        <Text size={14} color="mutedForeground" numberOfLines={1} align="start" style={styles.fill}>
          {email}
        </Text>
        {user?.email_confirmed_at ? (
          <Row gap={4}>
            <Icon source={BadgeCheck} size={15} color="success" />
            <Text size={12} weight="medium">
              {uiText('Verified')}
            </Text>
          </Row>
        ) : null}
      </Row>
      <Row gap={6} align="flex-start">
        <View style={styles.info}>
          <Icon source={Info} size={13} color="mutedForeground" />
        </View>
        <Text size={12} lineHeight={17} color="mutedForeground" align="start" style={styles.fill}>
          {provider
            ? uiText("Email is managed by your {{p0}} sign-in and can't be changed here.", { p0: provider })
            : uiText("Email is tied to your account and can't be changed here.")}
        </Text>
      </Row>
    </View>
  );
}

/**
 * The radius of 36 is half the avatar's size of 72, which makes a circle. The veil reuses this
 * style so that it covers just the picture.
 */
const styles = StyleSheet.create({
  photo: { borderRadius: 36 },
  veil: { alignItems: 'center', justifyContent: 'center', backgroundColor: 'rgba(0, 0, 0, 0.45)' },
  photoTexts: { flex: 1, gap: 2 },
  photoButtons: { flexWrap: 'wrap', marginTop: 8 },
  field: { gap: 8 },
  counter: { paddingHorizontal: 14 },
  email: { minHeight: 48, paddingHorizontal: 14, borderRadius: 12, borderWidth: 1 },
  info: { paddingTop: 2 },
  fill: { flex: 1 },
});
