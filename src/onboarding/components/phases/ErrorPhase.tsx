/*
 * Tells the user that the onboarding has failed and offers to try again. Both buttons only call
 * the onboarding object, which decides what comes next. The way back depends on what the
 * conversation has due: if that isn't the workspace, this page offers nothing but the retry.
 */
import RefreshCw from 'lucide-react-native/icons/refresh-cw';
import { ScrollView } from 'react-native';
import { useStore } from '@/services/createStore';
import { Icon } from '@/ui/controls/Icon';
import { Notice } from '@/ui/Notice';
import { useOnboarding, useTexts } from '../OnboardingContext';
import { Headline, Tile } from '../pieces';
import { ScaleButton } from '../ScalePressable';
import { layout } from './layout';

export function ErrorPhase() {
  const { conversation, tryAgain, backToConversation } = useOnboarding();
  // If the workspace couldn't be made, the user can go back to the conversation and say more.
  const hasGenerationFailed = useStore(conversation, ({ due }) => due.is === 'workspace');
  const texts = useTexts();
  // The page scrolls, so the buttons stay within reach on a small screen or with large text.
  return (
    <ScrollView contentContainerStyle={layout.centredPage}>
      <Notice role="alert" says={`${texts.errorTitle} ${texts.errorMessage}`}>
        <Headline
          picture={
            <Tile round size={64} tint="destructive">
              <Icon source={RefreshCw} size={26} color="destructive" />
            </Tile>
          }
          title={texts.errorTitle}
          body={texts.errorMessage}
        />
      </Notice>
      <ScaleButton size="large" label={texts.retry} onPress={tryAgain} />
      {hasGenerationFailed && (
        <ScaleButton
          variant="plain"
          color="mutedForeground"
          weight="medium"
          label={texts.back}
          onPress={backToConversation}
        />
      )}
    </ScrollView>
  );
}
