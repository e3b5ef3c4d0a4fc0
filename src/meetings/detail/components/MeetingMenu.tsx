/*
 * Offers renaming and deleting a meeting from a dropdown. Renaming opens a dialog that saves
 * through the update mutation; deleting first asks in an alert and sends the request only from its
 * destructive button. The caller learns of a deletion through onDeleted and decides where to go
 * from there.
 */
import Ellipsis from 'lucide-react-native/icons/ellipsis';
import Pencil from 'lucide-react-native/icons/pencil';
import Trash from 'lucide-react-native/icons/trash-2';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useIosUiCopy } from '@/i18n/uiText';
import { useCopy } from '@/i18n/useCopy';
import type { MeetingRecord } from '@/meetings/data/meeting';
import { useDeleteMeeting, useUpdateMeeting } from '@/meetings/data/meetings';
import { getMeetingDetailCopy } from '@/meetings/meetingDetail.copy';
import { getMeetingsCopy } from '@/meetings/meetings.copy';
import { meetingTexts } from '@/meetings/meetingTexts.copy';
import { showAlert } from '@/services/alerts';
import { Icon } from '@/ui/controls/Icon';
import { NameDialog } from '@/ui/dialog/NameDialog';
import { InlineDropdown } from '@/ui/menu/InlineDropdown';

export function MeetingMenu({
  meeting: { id, title },
  onDeleted,
}: {
  meeting: MeetingRecord;
  /**
   * Not called when the deletion is cancelled or fails.
   */
  onDeleted: () => void;
}) {
  const { text } = useCopy(getMeetingDetailCopy);
  const { renameMeeting } = useCopy(getMeetingsCopy).common;
  const { moreOptions } = useCopy(getIosSurfaceLabelsCopy).common;
  const uiText = useIosUiCopy(meetingTexts);
  // The dialog gets this promise uncaught as the result of its save, so a rejection reaches it
  // along with the failure texts.
  const { mutateAsync: update } = useUpdateMeeting();
  const { mutateAsync: remove } = useDeleteMeeting();
  // The dialog is mounted only while this is true, so each opening starts from the current title
  // and not from an abandoned draft.
  const [isRenaming, setRenaming] = useState(false);

  // Catches the rejection itself, as nothing waits for an alert button's handler. After a failure
  // the menu stays in place and the user can try again.
  const confirmDeletion = () =>
    remove(id, { onSuccess: onDeleted }).catch(() =>
      showAlert(text('status.error'), text('detail.deleteFailed')),
    );

  // Cancel has no handler, so pressing it leaves the meeting as it is.
  const askToDelete = () =>
    showAlert(text('detail.deleteTitle'), text('detail.deleteBody'), [
      { text: text('action.cancel'), style: 'cancel' },
      { text: text('action.delete'), style: 'destructive', onPress: confirmDeletion },
    ]);

  return (
    <>
      <InlineDropdown
        accessibilityLabel={moreOptions}
        options={[
          { value: 'rename', icon: Pencil, label: renameMeeting },
          { value: 'delete', icon: Trash, label: text('a11y.deleteMeeting'), destructive: true },
        ]}
        onSelect={(choice) => (choice === 'rename' ? setRenaming(true) : askToDelete())}
        triggerStyle={styles.button}
      >
        <Icon source={Ellipsis} size={22} color="foreground" />
      </InlineDropdown>
      {isRenaming && (
        <NameDialog
          recordId={id}
          title={renameMeeting}
          initialValue={title}
          confirmLabel={text('action.save')}
          save={(name) => update({ id, title: name })}
          failure={{
            title: text('status.error'),
            message: uiText("Couldn't rename the meeting. Please try again."),
          }}
          onClose={() => setRenaming(false)}
        />
      )}
    </>
  );
}

/**
 * Makes the touch area 44 points wide and high, around an icon of only 22.
 */
const styles = StyleSheet.create({
  button: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
});
