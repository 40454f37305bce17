import {
  Image,
  ImageBackground,
  type ImageBackgroundProps,
  type ImageContentFit,
  type ImageProps,
} from 'expo-image';
import { useContext, useMemo, useState } from 'react';
import { PictureWatch, useAwaitedPicture } from './awaitedPictures';
import { withCacheKey } from './imageCacheKey';

export { buildAppImageCacheKey, getStableImageCacheKeyPart } from './imageCacheKey';
export { prefetchAppImages, preloadAppLocalImages } from './imagePreloading';

interface CacheProps {
  /** Finds a remote picture again whatever its address; see `buildAppImageCacheKey`. */
  cacheKey?: string;
}

export type AppImageProps = ImageProps & CacheProps;

/** A remote or local picture, kept in memory and on disk. */
export function AppImage(props: AppImageProps) {
  const Picture = useContext(PictureWatch) ? AwaitedImage : Image;
  return <Picture {...useImageProps(props)} />;
}

/** Whoever photographs it must not catch it half faded in. Browsers load nothing off the screen unless told to. */
function AwaitedImage({ onDisplay, onError, ...props }: ImageProps) {
  const [isSettled, setIsSettled] = useState(false);
  useAwaitedPicture(!isSettled);
  return (
    <Image
      {...props}
      transition={0}
      loading="eager"
      onDisplay={() => {
        setIsSettled(true);
        onDisplay?.();
      }}
      onError={(event) => {
        setIsSettled(true);
        onError?.(event);
      }}
    />
  );
}

/** The same with content on top. */
export const AppImageBackground = (props: ImageBackgroundProps & CacheProps) => (
  <ImageBackground {...useImageProps(props)} />
);

type SourceProps = CacheProps & Omit<ImageProps, 'style'>;

function useImageProps<Props extends SourceProps>({ cacheKey, resizeMode, ...props }: Props) {
  const { source, cachePolicy = 'memory-disk', transition = 120 } = props;
  const contentFit = props.contentFit ?? (resizeMode && fitOf[resizeMode]);
  const placeholderContentFit = props.placeholderContentFit ?? contentFit;
  // Without a name a picture is decoration. A browser that isn't told so reads out the name of its file.
  const accessibilityLabel = props.accessibilityLabel ?? props.alt ?? '';
  // A new source record would make the picture load again.
  const keyedSource = useMemo(() => withCacheKey(source, cacheKey), [source, cacheKey]);
  return {
    ...props,
    source: keyedSource,
    contentFit,
    placeholderContentFit,
    cachePolicy,
    transition,
    accessibilityLabel,
  };
}

const fitOf: Partial<Record<string, ImageContentFit>> = {
  cover: 'cover',
  contain: 'contain',
  stretch: 'fill',
  center: 'none',
};
