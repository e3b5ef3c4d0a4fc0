/*
 * Lets the user choose a language before the onboarding goes on. A card hands its code to
 * `chooseLanguage` and reads the chosen code back from the conversation store, so the page itself
 * doesn't keep the choice. The button at the bottom then runs `continueFromLanguage`, which takes
 * no code from here.
 */
import ArrowLeft from 'lucide-react-native/icons/arrow-left';
import ArrowRight from 'lucide-react-native/icons/arrow-right';
import Check from 'lucide-react-native/icons/check';
import Globe from 'lucide-react-native/icons/globe';
import { ScrollView, StyleSheet, View } from 'react-native';
import { type OnboardingLanguage, UI_LANGUAGES } from '@/i18n/languageCatalogue';
import { useStore } from '@/services/createStore';
import { useTheme } from '@/theme/ThemeProvider';
import { useCardStyle } from '@/ui/Card';
import { Icon } from '@/ui/controls/Icon';
import { Text } from '@/ui/controls/Text';
import { useReadingDirection } from '@/ui/hooks/useReadingDirection';
import { useSingleFlight } from '@/ui/hooks/useSingleFlight';
import { Row } from '@/ui/Row';
import { useOnboarding, useTexts } from '../OnboardingContext';
import { AnimatedEntrance, Headline, Tile } from '../pieces';
import { ScaleButton, ScalePressable } from '../ScalePressable';
import { TopBar } from '../TopBar';
import { layout } from './layout';

export function LanguagePhase() {
  // `continueFromLanguage` is passed on without its object, so it must work without `this`.
  // `isSaving` shows the button as busy.
  const [isSaving, submit] = useSingleFlight(useOnboarding().continueFromLanguage);
  // Forward points left in a right-to-left language, the opposite of the back arrow in `TopBar`.
  const { isRtl } = useReadingDirection();
  const texts = useTexts();
  // The button stands outside the scroll view, so it stays visible however long the list of
  // languages is. The cards appear 36 ms apart: the first at once, the tenth after 324 ms.
  return (
    <>
      <TopBar hasBack={false} />
      <ScrollView contentContainerStyle={layout.page}>
        <Headline
          picture={
            <Tile size={64}>
              <Icon source={Globe} size={30} color="primary" />
            </Tile>
          }
          title={texts.chooseLanguageTitle}
          body={texts.chooseLanguageBody}
        />
        <Row role="radiogroup" aria-label={texts.chooseLanguageTitle} align="flex-start" style={styles.grid}>
          {UI_LANGUAGES.map((language, index) => (
            <AnimatedEntrance key={language.code} delay={index * 36} style={styles.cell}>
              <LanguageCard language={language} />
            </AnimatedEntrance>
          ))}
        </Row>
      </ScrollView>
      <View style={layout.bottomBar}>
        <ScaleButton
          size="large"
          label={texts.continue}
          trailingIcon={isRtl ? ArrowLeft : ArrowRight}
          busy={isSaving}
          onPress={() => submit()}
        />
      </View>
    </>
  );
}

function LanguageCard({
  language: { code, flag, nativeName, englishName },
}: {
  language: OnboardingLanguage;
}) {
  const { conversation, chooseLanguage } = useOnboarding();
  const { colors } = useTheme();
  // The selector yields a boolean, so a new choice changes the result for just two cards: the one
  // chosen before and the one chosen now.
  const isChosen = useStore(conversation, ({ languageCode }) => languageCode === code);
  const card = useCardStyle(isChosen ? 'primary' : undefined);
  // The label holds both names and leaves out the flag. The border colour of a chosen card comes
  // last in the list of styles, so it wins over the one from `useCardStyle`.
  return (
    <ScalePressable
      role="radio"
      selected={isChosen}
      accessibilityLabel={`${nativeName}, ${englishName}`}
      haptic="selection"
      onPress={() => chooseLanguage(code)}
      style={[card, styles.card, isChosen && { borderColor: colors.primary }]}
    >
      <Row style={styles.top}>
        <Text size={26} lineHeight={34} scaled={false}>
          {flag}
        </Text>
        {isChosen && (
          <View style={[styles.badge, { backgroundColor: colors.primary }]}>
            <Icon source={Check} size={14} color="primaryForeground" />
          </View>
        )}
      </Row>
      <Text size={17} lineHeight={26} weight="semiBold" align="start" numberOfLines={2}>
        {nativeName}
      </Text>
      <Text size={13} color="mutedForeground" align="start" numberOfLines={1}>
        {englishName}
      </Text>
    </ScalePressable>
  );
}

/**
 * The grid's margin of -6 cancels the padding of the outer cells, so the cards line up with the
 * rest of the page while neighbours stay 12 apart. A cell's width includes its padding, so two of
 * them fill a row exactly.
 */
const styles = StyleSheet.create({
  grid: { flexWrap: 'wrap', margin: -6 },
  cell: { width: '50%', padding: 6 },
  card: { gap: 0, borderRadius: 20 },
  top: { justifyContent: 'space-between', marginBottom: 8 },
  badge: { padding: 4, borderRadius: 11 },
});
