import { useChats } from '@/chat/data/chats';
import type { ChatSession } from '@/chat/screen/stores/chatSession';
import { openConversation } from '@/chat/screen/stores/conversation/openConversation';
import { closeSheet, openSheet, useSheet } from '@/chat/screen/stores/sheets';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { lazySheet } from '@/ui/lazyPart';

const ActionSheet = lazySheet(() => import('@/ui/sheet/ActionSheet'), 'ActionSheet');

/** The newest chats and the way to the settings. The real drawer will take its place. */
export function HistoryDrawer({ chat }: { chat: ChatSession }) {
  const { t } = useLocalization();
  const chats = useChats().data ?? [];
  return (
    <ActionSheet
      visible={useSheet(chat, 'history') === true}
      onClose={() => closeSheet(chat, 'history')}
      title={t('sidebar.allChats')}
      actions={[
        { label: t('settings.title'), onPress: () => openSheet(chat, 'settings', true) },
        ...chats.map(({ id, title }) => ({
          label: title,
          onPress: () => openConversation(chat, id, { leaveFolder: true }),
        })),
      ]}
    />
  );
}
