/*
 * Shows a picture and a shimmering text while an answer is awaited, and for an instruction also a
 * hint with three pale bars below.
 */
import { StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import ShimmerText from '@/ui/loading/ShimmerText';
import { AppImage } from '@/ui/media/AppImage';
import { AI_ICONS } from '@/ui/theme/Images';
import { useTheme } from '@/ui/theme/ThemeContext';

interface LoadingRowProps {
  /**
   * When empty, the translation of 'agent:chatting' is shown instead.
   */
  text: string;
  /** It may take minutes, and nobody has to wait for it. */
  isInstruction: boolean;
}

/** Holds the place of an answer. */
export function LoadingRow({ text, isInstruction }: LoadingRowProps) {
  const { getTranslation } = useTranslation();
  const { colors } = useTheme();
  return (
    <>
      <View style={styles.row}>
        <AppImage source={AI_ICONS.ANSWER_LOADING} style={styles.picture} />
        <ShimmerText text={text || getTranslation('agent:chatting')} />
      </View>
      {isInstruction && (
        <View style={styles.outlook}>
          <Text style={[styles.hint, { color: colors.TEXT.SECONDARY }]}>
            {getTranslation('agent:agentchat.instructionWaitHint')}
          </Text>
          {BARS.map((bar) => (
            <View key={bar.backgroundColor} style={[styles.bar, bar]} />
          ))}
        </View>
      )}
    </>
  );
}

/**
 * The colour doubles as the React key, so no two bars may share one. Unlike the hint's, these
 * colours don't follow the theme.
 */
const BARS = [
  { width: '95%', backgroundColor: '#f9faf7' },
  { width: '83%', backgroundColor: '#fbfbfb' },
  { width: '71%', backgroundColor: '#fcfcfc' },
] as const;

/**
 * The outlook's left margin of 32 is the picture's 24 plus the gap of 8, which lines the hint up
 * with the text. Its top margin of -8 halves the 16 below the row.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8, marginBottom: 16 },
  picture: { width: 24, height: 24 },
  outlook: { marginLeft: 32, marginTop: -8, marginBottom: 16, gap: 12 },
  hint: { fontSize: 14, lineHeight: 20 },
  bar: { height: 16, borderRadius: 8 },
});
