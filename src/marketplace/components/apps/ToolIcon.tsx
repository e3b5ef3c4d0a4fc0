/*
 * Draws an app's logo at a given size, or an icon chosen by its slug. `useToolkitLogo` tells
 * whether there is no logo, SVG markup or an ordinary picture: markup is patched and drawn as a
 * vector, and a picture goes through `RemoteImage`. If the picture can't be loaded, its address is
 * remembered and `FallbackIcon` takes its place.
 */
import Calendar from 'lucide-react-native/icons/calendar';
import CalendarCheck from 'lucide-react-native/icons/calendar-check';
import FileText from 'lucide-react-native/icons/file-text';
import GitBranch from 'lucide-react-native/icons/git-branch';
import HardDrive from 'lucide-react-native/icons/hard-drive';
import Layers from 'lucide-react-native/icons/layers';
import Mail from 'lucide-react-native/icons/mail';
import MessageSquare from 'lucide-react-native/icons/message-square';
import Plug from 'lucide-react-native/icons/plug';
import SquareCheck from 'lucide-react-native/icons/square-check';
import Table from 'lucide-react-native/icons/table';
import Ticket from 'lucide-react-native/icons/ticket';
import { useState } from 'react';
import { View } from 'react-native';
import { patchSvgXmlForNative, useToolkitLogo } from '@/marketplace/data/toolkitLogos';
import { RemoteImage } from '@/services/device/media/RemoteImage';
import { lookUp } from '@/services/parse';
import { Icon } from '@/ui/controls/Icon';
import { SvgPicture } from '@/ui/pictures/SvgPicture';

/**
 * The keys are lower-case slugs without an underscore after `google`, which is the form that
 * `FallbackIcon` looks up.
 */
const GLYPHS = {
  gmail: Mail,
  github: GitBranch,
  slack: MessageSquare,
  googlecalendar: Calendar,
  calendly: CalendarCheck,
  notion: FileText,
  googledocs: FileText,
  linear: Layers,
  jira: Ticket,
  asana: SquareCheck,
  googlesheets: Table,
  googledrive: HardDrive,
};

type Props = { slug: string; size?: number; color: string };

/**
 * `GOOGLE_DRIVE` becomes `googledrive` and gets the hard drive. Other underscores stay, and a slug
 * that isn't listed gets the plug.
 */
export const FallbackIcon = ({ slug, size = 24, color }: Props) => (
  <Icon
    source={lookUp(GLYPHS, slug.toLowerCase().replace('google_', 'google')) ?? Plug}
    size={size}
    color={color}
  />
);

/** Shows an app's logo, or a simple icon instead. `color` tints that icon, and a logo without its own colours. */
export function ToolIcon({ slug, logoUrl, size = 24, color }: Props & { logoUrl?: string | null }) {
  const logo = useToolkitLogo(logoUrl);
  // Keeps the failed address rather than a flag: when the same row gets another logo, the two
  // differ and the new picture is tried.
  const [failedUrl, setFailedUrl] = useState<string>();
  // Sizes both the frame and the picture, so the space is taken before the picture has loaded.
  const box = { width: size, height: size };

  if (logo.kind === 'none' || (logo.kind === 'image' && logo.url === failedUrl))
    return <FallbackIcon slug={slug} size={size} color={color} />;
  return (
    <View aria-hidden style={box}>
      {logo.kind === 'svg' && <SvgPicture svg={patchSvgXmlForNative(logo.markup, color)} />}
      {logo.kind === 'image' && (
        <RemoteImage
          source={{ uri: logo.url }}
          recyclingKey={logo.url}
          fit="contain"
          cachePolicy="memory-disk"
          onError={() => setFailedUrl(logo.url)}
          style={[box, { borderRadius: size / 4, overflow: 'hidden' }]}
        />
      )}
    </View>
  );
}
