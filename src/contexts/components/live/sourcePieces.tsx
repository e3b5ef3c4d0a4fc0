/*
 * Holds the small pieces that the live source components share: an icon per source type, a tile, a
 * chip and a card for problems. The icon table is looked up by `source_type`, and callers that may
 * meet other types need a fallback.
 */
import CircleAlert from 'lucide-react-native/icons/circle-alert';
import Database from 'lucide-react-native/icons/database';
import FolderGit2 from 'lucide-react-native/icons/folder-git-2';
import Globe from 'lucide-react-native/icons/globe';
import HardDrive from 'lucide-react-native/icons/hard-drive';
import Layers from 'lucide-react-native/icons/layers';
import Network from 'lucide-react-native/icons/network';
import Rss from 'lucide-react-native/icons/rss';
import SquarePlay from 'lucide-react-native/icons/square-play';
import type { ComponentProps } from 'react';
import { Card } from '@/ui/Card';
import { Avatar } from '@/ui/controls/Avatar';
import { Chip } from '@/ui/controls/Chip';
import { Icon, type IconSource } from '@/ui/controls/Icon';
import { Text } from '@/ui/controls/Text';
import { Row } from '@/ui/Row';

// For live sources: external pages and files that the service reads regularly.

export const SOURCE_ICONS = {
  page: Globe,
  sitemap: Network,
  rss: Rss,
  youtube: SquarePlay,
  github: FolderGit2,
  notion: Layers,
  linear: Layers,
  googledrive: HardDrive,
  onedrive: HardDrive,
  slack: Database,
};

/**
 * Takes both a picture and an icon, so callers pass null for `uri` when the source has no picture.
 */
export const SourceTile = ({ uri, icon }: { uri: string | null; icon: IconSource }) => (
  <Avatar uri={uri} icon={icon} style={{ borderRadius: 10 }} />
);

/**
 * The colours for a selected chip come before the caller's props, so a `fill` or `color` passed in
 * wins. Spreading `false` adds nothing, which leaves an unselected chip as it is.
 */
export const FilledChip = (chip: ComponentProps<typeof Chip>) => (
  <Chip {...(chip.selected && { fill: 'primary', color: 'primaryForeground' })} {...chip} />
);

/**
 * The `alert` role lets screen readers announce the message when it appears. `flex: 1` makes a
 * long message wrap beside the icon.
 */
export const ProblemCard = ({ message }: { message: string }) => (
  <Card tint="destructive">
    <Row gap={8}>
      <Icon source={CircleAlert} size={16} color="destructive" />
      <Text role="alert" size={13} color="destructive" align="start" style={{ flex: 1 }}>
        {message}
      </Text>
    </Row>
  </Card>
);
