/*
 * Maps every artifact type to the icon that stands for it, as in the row that `PageOfReply` shows.
 */
import Code from 'lucide-react-native/icons/code';
import FileCode from 'lucide-react-native/icons/file-code';
import FileText from 'lucide-react-native/icons/file-text';
import GitBranch from 'lucide-react-native/icons/git-branch';
import Globe from 'lucide-react-native/icons/globe';
import Image from 'lucide-react-native/icons/image';
import Terminal from 'lucide-react-native/icons/terminal';
import type { ArtifactType } from '@/canvas/data/artifactType';
import type { IconComponent } from '@/ui/controls/Icon';

/**
 * The `Record` type turns a missing entry into a type error, so a new `ArtifactType` needs an icon
 * here.
 */
export const artifactIcons: Record<ArtifactType, IconComponent> = {
  html: Globe,
  react: FileCode,
  javascript: Terminal,
  python: Terminal,
  svg: Image,
  mermaid: GitBranch,
  markdown: FileText,
  code: Code,
};
