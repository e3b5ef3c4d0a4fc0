/*
 * Shows how long the draft is, but only once it gets long, and in a warning colour when it gets
 * longer still.
 */
import { useSyncExternalStore } from 'react';
import { StyleSheet } from 'react-native';
import { MAX_DRAFT_LENGTH } from '@/chat/composer/data/textTriggers';
import type { ChatDraftStore } from '@/chat/composer/stores/chatDraft';
import { Text } from '@/ui/controls/Text';

const SHOWN_ABOVE = 3200;
/**
 * Both limits are exclusive: 3200 characters show nothing, 3201 show the count in a muted colour,
 * and the warning colour starts at 3801.
 */
const WARNS_ABOVE = 3800;

export function ChatDraftCharacterCount({ store }: { store: ChatDraftStore }) {
  // All short texts count as `SHOWN_ABOVE`, so that typing them causes no re-render.
  const length = useSyncExternalStore(store.subscribe, () => Math.max(store.text().length, SHOWN_ABOVE));
  if (length === SHOWN_ABOVE) return null;
  return (
    <Text
      size={13}
      align="end"
      color={length > WARNS_ABOVE ? 'destructive' : 'mutedForeground'}
      style={styles.count}
    >
      {`${length}/${MAX_DRAFT_LENGTH}`}
    </Text>
  );
}

const styles = StyleSheet.create({ count: { paddingHorizontal: 24, paddingBottom: 6 } });
