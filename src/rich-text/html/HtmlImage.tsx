/*
 * Draws the pictures of an HTML text. The size that style and attributes give is settled first;
 * then attributes that yield SVG markup lead to `SvgMarkup`, and an http(s) or `data:image`
 * address leads to `Picture`, while anything else draws nothing. `Picture` turns the size into a
 * box that fits the text's width and asks for the natural ratio only when neither a height nor a
 * ratio is given.
 */
import { useContentWidth, type CustomRendererProps, type TBlock } from '@native-html/render';
import { useEffect, useState } from 'react';
import { Image, StyleSheet, View, type DimensionValue, type ImageStyle } from 'react-native';
import { AssetImagePlaceholder, CachedImage } from '../images/CachedImage';
import { svgOfImage } from '../text/inlineSvg';
import { attributeSize, drawingSize, isImageAddress, leadingNumber } from './imageLayout';
import { SvgMarkup } from './SvgMarkup';

type HtmlImageProps = CustomRendererProps<TBlock>;

export const HtmlImage = (props: HtmlImageProps) => <AnyImage {...props} hasPlaceholder={false} />;
export const HtmlImageWithPlaceholder = (props: HtmlImageProps) => <AnyImage {...props} hasPlaceholder />;

/** A picture of an HTML text, or a drawing that stood in it. */
function AnyImage({ tnode, style, hasPlaceholder }: HtmlImageProps & { hasPlaceholder: boolean }) {
  const contentWidth = useContentWidth();
  const { attributes } = tnode;
  const { width, height, ...look } = withAttributeSizes({ ...StyleSheet.flatten(style) }, attributes);

  const markup = svgOfImage(attributes);
  if (markup !== '') {
    // Scaled down as a whole: 600 by 300 in a text 300 wide becomes 300 by 150.
    const size = drawingSize(
      leadingNumber(width ?? attributes.width),
      leadingNumber(height ?? attributes.height),
      contentWidth,
    );
    return <SvgMarkup markup={markup} {...size} style={look} />;
  }

  // An empty `src` counts as none, so `data-src` gets its turn.
  const source = attributes.src || attributes['data-src'] || '';
  if (!isImageAddress(source)) return null;
  const imageStyle = { ...look, width, height } as ImageStyle;
  // The address is the key, so another picture starts without the ratio of the one before it.
  return (
    <Picture
      key={source}
      source={source.trim()}
      name={attributes.alt}
      style={imageStyle}
      contentWidth={contentWidth}
      hasPlaceholder={hasPlaceholder}
    />
  );
}

/** Attributes fill in what the style leaves open. */
function withAttributeSizes(style: ImageStyle, attributes: Partial<Record<string, string>>): ImageStyle {
  // An `auto` in the style still beats the attribute and only then becomes undefined: `width:auto`
  // beside `width="300"` leaves a picture's width open.
  const width = style.width ?? attributeSize(attributes.width);
  const height = style.height ?? attributeSize(attributes.height);
  return {
    ...style,
    width: (width === 'auto' ? undefined : width) as DimensionValue,
    height: (height === 'auto' ? undefined : height) as DimensionValue,
  };
}

interface PictureProps {
  source: string;
  name?: string;
  style: ImageStyle;
  contentWidth: number;
  hasPlaceholder: boolean;
}

function Picture({ source, name, style, contentWidth, hasPlaceholder }: PictureProps) {
  const { width, height, aspectRatio } = style;
  const needsRatio = height === undefined && aspectRatio === undefined;
  // A hook has to run on every render, so undefined tells it that there is nothing to ask.
  const ratio = useNaturalRatio(needsRatio ? source : undefined);
  const maxWidth = Math.min(contentWidth, leadingNumber(style.maxWidth) ?? contentWidth);
  // With two numbers the height gives way to a ratio, since a fixed height would distort the box
  // once its width shrinks: 800 by 400 in a text 300 wide becomes 300 wide with ratio 2, so 150
  // high. Otherwise a given height rules out any ratio.
  const box: ImageStyle =
    typeof width === 'number' && typeof height === 'number'
      ? // What it stands in may be narrower than the text: it keeps its shape there, too.
        {
          ...style,
          width: Math.min(width, maxWidth),
          maxWidth: '100%',
          height: undefined,
          aspectRatio: width / height,
        }
      : {
          ...style,
          width: width ?? '100%',
          maxWidth,
          aspectRatio:
            height === undefined
              ? (aspectRatio ?? ratio ?? (hasPlaceholder ? 16 / 9 : undefined))
              : undefined,
        };
  if (!hasPlaceholder) {
    return (
      <CachedImage source={{ uri: source }} style={box} resizeMode="contain" accessibilityLabel={name} />
    );
  }
  return (
    <View style={[box, styles.clipped]}>
      <CachedImage
        source={{ uri: source }}
        style={styles.filling}
        resizeMode="contain"
        accessibilityLabel={name}
        placeholder={<AssetImagePlaceholder />}
      />
    </View>
  );
}

/** How wide a picture is for its height, once that is known. Inline pictures are asked too: nothing else sizes them. */
function useNaturalRatio(source: string | undefined): number | undefined {
  const [ratio, setRatio] = useState<number>();
  useEffect(() => {
    if (source === undefined) return undefined;
    // The request can't be called off. An answer that comes after unmounting or for an earlier
    // address is dropped by this flag.
    let isShown = true;
    Image.getSize(
      source,
      (width, height) => {
        // A zero side would make the ratio 0, infinite or NaN.
        if (isShown && width > 0 && height > 0) setRatio(width / height);
      },
      () => undefined,
    );
    return () => {
      isShown = false;
    };
  }, [source]);
  return ratio;
}

const styles = StyleSheet.create({
  clipped: { overflow: 'hidden' },
  filling: { width: '100%', height: '100%' },
});
