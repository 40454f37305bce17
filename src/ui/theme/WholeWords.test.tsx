import { render, screen } from '@testing-library/react-native';
import { WholeWords } from './WholeWords';

test('a long word shrinks by itself, and whatever has none wraps as a whole', () => {
  render(
    <>
      <WholeWords>Pomegranate Wood</WholeWords>
      <WholeWords>建国記念の日の振替休日</WholeWords>
    </>,
  );
  expect(screen.getByText('Pomegranate').props).toMatchObject({
    adjustsFontSizeToFit: true,
    numberOfLines: 1,
  });
  screen.getByText('Wood');
  expect(screen.getByText('建国記念の日の振替休日').props.numberOfLines).toBeUndefined();
});
