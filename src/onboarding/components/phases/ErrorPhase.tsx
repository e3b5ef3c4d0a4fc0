import RefreshCw from 'lucide-react-native/icons/refresh-cw';
import { ScrollView, View } from 'react-native';
import { Icon } from '@/ui/controls/Icon';
import { useOnboarding, useTexts } from '../OnboardingContext';
import { Headline, Tile } from '../pieces';
import { ScaleButton } from '../ScalePressable';
import { layout } from './layout';

export function ErrorPhase() {
  const { backToLanguage } = useOnboarding();
  const texts = useTexts();
  return (
    <ScrollView contentContainerStyle={layout.centredPage}>
      <View role="alert">
        <Headline
          picture={
            <Tile round size={64} tint="destructive">
              <Icon source={RefreshCw} size={26} color="destructive" />
            </Tile>
          }
          title={texts.errorTitle}
          body={texts.errorMessage}
        />
      </View>
      <ScaleButton size="large" label={texts.retry} onPress={backToLanguage} />
    </ScrollView>
  );
}
