/*
 * Shows the finished workspace once the conversation is due for `reveal`: the connected apps, one
 * setup card per project, then the recipes. The workspace itself comes from the conversation
 * store, while the connection list store supplies newer statuses for the same apps. The button at
 * the bottom doesn't open the workspace directly: `open` first looks for unsent text in the
 * project forms, and with some found, leaving waits for the discard dialog's callback.
 */
import ArrowRight from 'lucide-react-native/icons/arrow-right';
import { ScrollView, StyleSheet, View } from 'react-native';
import { getRecipeIcon } from '@/recipes/data/recipeIcon';
import { useStore } from '@/services/createStore';
import { shorten } from '@/services/shorten';
import { discardUnsentForms, hasUnsentForms, unsentTextOf } from '@/services/unsent';
import { useTheme } from '@/theme/ThemeProvider';
import { askToDiscard } from '@/ui/dialog/askToDiscard';
import { useFocusInView } from '@/ui/hooks/useFocusInView';
import { useSingleFlight } from '@/ui/hooks/useSingleFlight';
import { KeyboardAwareView } from '@/ui/KeyboardAwareView';
import { LogoIcon } from '@/ui/pictures/Logo';
import { ArtifactSection, cascadeDelay } from '../ArtifactSection';
import { ConnectionError, OnboardingConnectionCard } from '../OnboardingConnectionCard';
import { useOnboarding } from '../OnboardingContext';
import { OnboardingContextSetupCard } from '../OnboardingContextSetupCard';
import { AnimatedEntrance, Headline, PhaseSection, Tile } from '../pieces';
import { ScaleButton } from '../ScalePressable';
import { layout } from './layout';

/** Shows the new workspace, and lets the user connect apps and add documents before opening it. */
export function RevealPhase() {
  const { state, conversation, connectionList, openWorkspace } = useOnboarding();
  // While `openWorkspace` is under way, `isLeaving` shows the button as busy. Both ways out of
  // `open` go through `leave`, so they share this state.
  const [isLeaving, leave] = useSingleFlight(openWorkspace);
  const { texts } = useStore(state);
  const { due } = useStore(conversation);
  const currentConnections = useStore(connectionList);
  const { colors } = useTheme();
  const scroller = useFocusInView();
  // Must stay below the hooks, as React needs the same hooks in the same order on every render. It
  // also narrows `due`, which lets the next line read `due.workspace`.
  if (due.is !== 'reveal') return null;
  const { projects, recipes, connections } = due.workspace;

  function open() {
    // The user may have typed a document's text without saving it.
    const unsent = projects.filter(({ id }) => hasUnsentForms(id).snapshot());
    // With nothing to lose, the user leaves at once and sees no dialog.
    if (unsent.length === 0) return leave();
    // Discarding and leaving happen only in this callback. Until it runs, the typed texts and the
    // screen stay as they are. The message quotes the unsent texts, with a blank line between
    // those of different projects.
    askToDiscard(
      () => {
        // Clears the forms before leaving, and only for the projects that had unsent text when the
        // button was pressed.
        for (const { id } of unsent) discardUnsentForms(id);
        void leave();
      },
      { message: shorten(unsent.map(({ id }) => unsentTextOf(id).snapshot()).join('\n\n'), 100) },
    );
  }

  return (
    <View style={layout.fill}>
      <KeyboardAwareView bottomInsetApplied>
        <ScrollView ref={scroller} keyboardShouldPersistTaps="handled" contentContainerStyle={layout.page}>
          <AnimatedEntrance delay={120} style={styles.headline}>
            <Headline
              picture={
                <Tile size={72}>
                  <LogoIcon size={36} color={colors.primary} />
                </Tile>
              }
              title={texts.readyTitle}
              body={texts.readyBody}
            />
          </AnimatedEntrance>
          {connections.length > 0 && (
            <PhaseSection title={texts.connectedAppsTitle}>
              {connections.map(({ app, status }) => {
                // The user may have connected the app since the workspace was made.
                const current = currentConnections.find((entry) => entry.app === app);
                // The newer status wins, and an app without an entry in the list keeps the status
                // stored with the workspace. A reason can come only from the list.
                return (
                  <OnboardingConnectionCard
                    key={app}
                    app={app}
                    status={current?.status ?? status}
                    reason={current?.reason}
                  />
                );
              })}
            </PhaseSection>
          )}
          <PhaseSection title={texts.contextSetupTitle}>
            {projects.map((project, index) => (
              <AnimatedEntrance key={project.id} delay={cascadeDelay(index)}>
                <OnboardingContextSetupCard project={project} />
              </AnimatedEntrance>
            ))}
          </PhaseSection>
          <ConnectionError />
          <ArtifactSection
            title={texts.recipesTitle}
            items={recipes.map((recipe) => ({ ...recipe, icon: getRecipeIcon(recipe.icon) }))}
            staggerOffset={projects.length}
          />
        </ScrollView>
        <View style={layout.bottomBar}>
          <ScaleButton
            size="large"
            label={texts.openWorkspace}
            trailingIcon={ArrowRight}
            busy={isLeaving}
            onPress={open}
          />
        </View>
      </KeyboardAwareView>
    </View>
  );
}

const styles = StyleSheet.create({ headline: { marginTop: 16 } });
