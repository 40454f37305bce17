/*
 * Maps the names of the ten gods to icons and leaves the drawing to TermIcon, which looks the name
 * up and applies colour and size.
 */
import Book from 'lucide-react-native/icons/book';
import Crown from 'lucide-react-native/icons/crown';
import Dices from 'lucide-react-native/icons/dices';
import FlaskConical from 'lucide-react-native/icons/flask-conical';
import Palette from 'lucide-react-native/icons/palette';
import Smile from 'lucide-react-native/icons/smile';
import Swords from 'lucide-react-native/icons/swords';
import Users from 'lucide-react-native/icons/users';
import VenetianMask from 'lucide-react-native/icons/venetian-mask';
import Wallet from 'lucide-react-native/icons/wallet';
import { TermIcon, type TermIconProps } from './TermIcon';

/**
 * The keys must match the Chinese terms exactly; a term that isn't listed here draws nothing.
 */
const ICONS = {
  比肩: Users,
  劫财: VenetianMask,
  食神: Smile,
  伤官: Palette,
  正财: Wallet,
  偏财: Dices,
  正官: Crown,
  七杀: Swords,
  正印: Book,
  偏印: FlaskConical,
};

/** The picture of a ten god. */
export const ShiShenIcon = (props: TermIconProps) => <TermIcon {...props} icons={ICONS} />;
