import { useState } from 'react';
import { useTranslation } from '@/i18n/useTranslation';
import SearchInput from '@/ui/controls/SearchInput';
import Specimen from './Specimen';

export default function SearchSection() {
  const { getTranslation } = useTranslation();
  const placeholder = getTranslation('dashboard:chat.header.selectTitle');
  const [empty, setEmpty] = useState('');
  const [filled, setFilled] = useState(getTranslation('global:developing.subTitle').repeat(2));
  return (
    <>
      <Specimen title="Empty">
        <SearchInput value={empty} onChangeText={setEmpty} placeholder={placeholder} />
      </Specimen>
      <Specimen title="Filled">
        <SearchInput value={filled} onChangeText={setFilled} placeholder={placeholder} />
      </Specimen>
    </>
  );
}
