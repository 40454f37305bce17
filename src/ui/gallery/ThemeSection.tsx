import { StyleSheet, View } from 'react-native';
import { MARKDOWNHTML, type ThemeColors } from '@/ui/theme/Colors';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';
import Specimen from './Specimen';

/** Every colour under the name that styles ask for. */
export default function ThemeSection() {
  const { colors } = useTheme();
  return (
    <>
      {Object.entries(colors).map(([group, tokens]) => (
        <Specimen key={group} title={group}>
          <View style={styles.swatches}>
            {leaves(tokens).map(([name, color]) => (
              <Swatch key={name} name={name} color={color} />
            ))}
          </View>
        </Specimen>
      ))}
      <Specimen title="Terms in rich text">
        <View style={styles.swatches}>
          {Object.entries(MARKDOWNHTML).map(([name, { color }]) => (
            <Swatch key={name} name={name.replace('text-', '')} color={color} />
          ))}
        </View>
      </Specimen>
    </>
  );
}

function Swatch({ name, color }: { name: string; color: string }) {
  const { colors } = useTheme();
  return (
    <View style={styles.swatch}>
      <View style={[styles.color, { backgroundColor: color, borderColor: colors.BORDER.SECONDARY }]} />
      <View style={styles.label}>
        <Typography variant="b3" color="PRIMARY">
          {name.replace(/[_.]/g, '$&\u200B')}
        </Typography>
        <Typography variant="b3" color="TERTIARY">
          {color}
        </Typography>
      </View>
    </View>
  );
}

type Tokens = { [name: string]: string | Tokens };

const leaves = (tokens: ThemeColors[keyof ThemeColors] | Tokens): [string, string][] =>
  Object.entries<string | Tokens>(tokens).flatMap(([name, value]): [string, string][] =>
    typeof value === 'string'
      ? [[name, value]]
      : leaves(value).map(([inner, color]): [string, string] => [`${name}.${inner}`, color]),
  );

const styles = StyleSheet.create({
  swatches: { flexDirection: 'row', flexWrap: 'wrap', gap: 12 },
  swatch: { width: 136, flexDirection: 'row', gap: 8 },
  color: { width: 32, height: 32, borderRadius: 8, borderWidth: StyleSheet.hairlineWidth },
  label: { flex: 1 },
});
