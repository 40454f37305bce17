/*
 * Shows the lucky colours, directions and numbers of one of the five elements in a dialog that its
 * parent opens and closes. The element's Chinese name does two jobs: it is the translation key of
 * the title and the key under which elementLuck finds the data. The Chinese names in that data are
 * then translated in turn, one row for each kind of luck. The accent that comes with the data ties
 * the compass, the direction text and the number rings together.
 */
import CompassIcon from 'lucide-react-native/icons/compass';
import Hash from 'lucide-react-native/icons/hash';
import PaintBucket from 'lucide-react-native/icons/paint-bucket';
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import Svg, { Circle, Text as SvgText } from 'react-native-svg';
import { useTranslation } from '@/i18n/useTranslation';
import MarkdownCustom, { TextEnum } from '@/rich-text/MarkdownCustom';
import MessageDialog, { MessageDialogBody } from '@/ui/overlay/MessageDialog';
import NoScrollBarScrollView from '@/ui/paging/NoScrollBarScrollView';
import { elementLuck } from './elementLuck';

interface XiYongShenDialogProps {
  wuxing: string;
  openModal: boolean;
  /**
   * Called here with false only; opening is up to the parent.
   */
  setOpenModal: (open: boolean) => void;
}

/** What an element brings luck with. */
export function XiYongShenDialog({ wuxing, openModal, setOpenModal }: XiYongShenDialogProps) {
  const { getTranslation } = useTranslation();
  // The Chinese terms are the last part of the key, so a new colour or direction in elementLuck
  // needs an entry under dashboard:xiYongShen in each language.
  const text = (name: string) => getTranslation(`dashboard:xiYongShen.${name}`);
  // Undefined for a text that is no element. The dialog then gets a title but no body, since
  // everything below hangs on this value.
  const luck = elementLuck(wuxing);
  return (
    <MessageDialog
      visible={openModal}
      onVisibleChange={() => setOpenModal(false)}
      explainTitle={text(wuxing)}
      explain={
        luck && (
          <MessageDialogBody>
            <NoScrollBarScrollView horizontal>
              <View style={styles.rows}>
                <Row icon={<PaintBucket size={20} color="#000000" />} label={text('颜色')}>
                  {luck.colours.map(({ name, value }) => (
                    <View
                      key={name}
                      style={[styles.colour, value !== ON_WHITE && { backgroundColor: value }]}
                    >
                      <Body color={value === ON_WHITE ? '#000000' : '#FFFFFF'}>{text(name)}</Body>
                    </View>
                  ))}
                </Row>
                <Row icon={<CompassIcon size={20} color="#000000" />} label={text('方位')}>
                  <Compass direction={luck.directions[0]} color={luck.accent} />
                  <View style={styles.direction}>
                    <Body color={luck.accent}>{luck.directions.map(text).join('、')}</Body>
                  </View>
                </Row>
                <Row icon={<Hash size={20} color="#000000" />} label={text('数字')}>
                  {luck.numbers.map((number) => (
                    <View key={number} style={[styles.number, { borderColor: luck.accent }]}>
                      <Text style={[styles.digit, { color: luck.accent }]}>{number}</Text>
                    </View>
                  ))}
                </Row>
              </View>
            </NoScrollBarScrollView>
          </MessageDialogBody>
        )
      }
    />
  );
}

/** White letters would vanish on it, and it on the ground. */
const ON_WHITE = '#f8fafc';

/**
 * The fixed label width lets the contents of the three rows begin at the same place. Where the map
 * has no entry for the language, width is undefined and the label takes the room of its text.
 */
function Row({ icon, label, children }: { icon: ReactNode; label: string; children: ReactNode }) {
  const { language } = useTranslation();
  return (
    <View style={styles.row}>
      {icon}
      <View style={[styles.label, { width: LABEL_WIDTHS.get(language) }]}>
        <Body>{label}</Body>
      </View>
      {children}
    </View>
  );
}

/** In the other languages a label is as wide as its text. */
const LABEL_WIDTHS = new Map<string, number>([
  ['en', 66],
  ['ja', 32],
]);

/**
 * Takes a plain string, because the markdown component is handed text and not nested elements.
 */
const Body = ({ children, color }: { children: string; color?: string }) => (
  <MarkdownCustom type={TextEnum.Body_medium} color={color}>
    {children}
  </MarkdownCustom>
);

/**
 * Places in the 100 by 100 view box of the compass, whose centre is (50, 50). The centre has no
 * letter here: it is shown by the small inner circle.
 */
const LETTERS = [
  { letter: 'N', x: 50, y: 22 },
  { letter: 'S', x: 50, y: 86 },
  { letter: 'W', x: 18, y: 55 },
  { letter: 'E', x: 82, y: 55 },
];

/**
 * The keys must match the directions in elementLuck letter for letter. Both names for the middle
 * give C, which is no letter of LETTERS and so lights the inner circle instead.
 */
const LETTER_OF: Readonly<Record<string, string>> = {
  东方: 'E',
  南方: 'S',
  西方: 'W',
  北方: 'N',
  中央: 'C',
  本地: 'C',
};

/**
 * Hidden from screen readers, as the same direction stands in words beside it. For 南方 the S is
 * bold and in the accent colour, the other three letters are grey and the inner circle stays
 * hollow. For 中央 all four letters are grey and the inner circle is tinted.
 */
function Compass({ direction = '', color }: { direction?: string; color: string }) {
  // A missing or unknown direction gives undefined, which equals neither C nor a letter, so the
  // compass is drawn with nothing lit.
  const lit = LETTER_OF[direction];
  return (
    <Svg aria-hidden width={48} height={48} viewBox="0 0 100 100">
      <Circle cx={50} cy={50} r={48} fill="#ffffff" stroke="#e5e7eb" strokeWidth={2} />
      {lit === 'C' ? (
        <Circle cx={50} cy={50} r={12} fill={color} fillOpacity={0.2} />
      ) : (
        <Circle cx={50} cy={50} r={12} fill="#ffffff" stroke="#e5e7eb" strokeWidth={1.5} />
      )}
      {LETTERS.map(({ letter, x, y }) => (
        <SvgText
          key={letter}
          x={x}
          y={y}
          fontSize={16}
          textAnchor="middle"
          alignmentBaseline="central"
          fontWeight={letter === lit ? 'bold' : 'normal'}
          fill={letter === lit ? color : '#9ca3af'}
        >
          {letter}
        </SvgText>
      ))}
    </Svg>
  );
}

/**
 * The number rings are circles because their radius of 22 is half of their side of 44; change
 * these together.
 */
const styles = StyleSheet.create({
  rows: { gap: 24 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  label: { marginRight: 24 },
  colour: { borderRadius: 16, paddingHorizontal: 12 },
  direction: { marginLeft: 8 },
  number: {
    width: 44,
    height: 44,
    borderRadius: 22,
    borderWidth: 2,
    alignItems: 'center',
    justifyContent: 'center',
  },
  digit: { fontSize: 20 },
});
