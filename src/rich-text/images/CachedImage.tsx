import Image from 'lucide-react-native/icons/image';
import { useEffect, useRef, useState, type ReactNode } from 'react';
import {
  ActivityIndicator,
  StyleSheet,
  View,
  type ImageStyle,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import { AppImage, buildAppImageCacheKey, getStableImageCacheKeyPart } from '@/ui/media/AppImage';
import { useAwaitedPicture } from '@/ui/media/awaitedPictures';
import { useTheme } from '@/ui/theme/ThemeContext';
import { retryAddress } from './retryAddress';

interface CachedImageProps {
  /** One of the app's own pictures, or an address. */
  source: number | string | { uri?: string } | null | undefined;
  style?: StyleProp<ImageStyle>;
  resizeMode?: 'cover' | 'contain' | 'stretch' | 'center';
  /** Shown while the picture loads, and after it has failed for good. */
  placeholder?: ReactNode;
  accessibilityLabel?: string;
  onLoad?: () => void;
  onError?: () => void;
  maxRetries?: number;
  /** Milliseconds before the first retry; the second waits twice as long. */
  retryDelay?: number;
}

/** A picture of a rich text. It is asked for again when loading fails, and covered until it is there. */
export function CachedImage(props: CachedImageProps) {
  const { source, style, resizeMode = 'contain', accessibilityLabel } = props;
  if (typeof source === 'number') {
    return (
      <AppImage
        source={source}
        style={style}
        resizeMode={resizeMode}
        accessibilityLabel={accessibilityLabel}
      />
    );
  }
  const address = typeof source === 'string' ? source : source?.uri;
  // Another address is another picture, with all its tries before it.
  return address ? <RemoteImage key={address} {...props} address={address} /> : null;
}

function RemoteImage({
  address,
  style,
  resizeMode = 'contain',
  placeholder,
  accessibilityLabel,
  onLoad,
  onError,
  maxRetries = 2,
  retryDelay = 500,
}: CachedImageProps & { address: string }) {
  const { colors } = useTheme();
  const [current, setCurrent] = useState(address);
  const [state, setState] = useState<'loading' | 'loaded' | 'failed'>('loading');
  const retries = useRef(0);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);
  const isPhotographed = useAwaitedPicture(state === 'loading');

  const retryOrFail = () => {
    if (retries.current >= maxRetries) {
      setState('failed');
      onError?.();
      return;
    }
    retries.current += 1;
    clearTimeout(timer.current);
    timer.current = setTimeout(() => {
      setCurrent(retryAddress(address, Date.now()));
      setState('loading');
    }, retryDelay * retries.current);
  };

  const { box, picture } = splitStyle(style);
  return (
    <View style={[styles.box, box]}>
      <AppImage
        source={{ uri: current }}
        cacheKey={buildAppImageCacheKey('public', 'cached-image', getStableImageCacheKeyPart(current))}
        resizeMode={resizeMode}
        accessibilityLabel={accessibilityLabel}
        style={[picture, state === 'loading' && styles.hidden]}
        onLoadStart={() => setState('loading')}
        onLoad={() => {
          setState('loaded');
          onLoad?.();
        }}
        onError={retryOrFail}
      />
      {state !== 'loaded' && !isPhotographed && (
        <View style={styles.cover} pointerEvents="none">
          {placeholder ??
            (state === 'failed' ? (
              <AssetImagePlaceholder />
            ) : (
              <ActivityIndicator size="small" color={colors.ICON.PRIMARY} style={styles.waiting} />
            ))}
        </View>
      )}
    </View>
  );
}

/** Stands where a picture will be. */
export function AssetImagePlaceholder() {
  const { colors } = useTheme();
  return (
    <View
      style={[styles.cover, { backgroundColor: colors.SKELETON.FOREGROUNDCOLOR }]}
      pointerEvents="none"
      aria-hidden
      importantForAccessibility="no-hide-descendants"
    >
      <Image size={28} strokeWidth={1.5} color={colors.ICON.SECONDARY} opacity={0.45} />
    </View>
  );
}

/** The size of a picture, its limits and its margins belong to the box around it, which it fills. */
function splitStyle(style: StyleProp<ImageStyle>): { box: ViewStyle; picture: ImageStyle } {
  const { width, height, ...rest }: ImageStyle = { ...StyleSheet.flatten(style) };
  const ofBox = Object.entries(rest).filter(([name]) => OF_BOX.test(name));
  const look = Object.entries(rest).filter(([name]) => !OF_BOX.test(name));
  return {
    box: { width, height, ...Object.fromEntries(ofBox) },
    picture: {
      ...Object.fromEntries(look),
      width: width === undefined ? undefined : '100%',
      height: height === undefined ? undefined : '100%',
    },
  };
}
const OF_BOX = /^(?:margin|min|max)/;

const styles = StyleSheet.create({
  // A flat picture stands in the middle of the height that it is given at least.
  box: { position: 'relative', overflow: 'hidden', justifyContent: 'center' },
  hidden: { opacity: 0 },
  cover: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  waiting: { opacity: 0.5 },
});
