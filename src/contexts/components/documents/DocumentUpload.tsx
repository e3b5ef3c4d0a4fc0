/*
 * Lets the user add documents to a context, either by picking files or by typing a text, and lists
 * the uploads with their status. The uploads live in a store for the user and the project, not in
 * this component, which subscribes to its rows and to its number of running batches. Picked files
 * are validated first, and only the accepted ones reach the store. A typed text goes through a
 * form that keeps unsent input, and its upload is awaited so that the form can close or report an
 * error. Rows of accepted documents are removed once the list has caught up, or when the card
 * closes.
 */
import Check from 'lucide-react-native/icons/check';
import CircleAlert from 'lucide-react-native/icons/circle-alert';
import FileText from 'lucide-react-native/icons/file-text';
import Plus from 'lucide-react-native/icons/plus';
import Upload from 'lucide-react-native/icons/upload';
import X from 'lucide-react-native/icons/x';
import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { getUploadErrorAlert } from '@/attachments/data/uploadErrorAlert';
import { getContextDetailCopy } from '@/contexts/data/contextDetailCopy';
import { reloadContextIfRefused } from '@/contexts/data/contextReads';
import type { ContextDocument } from '@/contexts/data/documents/contextDocument';
import { DOCUMENT_FORM } from '@/contexts/data/documents/documentForm';
import { documentUploadsOf, type UploadingFile } from '@/contexts/data/upload/documentUploads';
import { PICKED_TYPES, validateFile } from '@/contexts/data/upload/uploadRules';
import { shownLocale } from '@/i18n/shownLocale';
import { useCopy } from '@/i18n/useCopy';
import { showAlert } from '@/services/alerts';
import { useStore } from '@/services/createStore';
import { pickDocuments } from '@/services/device/files/pickers';
import type { PickedDocument } from '@/services/device/files/pickers.types';
import type { ContextId } from '@/services/ids';
import { useAuth } from '@/services/session/AuthProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { Card } from '@/ui/Card';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { Button } from '@/ui/controls/Button';
import { Icon } from '@/ui/controls/Icon';
import { IconButton } from '@/ui/controls/IconButton';
import { Text } from '@/ui/controls/Text';
import { TextField } from '@/ui/controls/TextField';
import { useUnsentForm } from '@/ui/hooks/useUnsentForm';
import { Row } from '@/ui/Row';

type Props = {
  projectId: ContextId;
  /** Called for each document that was accepted. */
  onSuccess: () => void;
  /** The context's documents. Once an uploaded document is finished there, its row disappears. */
  list?: { documents: ContextDocument[]; isProcessing: boolean; readAt: number };
};

