import { useEffect, useState } from 'react';
import { ForeignSvg } from '@/platform/foreignSvg';
import { PartBoundary } from '@/ui/util/PartBoundary';
import { AppImage, buildAppImageCacheKey, getStableImageCacheKeyPart } from '@/ui/media/AppImage';
import { cachedSvgContent, fetchSvgContentWithCache, inCurrentColor, isSvgAddress } from './svgContents';

interface SkillIconProps {
  iconUri: string | null | undefined;
  size: number;
  /** Pictures only: drawings have a shape of their own. */
  rounded?: boolean;
  /** The icon takes it on. Without it, it keeps its own. */
  color?: string;
}

/** The icon of a skill, drawn or painted. Until it's there, and where it can't be had, there is none. */
export function SkillIcon({ iconUri, size, rounded = false, color }: SkillIconProps) {
  const uri = iconUri?.trim() ?? '';
  const svg = useSvgContent(isSvgAddress(uri) ? uri : '');
  if (uri === '') return null;
  if (!isSvgAddress(uri)) {
    return (
      <AppImage
        source={uri}
        cacheKey={buildAppImageCacheKey('public', 'skill-icon', getStableImageCacheKeyPart(uri))}
        contentFit="cover"
        tintColor={color}
        style={{ width: size, height: size, borderRadius: rounded ? size / 2 : 0 }}
      />
    );
  }
  if (svg === null) return null;
  return (
    <PartBoundary resetKey={svg}>
      <ForeignSvg svg={color ? inCurrentColor(svg) : svg} size={size} color={color} strokeWidth={2} />
    </PartBoundary>
  );
}

/** The last drawing stays until the next one has come. */
function useSvgContent(address: string): string | null {
  const [arrived, setArrived] = useState<string | null>(null);
  const content = address === '' ? null : (cachedSvgContent(address) ?? arrived);

  useEffect(() => {
    if (address === '') return;
    let isCurrent = true;
    void fetchSvgContentWithCache(address).then((text) => {
      if (isCurrent && text !== null) setArrived(text);
    });
    return () => {
      isCurrent = false;
    };
  }, [address]);
  return content;
}
