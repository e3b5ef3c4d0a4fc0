// Asks the user what to do with parked audio, which the service refuses for good: share, discard or keep it.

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
  parkedRecordingsOf,
} from '../data/parkedRecordings';
import { getMeetingCreationCopy } from '../meetingCreation.copy';
import { recordingTexts } from '../recordingTexts.copy';
import type { SessionStore } from './sessionStore';

/** The system's share sheet takes only one file. */
async function share(parked: ParkedRecording[]) {
  // If one `shareFile` rejects, the remaining files are skipped and the error reaches
  // `startSharing`.
  for (const { title, chunks } of parked) {
    for (const { audioUri, mimeType, chunkIndex } of chunks) {
      // `chunkIndex` counts from zero, but the name counts from one: title "Standup", index 0 and
      // `audio/webm` give "Standup 1.webm". A type without "webm" in it gets the ending m4a.
      const name = `${title} ${chunkIndex + 1}.${mimeType.includes('webm') ? 'webm' : 'm4a'}`;
      await shareFile({ uri: await systemAddress(audioUri), name, mimeType }, { title, isForOthers: true });
    }
  }
}

function messageAbout(parked: ParkedRecording[]) {
  // One recording with another reason is enough for the general text, because the other text says
  // that every meeting is gone.
  const isMeetingGone = parked.every(({ reason }) => reason === 'meeting-missing');
  if (parked.length > 1)
    return currentIosUiText(
      recordingTexts,
      isMeetingGone
        ? '{{p0}} recordings couldn’t finish saving because their meetings no longer exist. The audio is still here and nothing further will be retried.'
        : '{{p0}} recordings couldn’t finish saving. What is missing is still here and nothing further will be retried.',
      { p0: parked.length },
    );
  return currentIosUiText(
    recordingTexts,
    isMeetingGone
      ? '“{{p0}}” couldn’t finish saving because its meeting no longer exists. The audio is still here and nothing further will be retried.'
      : '“{{p0}}” couldn’t finish saving because a part of its audio wasn’t accepted. That part is still here and nothing further will be retried.',
    { p0: parked[0]?.title ?? '' },
  );
}

/** Recordings about which the user was already asked, even without an answer. */
const alreadyAsked = new Set<string>();
// The set belongs to the module, not to one `createParkedNotice`, so it would otherwise carry over
// to the next user.
onUserChange(() => alreadyAsked.clear());

export function createParkedNotice(store: SessionStore) {
  async function refresh() {
    const parked = await parkedRecordingsOf(store.userId);
    store.changeState({ parked });
    return parked;
  }

  const changeEach = async (parked: ParkedRecording[], change: (id: string) => Promise<unknown>) => {
    for (const { chunkedSessionId } of parked) await change(chunkedSessionId);
    await refresh();
  };

  /** Asks again after sharing, or if the user doesn't discard the audio after all. */
  function ask(parked: ParkedRecording[], { isUnexpected = false } = {}) {
    const { text } = currentCopy(getMeetingCreationCopy);
    // Reuses the same list without reading it again, and drops `isUnexpected`, since the user's
    // own tap led here.
    const askAgain = () => ask(parked);
    // Also runs when the alert is dismissed, so leaving without a choice counts as keeping.
    const keep = () => void changeEach(parked, markParkedNotified);
    const discard = () => void changeEach(parked, (id) => discardParkedRecording(id, deleteFile));

    const askToDiscard = () =>
      showAlert(text('record.discardTitle'), text('record.discardDescription'), [
        { text: text('action.keep'), style: 'cancel', onPress: askAgain },
        { text: text('action.discard'), style: 'destructive', onPress: discard },
      ]);

    // Sharing doesn't settle the matter: the question returns whether it worked or failed, and the
    // user still chooses between discarding and keeping.
    function startSharing() {
      share(parked)
        .catch((error) => console.warn('[MeetingRecording] The kept audio could not be shared:', error))
        .finally(askAgain);
    }

    showAlert(
      currentIosUiText(recordingTexts, 'Recording kept on this device'),
      messageAbout(parked),
      [
        { text: currentCopy(getUiMessages)['sidebar.share'], onPress: startSharing },
        { text: text('action.discard'), style: 'destructive', onPress: askToDiscard },
        { text: text('action.keep'), style: 'cancel', onPress: keep },
      ],
      { onDismiss: keep, isUnexpected },
    );
  }

  return {
    // Unlike `askAboutNew`, this neither refreshes nor filters: it takes the list as it stands in
    // the state, including recordings already asked about.
    ask: () => ask(store.state.snapshot().parked),

    async askAboutNew() {
      // The filter also records: `add` returns the set, which is truthy, so a new id passes once
      // and is noted before the alert appears. With A already notified and B new, the first call
      // asks about B, and a second call, even while that alert is open, asks about nothing.
      const isNew = ({ chunkedSessionId: id, notifiedAt }: ParkedRecording) =>
        !notifiedAt && !alreadyAsked.has(id) && alreadyAsked.add(id);
      const parked = (await refresh()).filter(isNew);
      if (parked.length > 0) ask(parked, { isUnexpected: true });
    },
  };
}
