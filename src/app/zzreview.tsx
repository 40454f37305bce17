import { useRef, useState } from 'react';
import { ScrollView, Text, View } from 'react-native';
import BirthDatePicker, { type BirthDatePickerHandle } from '@/profiles/pickers/BirthDatePicker';
import GenderSelector from '@/profiles/pickers/GenderSelector';
import LocationAutocompleteInput from '@/profiles/places/LocationAutocompleteInput';
import type { BirthDateType, BirthDetails } from '@/profiles/types';

export default function Review() {
  const [details, setDetails] = useState<BirthDetails>({
    solar: { formatedTime: '' }, lunar: { formatedTime: '' }, bazi: { formatedSolarTime: '' },
    nickname: '', gender: 1, location: '', sect: false, autoSummer: true, autoSouth: false,
  });
  const [type, setType] = useState<BirthDateType>('solar');
  const ref = useRef<BirthDatePickerHandle>(null);
  return (
    <ScrollView contentContainerStyle={{ padding: 20, paddingTop: 60, gap: 20 }}>
      <BirthDatePicker ref={ref} details={details} onChangeDetails={setDetails} currentDateType={type} onUpdateDateType={setType} />
      <Text role="button" onPress={() => ref.current?.updateSolarTime({ year: 1760, month: 2, day: 3 })}>old</Text>
      <GenderSelector selectedGender={details.gender === 1 ? '男' : '女'} onSelectGender={(g) => setDetails({ ...details, gender: g === '男' ? 1 : 0 })} />
      <LocationAutocompleteInput value={details.location} onChangeText={(location) => setDetails({ ...details, location })} placeholder="Place" />
      <View style={{ height: 200 }} />
      <LocationAutocompleteInput dropdownMode="floating" accessibilityLabel="Floating" value={details.nickname} onChangeText={(nickname) => setDetails({ ...details, nickname })} placeholder="Floating" />
      <Text testID="json">{JSON.stringify({ ...details, type })}</Text>
      <View style={{ height: 900 }} />
    </ScrollView>
  );
}
