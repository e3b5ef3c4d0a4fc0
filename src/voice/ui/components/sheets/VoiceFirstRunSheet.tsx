/*
 * Asks for a voice in a bottom sheet and hands it to `onStart` when the button is pressed. A tap
 * on a voice changes local state alone, so closing the sheet passes no choice on. While `busy`,
 * both the list and the button are disabled.
 */
import Radio from 'lucide-react-native/icons/radio';
import { useState } from 'react';
import { useIosUiCopy } from '@/i18n/uiText';
import { Button } from '@/ui/controls/Button';
import { BottomSheet } from '@/ui/sheet/BottomSheet';
import { normalizeGeminiLiveVoice } from '@/voice/engine/voiceCatalogue';
import { voiceTexts } from '@/voice/ui/voiceTexts.copy';
import { GeminiVoiceOptions } from '../voices/GeminiVoiceOptions';
import type { SheetState } from './CallSheet';

type Props = SheetState & { currentVoice: string; busy: boolean; onStart: (voice: string) => void };

/** Lets a new user choose a voice before their first call. */
export function VoiceFirstRunSheet({ visible, onClose, currentVoice, busy, onStart }: Props) {
  const ui = useIosUiCopy(voiceTexts);
  // Null means that the user hasn't tapped a voice yet, so the selection still follows
  // `currentVoice`.
  const [chosen, setChosen] = useState<string | null>(null);
  // Forgets the choice when the sheet hides, so it opens with the current voice next time. React
  // allows setting state during render if a condition ends it: here the repeated render finds null
  // and stops.
  if (!visible && chosen) setChosen(null);
  const voice = chosen ?? normalizeGeminiLiveVoice(currentVoice);

  return (
    <BottomSheet
      visible={visible}
      onClose={onClose}
      title={ui('Choose your voice')}
      description={ui(
        'Pick the voice for live conversations. Tap the play button to preview — you can change it anytime in settings.',
      )}
      backdropColor="rgba(0, 0, 0, 0.5)"
      style={{ maxHeight: '88%' }}
      footer={
        <Button
          size="large"
          icon={Radio}
          label={ui('Start conversation')}
          busy={busy}
          disabled={busy}
          disabledOpacity={0.6}
          onPress={() => onStart(voice)}
        />
      }
    >
      <GeminiVoiceOptions value={voice} onSelect={setChosen} disabled={busy} />
    </BottomSheet>
  );
}
