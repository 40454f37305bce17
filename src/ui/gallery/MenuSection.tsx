import type { LucideIcon } from 'lucide-react-native';
import Clock from 'lucide-react-native/icons/clock';
import Ellipsis from 'lucide-react-native/icons/ellipsis';
import Share from 'lucide-react-native/icons/share';
import Trash2 from 'lucide-react-native/icons/trash-2';
import { useState } from 'react';
import { View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import Dropdown, { type DropdownItem } from '../overlay/Dropdown';
import { useTheme } from '../theme/ThemeContext';
import Specimen from './Specimen';

export default function MenuSection() {
  const { getTranslation } = useTranslation();
  const { colors } = useTheme();
  const [answers, setAnswers] = useState<string[]>([]);
  const icon = (Icon: LucideIcon) => <Icon size={16} color={colors.DROPDOWN.TEXT} />;
  const items = [
    { value: 'sort', label: getTranslation('main:historyOptions.desc1'), icon: icon(Clock) },
    { value: 'delete', label: getTranslation('main:historyOptions.desc2'), icon: icon(Trash2) },
    {
      value: 'share',
      label: getTranslation('global:versionUpgrade.featureTitle'),
      icon: icon(Share),
      disabled: true,
    },
  ];
  const many = Array.from({ length: 20 }, (_, index) => ({ value: `${index}`, label: `${index + 1}` }));
  const menu = (name: string, entries: DropdownItem[] = items) => (
    <Dropdown
      accessibilityLabel={name}
      label={<Ellipsis size={20} color={colors.ICON.PRIMARY} />}
      items={entries}
      maxHeight={240}
      onValueChange={(value) => setAnswers((before) => [...before, value || 'none'])}
    />
  );

  return (
    <Specimen title={`Dropdown. Chosen: ${answers.join(', ')}`}>
      <View style={{ flexDirection: 'row', justifyContent: 'space-between' }}>
        {menu('left')}
        {menu('middle', many)}
        {menu('right')}
      </View>
      <View style={{ marginTop: 420, alignItems: 'flex-end' }}>{menu('low')}</View>
    </Specimen>
  );
}
