/*
 * Maps the icon names that notifications carry to icon components. Each icon is imported from its
 * own module, and a name that isn't in the table gets the bell, so a row always has an icon.
 */
import AtSign from 'lucide-react-native/icons/at-sign';
import Bell from 'lucide-react-native/icons/bell';
import BookOpen from 'lucide-react-native/icons/book-open';
import Bot from 'lucide-react-native/icons/bot';
import CalendarClock from 'lucide-react-native/icons/calendar-clock';
import CircleHelp from 'lucide-react-native/icons/circle-question-mark';
import ClipboardCheck from 'lucide-react-native/icons/clipboard-check';
import CreditCard from 'lucide-react-native/icons/credit-card';
import FileWarning from 'lucide-react-native/icons/file-exclamation-point';
import FileUp from 'lucide-react-native/icons/file-up';
import GitFork from 'lucide-react-native/icons/git-fork';
import Inbox from 'lucide-react-native/icons/inbox';
import MessageSquare from 'lucide-react-native/icons/message-square';
import ShieldAlert from 'lucide-react-native/icons/shield-alert';
import Sparkles from 'lucide-react-native/icons/sparkles';
import Star from 'lucide-react-native/icons/star';
import ThumbsUp from 'lucide-react-native/icons/thumbs-up';
import TriangleAlert from 'lucide-react-native/icons/triangle-alert';
import UserPlus from 'lucide-react-native/icons/user-plus';
import Video from 'lucide-react-native/icons/video';
import VideoOff from 'lucide-react-native/icons/video-off';
import type { IconComponent } from '@/ui/controls/Icon';

/**
 * A Map finds only the names listed here, whereas a plain object would also answer to inherited
 * ones such as "constructor". The keys are the names found in the data and must stay as they are,
 * even where the library's module is called something else: "circle-help" uses
 * `circle-question-mark`, and "file-warning" uses `file-exclamation-point`.
 */
const NOTIFICATION_ICONS = new Map<string, IconComponent>([
  ['at-sign', AtSign],
  ['bell', Bell],
  ['book-open', BookOpen],
  ['bot', Bot],
  ['calendar-clock', CalendarClock],
  ['circle-help', CircleHelp],
  ['clipboard-check', ClipboardCheck],
  ['credit-card', CreditCard],
  ['file-up', FileUp],
  ['file-warning', FileWarning],
  ['git-fork', GitFork],
  ['inbox', Inbox],
  ['message-square', MessageSquare],
  ['shield-alert', ShieldAlert],
  ['sparkles', Sparkles],
  ['star', Star],
  ['thumbs-up', ThumbsUp],
  ['triangle-alert', TriangleAlert],
  ['user-plus', UserPlus],
  ['video', Video],
  ['video-off', VideoOff],
]);

/**
 * "video" gives the video icon; an unknown or empty name gives the bell.
 */
export const notificationIcon = (name: string) => NOTIFICATION_ICONS.get(name) ?? Bell;
