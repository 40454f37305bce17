import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import StackedSnapCarousel from '@/ui/paging/SnapCarouselCards';
import Typography from '@/ui/theme/Typography';
import Specimen from './Specimen';

const COLORS = ['#F7D7A9', '#C9DDF0', '#CBE5AD', '#F8BEB5', '#DEC5E3'];

export default function CarouselSection() {
  const { getTranslation } = useTranslation();
  const [active, setActive] = useState(0);
  const [pressed, setPressed] = useState('none');
  const name = getTranslation('dashboard:tabs.fortuneYears');

  return (
    <>
      <Specimen isFullWidth title={`Own cards and a closing card. In front: ${active}. Pressed: ${pressed}`}>
        <StackedSnapCarousel
          data={COLORS.map((color, index) => ({ id: color, name: `${name} ${index}`, color }))}
          cardHeight={260}
          renderCard={(card) => (
            <View style={[styles.card, { backgroundColor: card.color }]}>
              <Typography variant="h4">{card.name}</Typography>
            </View>
          )}
          tailCard={
            <View style={[styles.card, styles.tail]}>
              <Typography variant="b2">{getTranslation('global:developing.subTitle')}</Typography>
            </View>
          }
          onActiveIndexChange={setActive}
          onCardPress={(card) => setPressed(card.name)}
        />
      </Specimen>
      <Specimen isFullWidth title="The carousel's own cards">
        <StackedSnapCarousel
          data={[
            { id: 'a', name },
            { id: 'b', name: getTranslation('dashboard:chat.header.selectTitle') },
          ]}
          cardHeight={260}
        />
      </Specimen>
      <Specimen isFullWidth title="A single card">
        <StackedSnapCarousel data={[{ id: 'a', name }]} cardHeight={160} />
      </Specimen>
      <Specimen isFullWidth title="Empty">
        <StackedSnapCarousel />
      </Specimen>
    </>
  );
}

const styles = StyleSheet.create({
  card: { width: 280, height: 260, borderRadius: 16, padding: 24, justifyContent: 'flex-end' },
  tail: { backgroundColor: '#FFFFFF', borderWidth: 1, borderColor: '#F7D7A9', justifyContent: 'center' },
});
