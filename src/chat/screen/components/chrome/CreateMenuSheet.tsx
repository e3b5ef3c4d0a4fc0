import { router } from 'expo-router';
import BookOpen from 'lucide-react-native/icons/book-open';
import Database from 'lucide-react-native/icons/database';
import Plus from 'lucide-react-native/icons/plus';
import Share2 from 'lucide-react-native/icons/share-2';
import Video from 'lucide-react-native/icons/video';
import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useCopy } from '@/i18n/useCopy';
import { useTheme } from '@/theme/ThemeProvider';
import { BottomSheet } from '@/ui/sheet/BottomSheet';
import { SheetMenuRow } from '@/ui/sheet/SheetMenuRow';

type CreateMenuSheetProps = {
  visible: boolean;
  onClose: () => void;
  onNewChat: () => void;
  onOpenMeeting: () => void;
  /** None for a chat that the service doesn't have yet. */
  onShareChat?: () => void;
};

export function CreateMenuSheet({
  visible,
  onClose,
  onNewChat,
  onOpenMeeting,
  onShareChat,
}: CreateMenuSheetProps) {
  const { colors } = useTheme();
  const { t } = useLocalization();
  const { text } = useCopy(getChatSecondaryCopy);
  return (
    <BottomSheet visible={visible} onClose={onClose} title={t('sidebar.create')}>
      <SheetMenuRow
        label={t('navigation.newChat')}
        icon={<Plus size={20} color={colors.primary} />}
        onPress={onNewChat}
      />
      <SheetMenuRow
        label={t('sidebar.recipe')}
        icon={BookOpen}
        onPress={() => router.push('/recipe/edit/new')}
      />
      <SheetMenuRow label={t('sidebar.meeting')} icon={Video} onPress={onOpenMeeting} />
      <SheetMenuRow
        label={t('sidebar.context')}
        icon={Database}
        onPress={() => router.push('/(tabs)/projects?new=1')}
      />
      {onShareChat && <SheetMenuRow label={text('share.title')} icon={Share2} onPress={onShareChat} />}
    </BottomSheet>
  );
}
