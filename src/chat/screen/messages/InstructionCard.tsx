/*
 * Shows an offer to make something, with a hint and a button to start it. It keeps no state and
 * doesn't know what will be made: the parent supplies that through onGenerate.
 */
import { Image, StyleSheet, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import Button from '@/ui/controls/Button';
import { AI_ICONS } from '@/ui/theme/Images';
import { RADIUS, SHADOW, SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';

interface InstructionCardProps {
  /**
   * Also picks the colour of the button's label. The card doesn't lock itself after a press, so
   * the parent must set this while the making runs, or a second press would start it again.
   */
  disabled: boolean;
  onGenerate: () => void;
}

/** Something that the agent can make, if the user wants it. */
export function InstructionCard({ disabled, onGenerate }: InstructionCardProps) {
  const { getTranslation } = useTranslation();
  const { BACKGROUND, TEXT } = useTheme().colors;
  return (
    <View style={[styles.card, { backgroundColor: BACKGROUND.CARD_LIGHT }]}>
      <Image source={AI_ICONS.INCENSE} style={styles.picture} />
      <Typography variant="h4">{getTranslation('agent:agentchat.instructionTaskDefaultName')}</Typography>
      <Typography variant="b3" color="SECONDARY">
        {getTranslation('agent:agentchat.instructionWaitHint')}
      </Typography>
      <Button
        size="medium"
        disabled={disabled}
        onPress={onGenerate}
        style={styles.button}
        textStyle={{ color: disabled ? TEXT.TERTIARY : TEXT.QUATERNARY }}
      >
        {getTranslation('agent:agentchat.generateNow')}
      </Button>
    </View>
  );
}

/**
 * The picture is taken out of the flow and sits in the upper right corner, so it neither moves the
 * texts nor adds to the card's height.
 */
const styles = StyleSheet.create({
  card: {
    width: '100%',
    borderRadius: RADIUS.CONTROL,
    padding: SPACE.L,
    gap: SPACE.S,
    boxShadow: SHADOW.LOW,
  },
  picture: { position: 'absolute', top: 0, right: 0, width: 34, height: 34 },
  button: { alignSelf: 'center', marginTop: SPACE.S },
});