/** Uploads files or a typed text, and shows the status of each upload. */
export function DocumentUpload({ projectId, onSuccess, list }: Props) {
  const { text } = useCopy(getContextDetailCopy);
  const { colors } = useTheme();
  // The effects below depend on this object, so it has to stay the same between renders for the
  // same user and project. A new one each time would run the cleanup on each render and remove the
  // accepted rows too early.
  const uploads = documentUploadsOf(useAuth().user?.id, projectId);
  const rows = useStore(uploads.rows);
  // Batches are counted because a second one can start while the first still runs. The progress
  // line stays until the count is back at 0.
  const isRunning = useStore(uploads.runningBatches) > 0;
  // The project and DOCUMENT_FORM identify the unsent text. DocumentsPane uses the same pair to
  // show that text to a user who may no longer add documents, so the two must stay in step.
  const form = useUnsentForm(projectId, DOCUMENT_FORM, { name: '', content: '' });
  const { fields: draft, isSaving } = form;
  // Null until the user opens or closes the text form. Until then, it is open if it has unsent text.
  const [wantsToWrite, setWantsToWrite] = useState<boolean | null>(null);
  // With a leftover draft, null gives an open form. After the user closes it, false wins over
  // `isChanged`, so the form stays closed although the draft is still there.
  const isWriting = wantsToWrite ?? form.isChanged;
  // Feeds the line that tells how many of the picked files were refused. It is null when there is
  // nothing to tell.
  const [skipped, setSkipped] = useState<{ skipped: number; total: number } | null>(null);

  // As an effect event, this reads the latest `list` without making it a dependency. Without a
  // `list`, it does nothing, and accepted rows stay until the card closes.
  const removeFinished = useEffectEvent(() => list && uploads.removeAccepted(list));
  // Runs only for a new list, because an older one lacks the latest uploads.
  useEffect(removeFinished, [uploads, list?.readAt]);
  // When this card closes, the rows of all accepted documents disappear.
  useEffect(() => () => uploads.removeAccepted(), [uploads]);

  function addFiles(picked: PickedDocument[]) {
    // `validateFile` gives a message for a refused file and nothing for a good one. The empty
    // array drops the good ones, so `refusals` holds messages only.
    const refusals = picked.flatMap((file) => validateFile(file) ?? []);
    const accepted = picked.filter((file) => !validateFile(file));
    // A single refused file gets an alert with its reason. For several files a summary is shown
    // instead: if 1 of 3 is refused, the notice gets { skipped: 1, total: 3 } and the other 2 are
    // still uploaded.
    if (picked.length === 1 && refusals[0]) showAlert(text('upload.invalidFile'), refusals[0]);
    else if (refusals.length > 0) setSkipped({ skipped: refusals.length, total: picked.length });
    // The upload isn't awaited here. Its progress comes back through `rows` and `runningBatches`.
    if (accepted.length > 0) void uploads.uploadFiles(accepted, onSuccess);
  }

  function pick() {
    // Removes the notice about the previous selection before the picker opens, so it can't be
    // taken for the result of the new one.
    setSkipped(null);
    // The second argument of `then` handles a failure of the picker itself. It doesn't catch an
    // error thrown in `addFiles`, which would otherwise be reported as a failed pick.
    pickDocuments({ types: PICKED_TYPES, multiple: true }).then(addFiles, (error) => {
      console.warn('[DocumentUpload] Failed to pick files:', error);
      showAlert(text('alert.error'), text('upload.failedPick'));
    });
  }

  async function submit() {
    // A text of nothing but spaces counts as empty. The name is checked first, so if both are
    // missing, the user is asked for the name.
    const [name, content] = [draft.name.trim(), draft.content.trim()];
    if (!name || !content)
      return showAlert(text('alert.error'), text(name ? 'upload.contentRequired' : 'upload.nameRequired'));
    // The upload is wrapped so that a refusal can reload the context. The locale is read inside
    // the error handler, so the alert uses the language shown at the time of the failure, not at
    // the time of the press.
    const isSaved = await form.save(
      () => reloadContextIfRefused(projectId, uploads.uploadText(name, content, onSuccess)),
      (error) => getUploadErrorAlert(error, name, shownLocale.snapshot()),
    );
    // After a failed save the form stays open, so the user can correct the text or try again.
    if (isSaved) setWantsToWrite(false);
  }

  // The button that closes the form only hides it and doesn't clear the draft. The fields are
  // locked while saving, so the text can't change under a running request. `uploads.cancel` is
  // passed on as a bare function, so it must work without `this`. A retry gets `onSuccess` again,
  // because the document may be accepted only at that attempt.
  return (
    <Card>
      <Row gap={8} align="stretch">
        <Button
          icon={Upload}
          label={text('upload.selectFiles')}
          textSize={14}
          onPress={pick}
          style={styles.half}
        />
        <Button
          variant="secondary"
          icon={isWriting ? X : Plus}
          label={text(isWriting ? 'action.cancel' : 'upload.addText')}
          textSize={14}
          onPress={() => setWantsToWrite(!isWriting)}
          style={styles.half}
        />
      </Row>
      {isWriting ? (
        <>
          <TextField
            autoFocusOnDesktop
            placeholder={text('upload.documentName')}
            accessibilityLabel={text('upload.documentName')}
            editable={!isSaving}
            value={draft.name}
            onChangeText={(name) => form.change({ name })}
          />
          <TextField
            multiline
            numberOfLines={6}
            placeholder={text('upload.pasteContent')}
            accessibilityLabel={text('upload.pasteContent')}
            editable={!isSaving}
            value={draft.content}
            onChangeText={(content) => form.change({ content })}
          />
          <Button label={text('upload.addDocument')} busy={isSaving} onPress={() => submit()} />
        </>
      ) : null}
      {isRunning ? (
        <Row gap={8}>
          <ActivityIndicator color={colors.primary} />
          <Text size={13} align="start" style={styles.fill}>
            {text('upload.uploading')}
          </Text>
          <Button variant="plain" size="small" label={text('action.cancel')} onPress={uploads.cancel} />
        </Row>
      ) : null}
      {skipped ? (
        <Row gap={8}>
          <Text role="alert" size={13} align="start" style={styles.fill}>
            {text('upload.skipped', skipped)}
          </Text>
          <DismissButton onPress={() => setSkipped(null)} />
        </Row>
      ) : null}
      {rows.map((row) => (
        <UploadRow
          key={row.id}
          row={row}
          onRetry={(file) => uploads.retry(file, onSuccess)}
          onDismiss={() => uploads.dismiss(row.id)}
        />
      ))}
      <View>
        <Text size={12} color="mutedForeground" align="center" numberOfLines={2}>
          {text('upload.formatHint')}
        </Text>
        <Text size={12} color="mutedForeground" align="center" numberOfLines={1}>
          {text('upload.multiSelect')}
        </Text>
      </View>
    </Card>
  );
}

