import { useState, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import ClassicButton from '@/ui/controls/ClassicButton';
import ContainedLoader from '@/ui/loading/ContainedLoader';
import Developing from '@/ui/loading/Developing';
import { EmptyState } from '@/ui/loading/EmptyState';
import FullScreenLoader from '@/ui/loading/FullScreenLoader';
import ListLoadingFooter from '@/ui/loading/ListLoadingFooter';
import { ListState } from '@/ui/loading/ListState';
import LoadingIndicator from '@/ui/loading/LoadingIndicator';
import ShimmerText from '@/ui/loading/ShimmerText';
import { Skeleton } from '@/ui/loading/Skeleton';
import { useLoadingDots } from '@/ui/loading/useLoadingDots';
import { AI_ICONS } from '@/ui/theme/Images';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';
import Specimen from './Specimen';

export default function LoadingSection() {
  const { getTranslation } = useTranslation();
  const waiting = getTranslation('agent:chatting');
  const { text } = useLoadingDots({ baseText: waiting.replace(/\.+$/, '') });
  return (
    <>
      <Specimen title="LoadingIndicator: 16, 24, 40; slower">
        <View style={styles.row}>
          <LoadingIndicator isLoading size={16} />
          <LoadingIndicator isLoading />
          <LoadingIndicator isLoading size={40} />
          <LoadingIndicator isLoading size={40} duration={3000} />
        </View>
      </Specimen>
      <Specimen title="ListLoadingFooter">
        <ListLoadingFooter />
      </Specimen>
      <Specimen title="ContainedLoader: the platform's, the app's, over a veil">
        <View style={styles.row}>
          <Card>
            <ContainedLoader isLoading />
          </Card>
          <Card>
            <Typography variant="b3" numberOfLines={1}>
              {getTranslation('global:developing.subTitle')}
            </Typography>
            <ContainedLoader isLoading useCustomIndicator size={30} overlayColor="rgba(255, 255, 255, 0.8)" />
          </Card>
        </View>
      </Specimen>
      <Specimen title="FullScreenLoader, for two seconds">
        <BlockedApp />
      </Specimen>
      <Specimen title="ShimmerText">
        <ShimmerText text={waiting} />
        <ShimmerText text={getTranslation('global:developing.subTitle')} textStyle={styles.large} />
      </Specimen>
      <Specimen title="useLoadingDots">
        <Typography variant="b2">{text}</Typography>
      </Specimen>
      <Specimen title="Skeleton">
        <Skeleton />
      </Specimen>
      <Specimen title="EmptyState">
        <EmptyState
          picture={AI_ICONS.HISTORY_EMPTY}
          title={getTranslation('me:memory.title')}
          text={getTranslation('main:saveHint')}
          action={{ label: getTranslation('global:login.btn'), onPress: () => {} }}
        />
      </Specimen>
      <Specimen title="ListState: loading, failed, empty; the last two small">
        <ListState state="loading" />
        <ListState state="failed" />
        <ListState state="empty" text={getTranslation('main:empty')} />
        <ListState isSmall state="failed" />
        <ListState isSmall state="empty" text={getTranslation('main:empty')} />
      </Specimen>
      <Specimen title="Developing">
        <View style={styles.screen}>
          <Developing />
        </View>
      </Specimen>
    </>
  );
}

function Card({ children }: { children: ReactNode }) {
  const { colors } = useTheme();
  return <View style={[styles.card, { backgroundColor: colors.BACKGROUND.QUINARY }]}>{children}</View>;
}

function BlockedApp() {
  const { getTranslation } = useTranslation();
  const [isLoading, setIsLoading] = useState(false);
  const block = () => {
    setIsLoading(true);
    setTimeout(() => setIsLoading(false), 2000);
  };
  return (
    <>
      <ClassicButton title={getTranslation('global:loading')} onPress={block} />
      <FullScreenLoader isLoading={isLoading} />
    </>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 16 },
  card: { width: 136, height: 96, borderRadius: 12, padding: 12, overflow: 'hidden' },
  large: { fontSize: 18, lineHeight: 26 },
  screen: { height: 320, borderRadius: 12, overflow: 'hidden' },
});
