/*
 * Renders the sheet that shows a chat's working link and creates new ones. The links come from the
 * `useChatShares` query, and the password and expiry from `useUnsentForm`, so neither is held in
 * this component's own state. Creating a link goes through `form.save`, which is given the
 * mutation, the failure message and the blank choices. The new link then reaches the screen
 * through the query's data, not through the result of `create`.
 */
import Clock from 'lucide-react-native/icons/clock';
import Lock from 'lucide-react-native/icons/lock';
import Plus from 'lucide-react-native/icons/plus';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { useCopy } from '@/i18n/useCopy';
import { showAlert } from '@/services/alerts';
import { useUserInit } from '@/services/user/userInit';
import { findActiveShare, useChatShares, useCreateChatShare } from '@/sharing/data/chatShares';
import { Card } from '@/ui/Card';
import { Announcement } from '@/ui/controls/Announcement';
import { Button } from '@/ui/controls/Button';
import { Icon, type IconSource } from '@/ui/controls/Icon';
import { Text } from '@/ui/controls/Text';
import { TextField } from '@/ui/controls/TextField';
import { useUnsentForm } from '@/ui/hooks/useUnsentForm';
import { ListSpinner } from '@/ui/list/ListStates';
import { Row } from '@/ui/Row';
import { BottomSheet } from '@/ui/sheet/BottomSheet';
import { ActiveChatLink } from './ActiveChatLink';
import { ShareSection } from './ShareSection';

type Props = { visible: boolean; chatId?: string | null; onClose: () => void };

/**
 * The hours are what is sent when a link is created: 7 days are 7 × 24 = 168 and 30 days are 720.
 * `null` stands for a link that doesn't expire. The first entry is also the fallback for unknown
 * hours, so it should stay the one without expiry.
 */
const EXPIRIES = [
  { label: 'share.noExpiry', hours: null },
  { label: 'share.hours24', hours: 24 },
  { label: 'share.days7', hours: 168 },
  { label: 'share.days30', hours: 720 },
] as const;

/** The form keeps the user's choices until a link has been created, even if they open the sheet for another chat. */
const NO_CHOICES = { password: '', hours: null as number | null };

