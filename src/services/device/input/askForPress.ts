import { currentCopy } from '@/i18n/copy';
import { getPressCopy } from '@/i18n/press.copy';
import { getUiMessages } from '@/i18n/uiMessages.copy';
import { showAlert } from '@/services/alerts';

/**
 * Offers a button when the browser refuses to open a page or choose files because the last press was too long ago.
 * Resolves to true when it is pressed. The caller must act right after the `await`, while the press counts.
 */
export const askForPress = (action: 'page' | 'files') =>
  new Promise<boolean>((resolve) => {
    const copy = currentCopy(getPressCopy);
    const { title, button } = copy[action];
    const decline = () => resolve(false);
    showAlert(
      title,
      copy.message,
      [
        { text: currentCopy(getUiMessages)['actions.cancel'], style: 'cancel', onPress: decline },
        { text: button, onPress: () => resolve(true) },
      ],
      { onDismiss: decline },
    );
  });
