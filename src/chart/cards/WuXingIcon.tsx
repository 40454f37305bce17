/*
 * Maps the five elements to icons and lets TermIcon look them up and draw them.
 */
import Flame from 'lucide-react-native/icons/flame';
import Gem from 'lucide-react-native/icons/gem';
import Mountain from 'lucide-react-native/icons/mountain';
import Trees from 'lucide-react-native/icons/trees';
import Waves from 'lucide-react-native/icons/waves';
import { TermIcon, type TermIconProps } from './TermIcon';

/**
 * Keyed by the Chinese character; other names draw nothing.
 */
const ICONS = { 木: Trees, 火: Flame, 水: Waves, 金: Gem, 土: Mountain };

/** The picture of an element. */
export const WuXingIcon = (props: TermIconProps) => <TermIcon {...props} icons={ICONS} />;
