import { View, type ViewProps } from 'react-native';
import { saysLiveTexts } from '@/services/device/screen/announce';
import { Announcement, readText } from './controls/Announcement';

type NoticeProps = ViewProps & {
  role: 'alert' | 'status';
  /** Needed where a child draws the words from other properties than its children. */
  says?: string;
};

/** Several texts that a screen reader says together when they come. A single `Text` with the role does so itself. */
export const Notice = ({ says, children, ...view }: NoticeProps) => (
  <View {...view}>
    {children}
    {!saysLiveTexts && <Announcement text={says ?? readText(children, ' ')} />}
  </View>
);
