import { currentCopy } from '@/i18n/copy';
import { getUiMessages } from '@/i18n/uiMessages.copy';
import { currentIosUiText } from '@/i18n/uiText';
import { showAlert } from '@/services/alerts';
import { shareFile } from '@/services/device/files/downloads';
import { deleteFile, systemAddress } from '@/services/device/files/localFiles';
import { onUserChange } from '@/services/session/userChange';
import {
  discardParkedRecording,
  markParkedNotified,
  type ParkedRecording,
  unnotifiedParkedRecordings,
} from '../data/parkedRecordings';
import { getMeetingCreationCopy } from '../meetingCreation.copy';
import { recordingTexts } from '../recordingTexts.copy';

/** The system's share sheet takes one file at a time. */
async function share(parked: ParkedRecording[]) {
  for (const { title, chunks } of parked) {
    for (const { audioUri, mimeType, chunkIndex } of chunks) {
      const name = `${title} ${chunkIndex + 1}.${mimeType.includes('webm') ? 'webm' : 'm4a'}`;
      await shareFile({ uri: await systemAddress(audioUri), name, mimeType }, { title });
    }
  }
}

const discard = async (parked: ParkedRecording[]) => {
  for (const { chunkedSessionId } of parked) await discardParkedRecording(chunkedSessionId, deleteFile);
};

const markAsTold = async (parked: ParkedRecording[]) => {
  for (const { chunkedSessionId } of parked) await markParkedNotified(chunkedSessionId);
};

function messageAbout([first, ...others]: ParkedRecording[]) {
  return others.length === 0
    ? currentIosUiText(
        recordingTexts,
        '“{{p0}}” couldn’t finish saving because its meeting no longer exists. The audio is still here and nothing further will be retried.',
        { p0: first?.title ?? '' },
      )
    : currentIosUiText(
        recordingTexts,
        '{{p0}} recordings couldn’t finish saving because their meetings no longer exist. The audio is still here and nothing further will be retried.',
        { p0: others.length + 1 },
      );
}

/** Once the audio is shared, or not discarded after all, the choice is still open. */
function offerParked(parked: ParkedRecording[]) {
  const { text } = currentCopy(getMeetingCreationCopy);
  const offerAgain = () => offerParked(parked);
  const keep = () => void markAsTold(parked);

  const askToDiscard = () =>
    showAlert(text('record.discardTitle'), text('record.discardDescription'), [
      { text: text('action.keep'), style: 'cancel', onPress: offerAgain },
      { text: text('action.discard'), style: 'destructive', onPress: () => void discard(parked) },
    ]);

  function startSharing() {
    share(parked)
      .catch((error) => console.warn('[MeetingRecording] The kept audio could not be shared:', error))
      .finally(offerAgain);
  }

  showAlert(
    currentIosUiText(recordingTexts, 'Recording kept on this device'),
    messageAbout(parked),
    [
      { text: currentCopy(getUiMessages)['sidebar.share'], onPress: startSharing },
      { text: text('action.discard'), style: 'destructive', onPress: askToDiscard },
      { text: text('action.keep'), style: 'cancel', onPress: keep },
    ],
    { onDismiss: keep },
  );
}

/** While the user hasn't chosen, nobody asks again. */
const offered = new Set<string>();
onUserChange(() => offered.clear());

export async function announceParkedRecordings(userId: string) {
  const isNew = ({ chunkedSessionId: id }: ParkedRecording) => !offered.has(id) && offered.add(id);
  const parked = (await unnotifiedParkedRecordings(userId)).filter(isNew);
  if (parked.length > 0) offerParked(parked);
}
