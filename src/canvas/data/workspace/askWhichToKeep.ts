import { showAlert } from '@/services/alerts';

type Answers = { keepLocal: () => void; useSaved: () => void; onDismiss: () => void };

/** Asks which text to keep of a document that was edited on two devices. */
export const askWhichToKeep = ({ keepLocal, useSaved, onDismiss }: Answers) =>
  showAlert(
    'Review Canvas changes',
    'The saved project has changed. Your edits are kept on this device. Keep them to review, or replace them with the current saved version.',
    [
      { text: 'Keep local edits', style: 'cancel', onPress: keepLocal },
      { text: 'Use saved version', style: 'destructive', onPress: useSaved },
    ],
    { isUnexpected: true, onDismiss },
  );
