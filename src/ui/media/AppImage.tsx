import { Image, type ImageBackgroundProps, type ImageContentFit, type ImageProps } from 'expo-image';
import { useContext, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useRetryOnReturn } from '../util/useRetryOnReturn';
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
  const isAwaited = useContext(PictureWatch) !== undefined;
  const Picture = isAwaited ? AwaitedImage : typeof props.source === 'number' ? Image : RemoteImage;
  return <Picture {...useImageProps(props)} />;
}

/** A picture asks for its address once. With another key it asks again, as soon as that may work. */
function RemoteImage({ onError, ...props }: ImageProps) {
  const [attempt, setAttempt] = useState(1);
  const [failedAttempt, setFailedAttempt] = useState(0);
  useRetryOnReturn(failedAttempt === attempt, () => setAttempt(attempt + 1));
  return (
    <Image
      key={attempt}
      {...props}
      onError={(event) => {
        setFailedAttempt(attempt);
        onError?.(event);
      }}
    />
  );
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
export const AppImageBackground = ({
  style,
  imageStyle,
  children,
  ...picture
}: ImageBackgroundProps & CacheProps) => (
  <View style={style}>
    <AppImage {...picture} style={[StyleSheet.absoluteFill, imageStyle]} />
    {children}
  </View>
);

function useImageProps({ cacheKey, resizeMode, ...props }: AppImageProps): ImageProps {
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
