import type { LucideIcon } from 'lucide-react-native';

export interface TermIconProps {
  /** The Chinese term. One without a picture draws nothing. */
  element: string | undefined;
  color?: string;
  size?: number;
}

/** Stands beside the term's name, so it has none of its own. */
export function TermIcon({
  element = '',
  color,
  size = 16,
  icons,
}: TermIconProps & { icons: Readonly<Record<string, LucideIcon>> }) {
  const Icon = Object.hasOwn(icons, element) ? icons[element] : undefined;
  return Icon ? <Icon aria-hidden size={size} color={color} /> : null;
}
