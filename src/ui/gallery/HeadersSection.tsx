import Ellipsis from 'lucide-react-native/icons/ellipsis';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import NativePressable from '@/ui/controls/NativePressable';
import ScreenHeader from '@/ui/controls/ScreenHeader';
import Specimen from './Specimen';

export default function HeadersSection() {
  const { getTranslation } = useTranslation();
  const short = getTranslation('global:versionUpgrade.title');
  const long = `${getTranslation('dashboard:yinyang.guideDes.analysis.title')} ${short}`;
  const right = (
    <NativePressable accessibilityLabel={getTranslation('global:buttons.save')} style={styles.right}>
      <Ellipsis size={22} color="#222222" />
    </NativePressable>
  );
  const stay = () => {};

  return (
    <>
      <Specimen isFullWidth title="Centred">
        <ScreenHeader title={short} onBack={stay} right={right} />
      </Specimen>
      <Specimen isFullWidth title="Centred, without a back button">
        <ScreenHeader title={short} showBack={false} />
      </Specimen>
      <Specimen isFullWidth title="Left">
        <ScreenHeader title={short} align="left" onBack={stay} right={right} backgroundColor="#F9F5F0" />
      </Specimen>
      <Specimen isFullWidth title="Long title, cut">
        <ScreenHeader title={long} onBack={stay} right={right} />
      </Specimen>
      <Specimen isFullWidth title="Long title, wrapped">
        <View style={styles.narrow}>
          <ScreenHeader title={long} allowTitleWrap onBack={stay} right={right} />
        </View>
      </Specimen>
    </>
  );
}

const styles = StyleSheet.create({
  right: { width: 44, height: 44, alignItems: 'flex-end', justifyContent: 'center' },
  narrow: { maxWidth: 358 },
});
