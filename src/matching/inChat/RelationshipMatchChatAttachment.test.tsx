/*
 * Renders the card from both of its sources: data passed in as props, and data fetched by asset
 * id. The first test proves that complete props cause no request, the second that cards with the
 * same id wait for one answer together.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { apiService } from '@/core/http/ApiService';
import { PhoneScreen } from '@/testing/PhoneScreen';
import { RelationshipMatchChatAttachment } from './RelationshipMatchChatAttachment';

const post = jest.spyOn(apiService.getHttpClient(), 'post');

const lan = {
  profileId: '1',
  profileName: ' Lan ',
  role: 'father',
  roleLabel: 'Papa',
  zodiac: '虎',
  gender: 1,
  birthYear: 1990,
};
/**
 * With its slashes and single digits this birthday is expected as 2015-03-07, whereas the other
 * person has only a year.
 */
const bo = {
  profileId: '2',
  profileName: 'Bo',
  role: 'son',
  roleLabel: 'son',
  zodiac: '龙',
  gender: 1,
  birthday: '2015/3/7',
};
const data = {
  assetType: 'RELATION_MATCH',
  analysisMode: 'single_pair',
  locale: 'en',
  title: 'Lan × Bo',
  subTitle: '',
  relationType: 'family',
  relationLabel: '',
  generatedAt: '2027-01-01',
  participants: [lan, bo],
  profileIds: ['1', '2'],
  basicCompatibilitySignals: {},
};

it('says what it is given, and asks for nothing more', async () => {
  const onPress = jest.fn();
  await render(
    <PhoneScreen>
      <RelationshipMatchChatAttachment
        assetId="given"
        relationType="family"
        participants={[lan, bo]}
        onPress={onPress}
      />
    </PhoneScreen>,
  );
  // Each \S+ skips whatever precedes the last part of a translated text. The name appears without
  // its outer spaces, and the role comes from role, not from the label "Papa".
  const label = /chatCardTitle\. \S+family\. Lan, \S+father, \S+男, 1990\. Bo, \S+son, \S+男, 2015-03-07$/;
  await fireEvent.press(screen.getByRole('button', { name: label }));
  expect(onPress).toHaveBeenCalledTimes(1);
  expect(post).not.toHaveBeenCalled();
});

it('shares one request among many cards of a match', async () => {
  const asset = { id: 'shared', type: 'RELATION_MATCH', data };
  // Replaced as soon as the promise below is built, so the test decides when the answer comes:
  // after all five cards have mounted.
  let answer = (_body: object) => {};
  post.mockReturnValue(new Promise((resolve) => (answer = (body) => resolve({ data: body } as never))));
  await render(
    <PhoneScreen>
      {Array.from({ length: 5 }, (_, index) => (
        <RelationshipMatchChatAttachment key={index} assetId=" shared " onRemove={() => {}} />
      ))}
    </PhoneScreen>,
  );
  await act(async () => answer({ code: 1, data: { results: [asset] } }));
  // One line for the father on each card, although the id was passed with spaces around it.
  expect(screen.getAllByText(/father · \S+男 · 1990$/)).toHaveLength(5);
  expect(post).toHaveBeenCalledTimes(1);
});
