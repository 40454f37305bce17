import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import { Skeleton } from '@/ui/loading/Skeleton';
import { AppImage } from '@/ui/media/AppImage';
import { AI_ICONS } from '@/ui/theme/Images';
import { useTheme } from '@/ui/theme/ThemeContext';

/** The shape of a chart while it loads: the card of the person over the table of the pillars. */
export function AiReportBasicSkeleton() {
  const { getTranslation } = useTranslation();
  const { colors, isDarkMode } = useTheme();
  const { BACKGROUND, SKELETON } = colors;
  return (
    <View
      accessible
      accessibilityRole="progressbar"
      accessibilityLabel={getTranslation('global:loading')}
      style={[styles.container, { backgroundColor: BACKGROUND.QUATERNARY }]}
    >
      <View style={[styles.block, { backgroundColor: BACKGROUND.QUINARY }]}>
        <View style={styles.person}>
          <AppImage source={AI_ICONS.BG_1} style={styles.ground} />
          <AppImage
            source={isDarkMode ? AI_ICONS.DARK_MOUNTAIN : AI_ICONS.LIGHT_MOUNTAIN}
            style={styles.mountain}
          />
          <Skeleton style={styles.zodiac} />
          <Skeleton style={[styles.shape, { left: 88, top: 32, width: '15%', height: 14 }]} />
          <Skeleton style={[styles.shape, { left: 88, top: 50, width: '15%', height: 8 }]} />
          <Skeleton style={[styles.shape, { left: '4.3%', top: 92, width: '55%', height: 9 }]} />
          <Skeleton style={[styles.shape, { left: '4.3%', top: 110, width: '65%', height: 9 }]} />
        </View>
        <View style={{ height: 25, backgroundColor: SKELETON.VIEW }} />
        <View style={[styles.table, { borderColor: SKELETON.TABLE }]}>
          {ROWS.map((row) => (
            <View
              key={row}
              style={[
                { height: row === BRANCHES ? 94 : 42 },
                row % 2 === 1 && { backgroundColor: SKELETON.TABLE },
              ]}
            >
              <Skeleton
                style={[
                  styles.shape,
                  { left: '3.5%', top: row === BRANCHES ? 40 : 13, width: '7.2%', height: 13 },
                ]}
              />
              {row === BRANCHES ? (
                <>
                  {PILLARS.map((left) => (
                    <Skeleton
                      key={left}
                      style={[styles.shape, { left, top: 14, width: '7.2%', height: 13 }]}
                    />
                  ))}
                  <Skeleton style={[styles.shape, { left: '17.4%', top: 37, width: '78.7%', height: 47 }]} />
                </>
              ) : (
                <Skeleton style={[styles.shape, { left: '17.4%', top: 13, width: '78.7%', height: 13 }]} />
              )}
            </View>
          ))}
        </View>
      </View>
    </View>
  );
}

const PILLARS = ['17.4%', '40%', '63.5%', '86.8%'] as const;
const ROWS = [0, 1, 2, 3, 4, 5, 6];
/** They hold the hidden stems as well. */
const BRANCHES = 1;

const styles = StyleSheet.create({
  container: { marginTop: 12, padding: 16 },
  block: { borderRadius: 5, overflow: 'hidden' },
  person: { height: 135 },
  ground: { position: 'absolute', top: 44, left: 0, width: 120, height: 91 },
  mountain: { position: 'absolute', right: 0, bottom: 0, width: 160, height: 70 },
  zodiac: { position: 'absolute', left: 15, top: 18, width: 60, height: 60, borderRadius: 30 },
  shape: { position: 'absolute', borderRadius: 3 },
  table: { borderWidth: 1, borderTopWidth: 0, borderRadius: 5 },
});
