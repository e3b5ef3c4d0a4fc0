/*
 * Stacks everything that sits at the bottom of the chat in one column, ending with the text field.
 * The parts receive the same session and decide for themselves whether to render, so the dock
 * holds no conditions. The recipe card and the attachment bar both read `chat.next` and subtract
 * what `hiddenInComposer` returns, which keeps the parts of a message being sent out of the next
 * one.
 */
import { StyleSheet, View } from 'react-native';
import { AttachmentPreviewBar } from '@/attachments/components/AttachmentPreviewBar';
import { hiddenInComposer } from '@/chat/composer/data/draft';
import { without } from '@/chat/composer/data/nextMessage';
import { removeAttachments } from '@/chat/composer/stores/nextMessage';
import type { ChatSession } from '@/chat/screen/stores/chatSession';
import { dismissRecipe } from '@/chat/screen/stores/conversation/arrivals';
import { useChatId } from '@/chat/screen/stores/conversation/conversation';
import { EffortNotice } from '@/models/effort/components/EffortNotice';
import { useStore } from '@/services/createStore';
import { centredColumn } from '@/ui/centredColumn';
import { lazyRow } from '@/ui/lazyPanel';
import { ChatEdgeFade } from '../chrome/ChatEdgeFade';
import { FolderDefaultsNotice } from '../chrome/FolderDefaultsNotice';
import { ChatComposer } from './ChatComposer';
import { SlashRecipes } from './ComposerTools';
import { DockedInterview } from './DockedInterview';
import { VoiceBar } from './LiveVoice';

const PendingRecipeCard = lazyRow(
  () => import('@/recipes/components/PendingRecipeCard'),
  'PendingRecipeCard',
);

/** The composer, with what belongs to the next message and what the assistant asks above it. */
export function ComposerDock({ chat }: { chat: ChatSession }) {
  return (
    <View style={styles.dock}>
      <ChatEdgeFade edge="bottom" />
      <View style={styles.column}>
        <SlashRecipes chat={chat} />
        <DockedInterview chat={chat} />
        <RecipeCard chat={chat} />
        <Attachments chat={chat} />
        <FolderDefaultsNotice chat={chat} />
        <VoiceBar chat={chat} />
        <EffortNotice />
        <ChatComposer chat={chat} />
      </View>
    </View>
  );
}

/**
 * Needs a recipe with prompt text; a recipe without one shows no card. The comparison is by
 * identity: if recipe A is being sent and hidden, A gives null, but a newly chosen B is another
 * object and appears.
 */
function RecipeCard({ chat }: { chat: ChatSession }) {
  const recipe = useStore(chat.next, (next) => next.recipe);
  // Once the user types the next message, the card of the one being sent is hidden.
  const hidden = useStore(chat.next, hiddenInComposer);
  if (!recipe?.prompt || recipe === hidden.recipe) return null;
  return (
    <PendingRecipeCard
      recipeMetadata={recipe.metadata}
      promptContent={recipe.prompt}
      onDismiss={() => dismissRecipe(chat)}
    />
  );
}

/**
 * Removes the hidden files from the list before it is shown. `hasRecipe` looks at the stored
 * recipe alone, so it can be true while the recipe card is hidden or has no prompt to show.
 */
function Attachments({ chat }: { chat: ChatSession }) {
  const attachments = useStore(chat.next, (next) => next.attachments);
  const hidden = useStore(chat.next, hiddenInComposer);
  const hasRecipe = useStore(chat.next, ({ recipe }) => recipe !== null);
  const chatId = useChatId(chat);
  return (
    <AttachmentPreviewBar
      attachments={without(attachments, hidden.attachments)}
      hasRecipe={hasRecipe}
      chatId={chatId}
      onRemove={(id) => removeAttachments(chat.next, [{ id }])}
    />
  );
}

/**
 * 'box-none' lets touches in the empty areas reach the conversation behind, while the children
 * still receive theirs. Both levels need it, since either view could catch the touch.
 */
const styles = StyleSheet.create({
  dock: { flexShrink: 1, pointerEvents: 'box-none' },
  column: { ...centredColumn, flexShrink: 1, pointerEvents: 'box-none' },
});
