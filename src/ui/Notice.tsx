import { View, type ViewProps } from 'react-native';
import { announcesLiveTexts } from '@/services/device/screen/announce';
import { Announcement, readText } from './controls/Announcement';

type NoticeProps = ViewProps & {
  role: 'alert' | 'status';
  /** The text for screen readers. Needed if a child gets its text from a prop. */
  says?: string;
};

/** Several texts that screen readers say together when they appear. A single `Text` with the role needs no `Notice`. */
export const Notice = ({ says, children, ...view }: NoticeProps) => (
  <View {...view}>
    {children}
    {!announcesLiveTexts && <Announcement text={says ?? readText(children, ' ')} />}
  </View>
);
