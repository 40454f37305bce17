import { StyleSheet, View, type ViewStyle } from 'react-native';
import { PAPER } from '@/ui/theme/Colors';
import { RADIUS, SHADOW, SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';
import Specimen from './Specimen';

/** Spaces, corners and shadows under the names that styles ask for. */
export default function MeasuresSection() {
  return (
    <View style={styles.paper}>
      <Row title="SPACE" measures={SPACE} style={(width) => ({ width, height: SPACE.XL })} />
      <Row title="RADIUS" measures={RADIUS} style={(borderRadius) => ({ ...BOX, borderRadius })} />
      <Row
        title="SHADOW"
        measures={SHADOW}
        style={(boxShadow) => ({ ...BOX, borderRadius: RADIUS.CARD, boxShadow })}
      />
    </View>
  );
}

interface RowProps<Measure extends string | number> {
  title: string;
  measures: Readonly<Record<string, Measure>>;
  style: (measure: Measure) => ViewStyle;
}

function Row<Measure extends string | number>({ title, measures, style }: RowProps<Measure>) {
  const { colors } = useTheme();
  const isShadow = title === 'SHADOW';
  return (
    <Specimen title={title}>
      <View style={styles.row}>
        {Object.entries(measures).map(([name, measure]) => (
          <View key={name} style={styles.measure}>
            <View
              style={[
                { backgroundColor: isShadow ? colors.BACKGROUND.CARD : colors.THEME.PRIMARY },
                style(measure),
              ]}
            />
            <Typography variant="b3">{isShadow ? name : `${name} ${measure}`}</Typography>
          </View>
        ))}
      </View>
    </Specimen>
  );
}

const BOX = { width: 72, height: 56 };

const styles = StyleSheet.create({
  paper: { marginHorizontal: -SPACE.L, padding: SPACE.L, backgroundColor: PAPER },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'flex-end', gap: SPACE.XL },
  measure: { alignItems: 'center', gap: SPACE.M },
});
