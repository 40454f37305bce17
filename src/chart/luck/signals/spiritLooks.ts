/*
 * Maps the Chinese name of a spirit to the icon and colour it is shown with. The colours mark
 * groups of spirits and are shared through the constants, so changing one recolours its whole
 * group. Lookups go through spiritLook, which has an answer for unknown names too, so callers need
 * no check for undefined.
 */
import BookOpenText from 'lucide-react-native/icons/book-open-text';
import CarFront from 'lucide-react-native/icons/car-front';
import ChefHat from 'lucide-react-native/icons/chef-hat';
import Flame from 'lucide-react-native/icons/flame';
import Flower from 'lucide-react-native/icons/flower';
import Flower2 from 'lucide-react-native/icons/flower-2';
import Gem from 'lucide-react-native/icons/gem';
import GraduationCap from 'lucide-react-native/icons/graduation-cap';
import HandCoins from 'lucide-react-native/icons/hand-coins';
import HandHelping from 'lucide-react-native/icons/hand-helping';
import Heart from 'lucide-react-native/icons/heart';
import HeartHandshake from 'lucide-react-native/icons/heart-handshake';
import Laugh from 'lucide-react-native/icons/laugh';
import Lightbulb from 'lucide-react-native/icons/lightbulb';
import MoonStar from 'lucide-react-native/icons/moon-star';
import Orbit from 'lucide-react-native/icons/orbit';
import Palette from 'lucide-react-native/icons/palette';
import School from 'lucide-react-native/icons/school';
import Sparkles from 'lucide-react-native/icons/sparkles';
import Stamp from 'lucide-react-native/icons/stamp';
import Sword from 'lucide-react-native/icons/sword';
import Umbrella from 'lucide-react-native/icons/umbrella';
import type { LucideIcon } from 'lucide-react-native';

/** By what the spirits help with. */
const HELPERS = '#0284c7';
/**
 * Also the colour of names that the table does not know, so a change here reaches those as well.
 */
const LEARNING = '#0891b2';
const WEALTH = '#f97316';
const AUTHORITY = '#4f46e5';
const ROMANCE = '#f43f5e';

/**
 * Icon is the component itself, not an element, so whoever renders it sets size and colour. The
 * capital letter lets it be used directly as a JSX tag.
 */
interface SpiritLook {
  Icon: LucideIcon;
  color: string;
}

/**
 * Keys must match the incoming name exactly, without blanks or translation. If a name is entered
 * twice, the later entry silently replaces the earlier one.
 */
const LOOKS = new Map<string, SpiritLook>([
  ['天乙贵人', { Icon: HandHelping, color: HELPERS }],
  ['天德贵人', { Icon: HeartHandshake, color: HELPERS }],
  ['月德贵人', { Icon: MoonStar, color: HELPERS }],
  ['天厨贵人', { Icon: ChefHat, color: HELPERS }],
  ['福星贵人', { Icon: Sparkles, color: HELPERS }],
  ['天官贵人', { Icon: HandCoins, color: HELPERS }],
  ['文昌贵人', { Icon: GraduationCap, color: LEARNING }],
  ['太极贵人', { Icon: Orbit, color: LEARNING }],
  ['华盖', { Icon: Umbrella, color: LEARNING }],
  ['十灵', { Icon: Lightbulb, color: LEARNING }],
  ['六秀', { Icon: Palette, color: LEARNING }],
  ['学堂', { Icon: School, color: LEARNING }],
  ['词馆', { Icon: BookOpenText, color: LEARNING }],
  ['金神', { Icon: Flame, color: LEARNING }],
  ['禄神', { Icon: Gem, color: LEARNING }],
  ['将星', { Icon: Sword, color: AUTHORITY }],
  ['国印', { Icon: Stamp, color: AUTHORITY }],
  ['金舆', { Icon: CarFront, color: WEALTH }],
  ['红艳', { Icon: Flower2, color: ROMANCE }],
  ['桃花', { Icon: Heart, color: ROMANCE }],
  ['红鸾', { Icon: Flower, color: ROMANCE }],
  ['天喜', { Icon: Laugh, color: ROMANCE }],
]);

/**
 * An unknown name gets the Sparkles icon of 福星贵人, but in the LEARNING colour, so only the colour
 * tells the two apart. That fallback is a new object on each call, whereas known names return the
 * same one.
 */
export const spiritLook = (name: string): SpiritLook =>
  LOOKS.get(name) ?? { Icon: Sparkles, color: LEARNING };