export function ShareChatSheet({ visible, chatId, onClose }: Props) {
  const { text } = useCopy(getChatSecondaryCopy);
  const isRestricted = useUserInit().data?.enterprise?.restrict_public_sharing === true;
  // A hidden sheet passes `null`, which keeps the query from fetching. Until there is data, the
  // list is empty, so the code below needs no check for undefined.
  const { data: shares = [], isLoading } = useChatShares(visible ? chatId : null);
  const { mutateAsync: createLink } = useCreateChatShare();
  const form = useUnsentForm('new chat link', 'choices', NO_CHOICES, {
    memoryOnly: ['password'],
    countsOnlyWhileShown: true,
    isShown: visible,
  });
  const { password, hours } = form.fields;
  // The form holds only the hours, and the option is found from them: 168 gives the entry for 7
  // days. A value that is no longer offered is shown as the first entry.
  const expiry = EXPIRIES.find((option) => option.hours === hours) ?? EXPIRIES[0];
  const activeShare = findActiveShare(shares, isRestricted);
  // Compares by identity, which works because `findActiveShare` returns an element of this same
  // array. With an expired link, A and B, where A and B work, A is the active one and B makes
  // `hasOtherActiveShare` true.
  const otherShares = shares.filter((share) => share !== activeShare);
  const hasOtherActiveShare = findActiveShare(otherShares, isRestricted) !== undefined;
  // Counts the links created since this component was mounted. It has two uses: as the key of the
  // create button, and to announce the active link only after the user has created one here, not
  // whenever the sheet opens.
  const [createdCount, setCreatedCount] = useState(0);

  const chooseExpiry = () =>
    showAlert(
      text('share.expirationTitle'),
      text('share.expirationDescription'),
      EXPIRIES.map((option) => ({
        text: text(option.label),
        // Changes only `hours`, so a password that was already typed stays.
        onPress: () => form.change({ hours: option.hours }),
      })),
    );

  // Without a chat, a press does nothing. A password of spaces only is trimmed to '', for which
  // `createChatShare` sends no password at all. An expiry of `null` becomes undefined and is left
  // out in the same way.
  function create() {
    if (!chatId) return;
    void form.save(
      async () => {
        // Uses the choices on screen: for some seconds after a link was created, `save` may pass that link's choices.
        await createLink({
          chatId,
          password: password.trim(),
          expires_in_hours: hours ?? undefined,
        });
        // Reached only if the link was created. After a failure the count stays, and with it the
        // button and the choices for another try.
        setCreatedCount((count) => count + 1);
      },
      () => ({ title: text('action.error'), message: text('share.createFailed') }),
      // Without `loadLatest`, `save` would do nothing if the user hasn't changed the choices.
      { isFailureShownInForm: false, loadLatest: async () => NO_CHOICES },
    );
  }

  const newLinkForm = (
    <ShareSection title={text('share.createNew')}>
      <Card style={styles.form}>
        <View style={styles.field}>
          <FieldLabel icon={Lock} label={text('share.passwordOptional')} />
          <TextField
            secureTextEntry
            accessibilityLabel={text('share.passwordOptional')}
            placeholder={text('share.passwordPlaceholder')}
            autoCapitalize="none"
            // Keeps browsers from filling in the password of the user's account.
            autoComplete="new-password"
            value={password}
            onChangeText={(typed) => form.change({ password: typed })}
          />
        </View>
        <View style={styles.field}>
          <FieldLabel icon={Clock} label={text('share.expiration')} />
          <Button
            variant="outline"
            fill="inputSurface"
            weight="regular"
            label={text(expiry.label)}
            accessibilityLabel={`${text('share.expiration')}: ${text(expiry.label)}`}
            onPress={chooseExpiry}
            style={styles.expiry}
          />
        </View>
        <Button
          // A new key replaces the button, so that a double click doesn't create a second link.
          key={createdCount}
          icon={Plus}
          label={text('share.createLink')}
          busy={form.isSaving}
          spinnerReplaces="content"
          onPress={create}
        />
      </Card>
    </ShareSection>
  );
  // Takes the place of the form only. A link that is limited to the organisation still appears
  // above it, since `findActiveShare` skips just the public ones under the restriction.
  const sharingForbidden = (
    <Card>
      <Text size={14} color="mutedForeground" align="center">
        {text('share.disabled')}
      </Text>
    </Card>
  );

  // The active link doesn't depend on `isLoading`, so only the lower part of the sheet switches
  // between spinner, notice and form.
  return (
    <BottomSheet
      avoidKeyboard
      opensWithFade
      visible={visible}
      onClose={onClose}
      title={text('share.title')}
      closeLabel={text('share.close')}
      style={styles.sheet}
      contentStyle={styles.content}
    >
      {activeShare ? <ActiveChatLink share={activeShare} /> : null}
      {hasOtherActiveShare ? (
        <Text role="status" size={13} color="mutedForeground" align="start">
          {text('share.othersWork')}
        </Text>
      ) : null}
      {activeShare && createdCount > 0 ? (
        <Announcement text={`${text('share.activeLink')}: ${activeShare.share_url}`} />
      ) : null}
      {isLoading ? <ListSpinner /> : isRestricted ? sharingForbidden : newLinkForm}
    </BottomSheet>
  );
}

const FieldLabel = ({ icon, label }: { icon: IconSource; label: string }) => (
  <Row gap={6}>
    <Icon source={icon} size={14} color="mutedForeground" />
    <Text size={13} weight="medium">
      {label}
    </Text>
  </Row>
);

const styles = StyleSheet.create({
  sheet: { maxHeight: '80%' },
  content: { gap: 20, paddingHorizontal: 20 },
  form: { gap: 16 },
  field: { gap: 6 },
  expiry: { justifyContent: 'flex-start', minHeight: 48, paddingHorizontal: 14 },
});
