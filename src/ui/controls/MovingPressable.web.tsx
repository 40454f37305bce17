import { Pressable, type PressableProps } from 'react-native';
import type { MovingPressableProps } from './MovingPressable';
import { PlainButton } from './PlainButton.web';
import { pressLook } from './pressLook.web';

export function MovingPressable({ opacityAtRest, style, ...rest }: MovingPressableProps) {
  const { pressOpacity, pressScale, ...pressable } = rest;
  const atRest = [style, { opacity: opacityAtRest }];
  if (isPlainButton(pressable)) return <PlainButton {...rest} style={atRest} />;
  const look = pressLook(rest);
  return (
    <Pressable
      {...pressable}
      {...{ dataSet: look.dataSet }}
      style={({ pressed }) => [
        atRest,
        look.style,
        pressed && !rest.disabled && { opacity: pressOpacity, transform: [{ scale: pressScale }] },
      ]}
    />
  );
}

const isPlainButton = (props: PressableProps): boolean =>
  props.accessibilityRole === 'button' &&
  !props.role &&
  !props.onLongPress &&
  !props.onPressIn &&
  !props.onPressOut &&
  typeof props.children !== 'function';
