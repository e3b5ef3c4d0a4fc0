/*
 * Counts how many of the chat's selected contexts come from its folder and shows that number
 * beside a button that clears them. The count is derived from the scope store on each change and
 * not stored, so the notice goes away by itself once none of the folder's contexts remain.
 */
import Database from 'lucide-react-native/icons/database';
import { StyleSheet, View } from 'react-native';
import { withoutFolderDefaults } from '@/chat/data/chatScope';
import type { ChatSession } from '@/chat/screen/stores/chatSession';
import { clearFolderDefaults } from '@/chat/screen/stores/choices/scope';
import { getChatScreenCopy } from '@/i18n/chatScreen.copy';
import { useCopy } from '@/i18n/useCopy';
import { useStore } from '@/services/createStore';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { Text } from '@/ui/controls/Text';

/** Says that the folder has selected contexts for its new chat. */
export function FolderDefaultsNotice({ chat }: { chat: ChatSession }) {
  const { primary } = useTheme().colors;
  const { text, formatNumber } = useCopy(getChatScreenCopy);
  // Subtracts what is left without the folder's contexts from the total. With five contexts of
  // which three remain after the filter, the count is 2. Contexts that the user added are in both
  // numbers and cancel out.
  const count = useStore(
    chat.scope,
    (scope) => scope.contexts.length - withoutFolderDefaults(scope.contexts, scope).length,
  );
  // Returns only after the hooks above, which must run on each render even when there is nothing
  // to show.
  if (count === 0) return null;

  // The singular has a text of its own and is chosen by the raw number; the formatted number is
  // only for display.
  return (
    <View
      style={[
        styles.notice,
        { backgroundColor: withAlpha(primary, 0.08), borderColor: withAlpha(primary, 0.2) },
      ]}
    >
      <Database size={14} color={primary} />
      <Text size={13} color="primary" style={styles.text}>
        {text(count === 1 ? 'folderDefaults.appliedOne' : 'folderDefaults.applied', {
          count: formatNumber(count),
        })}
      </Text>
      <Button
        variant="plain"
        size="small"
        color="primary"
        label={text('folderDefaults.clear')}
        haptic="lightImpact"
        onPress={() => clearFolderDefaults(chat)}
      />
    </View>
  );
}

/**
 * The text takes the free width, so a long translation wraps instead of pushing the button out of
 * the row.
 */
const styles = StyleSheet.create({
  notice: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    marginHorizontal: 12,
    paddingStart: 12,
    borderWidth: 1,
    borderRadius: 12,
  },
  text: { flex: 1 },
});
