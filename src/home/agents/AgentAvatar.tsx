import { StyleSheet, Text, View } from 'react-native';
import type { Agent } from '@/chat/engine/types';
import { AppImage } from '@/ui/media/AppImage';
import { RADIUS } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import { agentPictureKey } from './agentPictureKey';

interface AgentAvatarProps {
  agent: Agent | null | undefined;
  /** Its first letter stands in for a missing picture. */
  fallback: string;
  size: number;
}

export function AgentAvatar({ agent, fallback, size }: AgentAvatarProps) {
  const { BACKGROUND, BORDER, TEXT } = useTheme().colors;
  const circle = [styles.circle, { width: size, height: size }];
  if (agent?.avatar) {
    const key = agentPictureKey('agent-avatar', agent, agent.avatar);
    return <AppImage source={agent.avatar} cacheKey={key} contentFit="cover" style={circle} />;
  }
  return (
    <View
      aria-hidden
      style={[circle, styles.letter, { borderColor: BORDER.PRIMARY, backgroundColor: BACKGROUND.QUINARY }]}
    >
      <Text
        allowFontScaling={false}
        style={{ fontSize: size * 0.45, lineHeight: size * 0.6, color: TEXT.QUATERNARY }}
      >
        {[...fallback][0]}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  circle: { borderRadius: RADIUS.PILL },
  letter: { borderWidth: 1, alignItems: 'center', justifyContent: 'center' },
});
