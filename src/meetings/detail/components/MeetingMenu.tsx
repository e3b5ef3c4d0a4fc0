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
import { haptics } from '@/services/device/system/haptics';
import { Icon } from '@/ui/controls/Icon';
import { RenameDialog } from '@/ui/dialog/RenameDialog';
import { useUnsentForm } from '@/ui/hooks/useUnsentForm';
import { InlineDropdown } from '@/ui/menu/InlineDropdown';

/** Renames or deletes a meeting. */
export function MeetingMenu({
  meeting: { id, title },
  onDeleted,
}: {
  meeting: MeetingRecord;
  onDeleted: () => void;
}) {
  const { text } = useCopy(getMeetingDetailCopy);
  const { renameMeeting } = useCopy(getMeetingsCopy).common;
  const { moreOptions } = useCopy(getIosSurfaceLabelsCopy).common;
  const uiText = useIosUiCopy(meetingTexts);
  const { mutateAsync: update } = useUpdateMeeting();
  const { mutateAsync: remove } = useDeleteMeeting();
  const form = useUnsentForm(id, 'title', { title });
  const [isRenaming, setRenaming] = useState(false);

  async function rename(newTitle: string) {
    const isSaved = await form.save(
      () => update({ id, title: newTitle }),
      () => ({
        title: text('status.error'),
        message: uiText("Couldn't rename the meeting. Please try again."),
      }),
      { isShownInForm: false },
    );
    if (!isSaved) return;
    setRenaming(false);
    haptics.success();
  }

  function cancelRenaming() {
    form.discard();
    setRenaming(false);
  }

  const confirmDeletion = () =>
    remove(id, { onSuccess: onDeleted }).catch(() =>
      showAlert(text('status.error'), text('detail.deleteFailed')),
    );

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
      {isRenaming ? (
        <RenameDialog
          visible
          title={renameMeeting}
          initialValue={title}
          confirmLabel={text('action.save')}
          cancelLabel={text('action.cancel')}
          typed={form.fields.title}
          onType={(typed) => form.change({ title: typed })}
          saving={form.isSaving}
          onConfirm={rename}
          onCancel={cancelRenaming}
        />
      ) : null}
    </>
  );
}

const styles = StyleSheet.create({
  button: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
});
