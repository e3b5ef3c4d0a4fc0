/*
 * Connects the icon names that a card can use with the components that draw them. `CardBlock`
 * looks up a parsed name here and renders the result in the theme's primary colour. Each icon is
 * imported from its own path, so a bundler that doesn't remove unused exports still includes just
 * these icons and not the library's whole set.
 */
import ArrowDown from 'lucide-react-native/icons/arrow-down';
import ArrowUp from 'lucide-react-native/icons/arrow-up';
import Calendar from 'lucide-react-native/icons/calendar';
import Car from 'lucide-react-native/icons/car';
import Check from 'lucide-react-native/icons/check';
import Clock from 'lucide-react-native/icons/clock';
import Cloud from 'lucide-react-native/icons/cloud';
import CloudLightning from 'lucide-react-native/icons/cloud-lightning';
import CloudRain from 'lucide-react-native/icons/cloud-rain';
import CloudSnow from 'lucide-react-native/icons/cloud-snow';
import DollarSign from 'lucide-react-native/icons/dollar-sign';
import Droplet from 'lucide-react-native/icons/droplet';
import Heart from 'lucide-react-native/icons/heart';
import Info from 'lucide-react-native/icons/info';
import MapPin from 'lucide-react-native/icons/map-pin';
import Minus from 'lucide-react-native/icons/minus';
import Moon from 'lucide-react-native/icons/moon';
import Plane from 'lucide-react-native/icons/plane';
import Star from 'lucide-react-native/icons/star';
import Sun from 'lucide-react-native/icons/sun';
import Sunrise from 'lucide-react-native/icons/sunrise';
import Sunset from 'lucide-react-native/icons/sunset';
import Thermometer from 'lucide-react-native/icons/thermometer';
import TrainFront from 'lucide-react-native/icons/train-front';
import TrendingDown from 'lucide-react-native/icons/trending-down';
import TrendingUp from 'lucide-react-native/icons/trending-up';
import TriangleAlert from 'lucide-react-native/icons/triangle-alert';
import Wind from 'lucide-react-native/icons/wind';
import X from 'lucide-react-native/icons/x';
import Zap from 'lucide-react-native/icons/zap';
import type { CardIconName } from '@/markdown/data/cards/parseNativeCard';

/**
 * The `Record` type makes the compiler demand an entry for each name in `CardIconName` and refuse
 * others, so a name added to that type needs an icon here as well. The lookup therefore has no
 * fallback. The keys are the names written in cards, and some differ from the library's: `train`
 * draws `TrainFront`, `alert` draws `TriangleAlert` and `dollar` draws `DollarSign`. `typeof Sun`
 * serves as the type of all the icons.
 */
export const cardIcons: Record<CardIconName, typeof Sun> = {
  sun: Sun,
  moon: Moon,
  cloud: Cloud,
  'cloud-rain': CloudRain,
  'cloud-snow': CloudSnow,
  'cloud-lightning': CloudLightning,
  wind: Wind,
  droplet: Droplet,
  thermometer: Thermometer,
  sunrise: Sunrise,
  sunset: Sunset,
  clock: Clock,
  calendar: Calendar,
  'map-pin': MapPin,
  plane: Plane,
  car: Car,
  train: TrainFront,
  'trending-up': TrendingUp,
  'trending-down': TrendingDown,
  'arrow-up': ArrowUp,
  'arrow-down': ArrowDown,
  minus: Minus,
  check: Check,
  x: X,
  alert: TriangleAlert,
  info: Info,
  star: Star,
  heart: Heart,
  zap: Zap,
  dollar: DollarSign,
};
