import { StyleSheet, View, type ImageRequireSource } from 'react-native';
import { AppImage } from '@/ui/media/AppImage';
import Images, { ASSET_COVERS, ZODIAC_ICONS } from '@/ui/theme/Images';
import Typography from '@/ui/theme/Typography';
import Specimen from './Specimen';

type Pictures = Record<string, ImageRequireSource>;

const { RELATION_MATCH, ...reports } = ASSET_COVERS;
const groups: Record<string, Pictures> = { ...Images, ASSET_COVERS: { ...reports, ...RELATION_MATCH } };

export default function ArtworkSection() {
  return (
    <>
      <Specimen title="The smallest size at which an animal must be known">
        <View style={styles.row}>
          {Object.entries(ZODIAC_ICONS).map(([key, source]) => (
            <AppImage key={key} source={source} accessibilityLabel={key} style={styles.small} />
          ))}
        </View>
      </Specimen>
      {Object.entries(groups).map(([name, pictures]) => (
        <Specimen key={name} title={name}>
          <View style={styles.row}>
            {Object.entries(pictures).map(([key, source]) => (
              <Exhibit key={key} name={key} source={source} />
            ))}
          </View>
        </Specimen>
      ))}
    </>
  );
}

function Exhibit({ name, source }: { name: string; source: ImageRequireSource }) {
  return (
    <View style={styles.exhibit}>
      <AppImage source={source} accessibilityLabel={name} contentFit="contain" style={styles.picture} />
      <Typography variant="b3" numberOfLines={1} color="TERTIARY">
        {name}
      </Typography>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 12 },
  small: { width: 24, height: 24 },
  exhibit: { width: 110, gap: 4 },
  picture: { width: 110, height: 96 },
});
