/*
 * Draws an element as a coloured disc with its translated name and, unless taps are disabled,
 * opens a dialog about that element. The chip holds the open state itself and hands the dialog
 * both the state and its setter, so that the dialog can close itself.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import NativePressable from '@/ui/controls/NativePressable';
import { ShrinkingText } from '@/ui/theme/ShrinkingText';
import { useTheme } from '@/ui/theme/ThemeContext';
import { wuxingColors } from './elementColours';
import { XiYongShenDialog } from './XiYongShenDialog';

export { wuxingColors } from './elementColours';

/** 喜 favours the chart, 忌 harms it. */
export type ElementRole = '喜' | '忌';

interface XiJiShenProps {
  type: ElementRole;
  element: string;
  /** The chip stands in something that handles taps itself. */
  disabledClick?: boolean;
}

/** An element as a round chip. A tap tells its lucky colours, direction and numbers. */
export function XiJiShen({ type, element, disabledClick = false }: XiJiShenProps) {
  const { getTranslation, language } = useTranslation();
  const { TEXT } = useTheme().colors;
  // Each chip has its own state, so several chips in a list open independently.
  const [isOpen, setIsOpen] = useState(false);
  // The radius of 24 is half of 48 and more than half of 34, so the chip is round at both sizes.
  const size = language === 'en' ? 48 : 34;
  const name = getTranslation(`dashboard:xiYongShen.${element}`);
  // Only a favourable element shows its own colour. A harmful one is grey, whatever the element.
  const chip = [
    styles.chip,
    { width: size, height: size, backgroundColor: type === '喜' ? wuxingColors[element] : '#A0AEC0' },
  ];
  const label = (
    <ShrinkingText minimumFontScale={0.7} style={[styles.label, { color: TEXT.LIGHT }]}>
      {name}
    </ShrinkingText>
  );

  // Neither pressable nor dialog is created here, so the tap reaches the surrounding control. The
  // hooks have all run by this point, as they must.
  if (disabledClick) return <View style={chip}>{label}</View>;
  return (
    <>
      <NativePressable accessibilityLabel={name} onPress={() => setIsOpen(true)} style={chip}>
        {label}
      </NativePressable>
      <XiYongShenDialog wuxing={element} openModal={isOpen} setOpenModal={setIsOpen} />
    </>
  );
}

const styles = StyleSheet.create({
  chip: { borderRadius: 24, paddingHorizontal: 2, alignItems: 'center', justifyContent: 'center' },
  label: { fontSize: 14, lineHeight: 20, textAlign: 'center' },
});