/**
 * Used both for the notice about skipped files and for failed uploads.
 */
function DismissButton({ onPress }: { onPress: () => void }) {
  const { text } = useCopy(getContextDetailCopy);
  return (
    <IconButton
      icon={X}
      size={28}
      iconSize={15}
      color="mutedForeground"
      label={text('upload.dismiss')}
      onPress={onPress}
    />
  );
}

/**
 * `onRetry` takes the file and not the row, since a retry is possible only where the file is still
 * at hand.
 */
type UploadRowProps = { row: UploadingFile; onRetry: (file: PickedDocument) => void; onDismiss: () => void };

function UploadRow({ row, onRetry, onDismiss }: UploadRowProps) {
  const { text } = useCopy(getContextDetailCopy);
  const { colors } = useTheme();
  // The status has to be checked before `file` is read, because the other kinds of row don't carry
  // one. A failed row without a file can be dismissed but not retried.
  const file = row.status === 'error' ? row.file : undefined;

  // Only failed rows can be dismissed by hand. The error text repeats the name because the name
  // above is cut to one line, and because an alert may be read aloud on its own.
  return (
    <View>
      <Row gap={8}>
        <Icon source={FileText} size={16} color="mutedForeground" />
        <Text size={13} align="start" numberOfLines={1} style={styles.fill}>
          {row.name}
        </Text>
        {row.status === 'uploading' ? <ActivityIndicator color={colors.mutedForeground} /> : null}
        {row.status === 'processing' ? (
          <Text size={12} color="mutedForeground">
            {text('upload.processing')}
          </Text>
        ) : null}
        {row.status === 'completed' ? <Check size={16} color="#22c55e" /> : null}
        {row.status === 'error' ? <CircleAlert size={16} color="#ef4444" /> : null}
        {file ? (
          <Button variant="plain" size="small" label={text('action.retry')} onPress={() => onRetry(file)} />
        ) : null}
        {row.status === 'error' ? <DismissButton onPress={onDismiss} /> : null}
      </Row>
      {row.status === 'error' ? (
        <Text role="alert" size={12} color="destructive" align="start">{`${row.name}: ${row.error}`}</Text>
      ) : null}
    </View>
  );
}

/**
 * `half` gives the two buttons equal widths, and `fill` lets a text take the space that icons and
 * buttons leave.
 */
const styles = StyleSheet.create({ fill: { flex: 1 }, half: { flex: 1, paddingHorizontal: 8 } });
