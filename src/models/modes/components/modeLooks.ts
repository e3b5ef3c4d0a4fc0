/*
 * Holds the look of each AI mode and the order in which a recipe's goals are offered. AIModeList
 * borrows icons from here for its presets, so changing one for images, video, audio or research
 * also changes that list.
 */
import Bot from 'lucide-react-native/icons/bot';
import Brain from 'lucide-react-native/icons/brain';
import CodeXml from 'lucide-react-native/icons/code-xml';
import Image from 'lucide-react-native/icons/image';
import Music from 'lucide-react-native/icons/music';
import Search from 'lucide-react-native/icons/search';
import Video from 'lucide-react-native/icons/video';
import Volume2 from 'lucide-react-native/icons/volume-2';
import WandSparkles from 'lucide-react-native/icons/wand-sparkles';
import Zap from 'lucide-react-native/icons/zap';
import type { AIMode } from '@/models/data/chatModes';
import type { IconComponent } from '@/ui/controls/Icon';

/**
 * The record below needs one of these for each mode except "plan", so a new mode fails type
 * checking until it has a look. The order list isn't checked in this way: "agent" and "video" have
 * looks but aren't in it.
 */
type AIModeMeta = { icon: IconComponent; accent: string; tint: string };

/** The icons and colours of the modes, on all platforms. */
export const IOS_AI_MODE_META: Record<Exclude<AIMode, 'plan'>, AIModeMeta> = {
  fast: { icon: Zap, accent: '#f59e0b', tint: '#fef3c7' },
  deep_think: { icon: Brain, accent: '#f97316', tint: '#ffedd5' },
  code: { icon: CodeXml, accent: '#10b981', tint: '#d1fae5' },
  creative: { icon: WandSparkles, accent: '#d946ef', tint: '#fae8ff' },
  images: { icon: Image, accent: '#8b5cf6', tint: '#ede9fe' },
  research: { icon: Search, accent: '#06b6d4', tint: '#cffafe' },
  agent: { icon: Bot, accent: '#a855f7', tint: '#f3e8ff' },
  audio: { icon: Volume2, accent: '#ec4899', tint: '#fce7f3' },
  music: { icon: Music, accent: '#06b6d4', tint: '#cffafe' },
  video: { icon: Video, accent: '#ef4444', tint: '#fee2e2' },
};

/** The modes that the user can choose as a recipe's goal. */
export const IOS_AI_MODE_ORDER = [
  'fast',
  'deep_think',
  'code',
  'creative',
  'research',
  'images',
  'audio',
  'music',
] as const;
