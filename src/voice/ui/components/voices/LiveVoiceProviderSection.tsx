/*
 * Turns the provider state into one of three results: a notice with a retry button, nothing, or a
 * radio group. Failure is tested first, so the notice appears even if `canChoose` is false. The
 * section keeps no state: a press goes to `onSelect`, and the choice comes back through
 * `state.saving` and `state.provider`.
 */
import { StyleSheet, View } from 'react-native';
import { useIosUiCopy } from '@/i18n/uiText';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { ListRow } from '@/ui/controls/ListRow';
import { Notice } from '@/ui/Notice';
import type { LiveVoiceProvider } from '@/voice/engine/liveVoice';
import { type LiveVoiceProviderState, PROVIDER_NAMES } from '@/voice/ui/data/liveVoiceProvider';
import { voiceTexts } from '@/voice/ui/voiceTexts.copy';
import { Eyebrow } from '../Eyebrow';

/**
 * `as const` keeps the providers as literal types, which the lookup in `PROVIDER_NAMES` and the
 * call of `onSelect` rely on. The descriptions go through `ui`, both as visible text and as
 * accessibility hint.
 */
const OPTIONS = [
  { provider: 'gemini', description: 'The default. Pick any voice below.' },
  { provider: 'gpt-live', description: "OpenAI's realtime voice. Uses your persona's voice." },
] as const;

type Props = {
  state: LiveVoiceProviderState;
  disabled: boolean;
  onSelect: (provider: LiveVoiceProvider) => void;
};

/** Offers the choice between Gemini Live and GPT-Live. Shows nothing to users who can't choose. */
export function LiveVoiceProviderSection({ state, disabled, onSelect }: Props) {
  const { colors } = useTheme();
  const ui = useIosUiCopy(voiceTexts);

  if (state.hasFailed)
    return (
      <Notice role="alert" says={ui("Couldn't load Live Voice options.")}>
        <ListRow
          label={ui("Couldn't load Live Voice options.")}
          description={ui('Check your connection and try again.')}
          trailing={
            <Button
              variant="soft"
              size="small"
              label={ui('Retry')}
              busy={state.isFetching}
              spinnerReplaces="content"
              onPress={() => state.refetch()}
            />
          }
          style={[styles.row, { borderColor: colors.border }]}
        />
      </Notice>
    );
  if (!state.canChoose) return null;

  // Changes just the colours. The border is 1 wide on unchosen rows too, so choosing one doesn't
  // move the layout.
  const chosenLook = { borderColor: colors.primary, backgroundColor: withAlpha(colors.primary, 0.08) };
  return (
    <View role="radiogroup" aria-label={ui('FOR YOUR NEXT CALL')} style={styles.options}>
      <Eyebrow>{ui('FOR YOUR NEXT CALL')}</Eyebrow>
      {OPTIONS.map(({ provider, description }) => {
        const isSaving = provider === state.saving;
        // Marks the new provider before the save is done. With `provider` at 'gemini' and `saving`
        // at 'gpt-live', the second row is chosen; if `saving` then becomes null and `provider`
        // hasn't changed, the mark goes back to the first.
        const isChosen = provider === (state.saving ?? state.provider);
        // A press on the chosen row does nothing, so the same provider isn't saved again. While
        // the section is disabled, the row being saved stays at full opacity and the other fades
        // to 0.5.
        return (
          <ListRow
            key={provider}
            label={PROVIDER_NAMES[provider]}
            description={ui(description)}
            accessibilityLabel={PROVIDER_NAMES[provider]}
            accessibilityHint={ui(description)}
            selected={isChosen}
            busy={isSaving}
            disabled={disabled}
            disabledOpacity={isSaving ? 1 : 0.5}
            onPress={() => isChosen || onSelect(provider)}
            style={[styles.row, isChosen ? chosenLook : { borderColor: colors.border }]}
          />
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({ options: { gap: 8 }, row: { borderWidth: 1, paddingVertical: 10 } });
