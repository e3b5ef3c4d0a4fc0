/*
 * Offers the things a user can create, as rows in a bottom sheet. A new chat and a meeting are
 * left to the caller through callbacks, whereas a recipe and a context are opened here by pushing
 * a route.
 */
import { router } from 'expo-router';
import BookOpen from 'lucide-react-native/icons/book-open';
import Database from 'lucide-react-native/icons/database';
import Plus from 'lucide-react-native/icons/plus';
import Video from 'lucide-react-native/icons/video';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useTheme } from '@/theme/ThemeProvider';
import { BottomSheet } from '@/ui/sheet/BottomSheet';
import { SheetMenuRow } from '@/ui/sheet/SheetMenuRow';

type CreateMenuSheetProps = {
  /**
   * The caller owns this state. The sheet only asks for a change through `onClose`, so it stays
   * open until the caller passes false.
   */
  visible: boolean;
  onClose: () => void;
  onNewChat: () => void;
  onOpenMeeting: () => void;
};

/**
 * Its title uses the same text as the label of the top bar's create button. A row added here needs
 * a callback only if the caller has to act; otherwise it can push its route directly, as the
 * recipe row does.
 */
export function CreateMenuSheet({ visible, onClose, onNewChat, onOpenMeeting }: CreateMenuSheetProps) {
  const { colors } = useTheme();
  const { t } = useLocalization();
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
    </BottomSheet>
  );
}
