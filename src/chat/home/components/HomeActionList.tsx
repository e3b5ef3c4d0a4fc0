/*
 * Turns the home suggestions into pressable rows. HomeActionList asks useDescribe for the icon,
 * texts and press behaviour of each action, so the rendering itself doesn't depend on the kind of
 * action. A press first runs `onBeforeAction`, then the action's `run`, which ends in one of the
 * handlers given by the parent. The order of the rows is that of `actions`, and the first one is
 * highlighted by the colour of its icon.
 */
import ArrowUpLeft from 'lucide-react-native/icons/arrow-up-left';
import ArrowUpRight from 'lucide-react-native/icons/arrow-up-right';
import CalendarClock from 'lucide-react-native/icons/calendar-clock';
import Compass from 'lucide-react-native/icons/compass';
import Database from 'lucide-react-native/icons/database';
import Feather from 'lucide-react-native/icons/feather';
import MessageSquare from 'lucide-react-native/icons/message-square';
import Sparkles from 'lucide-react-native/icons/sparkles';
import { StyleSheet } from 'react-native';
import { ALL_MEETINGS_SENTINEL, type SelectedMeeting } from '@/chat/data/chatScope';
import { DATE_AND_TIME, formatLocaleDate, formatLocaleNumber } from '@/i18n/format';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useCopy } from '@/i18n/useCopy';
import { useTheme } from '@/theme/ThemeProvider';
import { Icon } from '@/ui/controls/Icon';
import { ListRow } from '@/ui/controls/ListRow';
import { useReadingDirection } from '@/ui/hooks/useReadingDirection';
import { getChipEmptyStateCopy } from '../chipEmptyState.copy';
import { SHORT_DAY } from '../data/agenda';
import type { HomeAction } from '../data/homeActions';
import { getHomeDesignCopy } from '../homeDesign.copy';

/**
 * A meeting and the general kinds lead to `onFillPrompt`, a chat to `onOpenChat`, and the sources
 * to `onManageSources`.
 */
export type HomeActionHandlers = {
  /** Puts a prompt into the composer without sending it, and adds the meetings to the chat's sources. */
  onFillPrompt: (text: string, meetings?: SelectedMeeting[]) => void;
  onOpenChat: (chatId: string) => void;
  onManageSources: () => void;
};

type Props = { actions: HomeAction[]; handlers: HomeActionHandlers; onBeforeAction?: () => void };

/** `onBeforeAction` closes the sheet, if the list is in one. */
export function HomeActionList({ actions, handlers, onBeforeAction }: Props) {
  const { colors } = useTheme();
  const { isRtl } = useReadingDirection();
  const describe = useDescribe(handlers);

  // The kind serves as the React key, so a kind may occur once in `actions`. homeActions keeps to
  // this. A row therefore stays mounted when, for example, its meeting is replaced by the next
  // one.
  return actions.map((action, position) => {
    const { icon, title, detail, run } = describe(action);
    return (
      <ListRow
        key={action.kind}
        icon={<Icon source={icon} size={20} color={position === 0 ? 'primary' : 'mutedForeground'} />}
        label={title}
        labelProps={{ numberOfLines: 2 }}
        description={detail}
        descriptionProps={{ size: 13 }}
        trailing={<Icon source={isRtl ? ArrowUpLeft : ArrowUpRight} size={15} color="mutedForeground" />}
        feedback={styles.pressed}
        onPress={() => {
          // Comes before `run`, so that the sheet is told to close before a chat opens or the
          // composer is filled.
          onBeforeAction?.();
          run();
        }}
        style={[styles.row, position > 0 && [styles.separated, { borderTopColor: colors.border }]]}
      />
    );
  });
}

/**
 * Needs an entry for each kind that reaches the default case of useDescribe.
 */
const GENERAL_ICONS = { focus: Sparkles, research: Compass, write: Feather };

/**
 * Reads the locale and the copy once and returns a plain function. The caller can then use it in a
 * loop over any number of actions, where calling hooks would break React's rule of a fixed hook
 * order.
 */
function useDescribe({ onFillPrompt, onOpenChat, onManageSources }: HomeActionHandlers) {
  const { intlLocale } = useLocalization();
  const copy = useCopy(getChipEmptyStateCopy);
  const design = useCopy(getHomeDesignCopy);

  return (action: HomeAction) => {
    switch (action.kind) {
      case 'meeting': {
        const { title, start_time } = action.event;
        // An empty title is replaced by a general label in the row, while the prompt below
        // receives the title unchanged.
        return {
          icon: CalendarClock,
          title: copy.action.prepFor(title || copy.label.nextMeeting),
          detail: formatLocaleDate(intlLocale, start_time, {
            ...SHORT_DAY,
            hour: 'numeric',
            minute: '2-digit',
          }),
          run() {
            // The prompt has its own date format, independent of the short one in the row, and is
            // put together when the row is pressed.
            const when = formatLocaleDate(intlLocale, start_time, DATE_AND_TIME);
            onFillPrompt(copy.prompt.prepareMeeting(title, when), [ALL_MEETINGS_SENTINEL]);
          },
        };
      }
      case 'resume':
        return {
          icon: MessageSquare,
          title: copy.action.resume(action.chat.title),
          detail: design.resume,
          run: () => onOpenChat(action.chat.id),
        };
      // homeActions suggests this kind for a count above zero, so its rows don't announce zero
      // sources.
      case 'sources':
        return {
          icon: Database,
          title: `${copy.action.browse(copy.noun.sources)} · ${formatLocaleNumber(intlLocale, action.count)}`,
          detail: design.sourceDetail,
          run: onManageSources,
        };
      // TypeScript has narrowed the kind to focus, research or write here, and the copy is found
      // by building its key: "write" reads `write`, `writeDetail` and `writePrompt`. A new general
      // kind needs those three texts and an icon, otherwise these lookups don't compile.
      default:
        return {
          icon: GENERAL_ICONS[action.kind],
          title: design[action.kind],
          detail: design[`${action.kind}Detail`],
          run: () => onFillPrompt(design[`${action.kind}Prompt`]),
        };
    }
  };
}

/**
 * `separated` applies from the second row on, so the lines lie between the rows and none is above
 * the first.
 */
const styles = StyleSheet.create({
  row: { minHeight: 64, gap: 14, paddingHorizontal: 0, paddingVertical: 10, borderRadius: 0 },
  separated: { borderTopWidth: StyleSheet.hairlineWidth },
  pressed: { opacity: 0.65 },
});
