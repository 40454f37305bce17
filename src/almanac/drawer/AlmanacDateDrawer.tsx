import { useState } from 'react';
import type { LanguageEnum } from '@/i18n/languages';
import ModalHeader from '@/ui/overlay/ModalHeader';
import SmoothBottomSheet from '@/ui/overlay/SmoothBottomSheet';
import { isSameAlmanacDate, type AlmanacDate } from '../engine';
import { useAlmanacText } from '../useAlmanacText';
import { DateChoice } from './DateChoice';
import type { CalendarTab } from './dateDraft';

interface AlmanacDateDrawerProps {
  visible: boolean;
  /** The date that the almanac shows. */
  value: AlmanacDate;
  locale: LanguageEnum;
  onRequestClose: () => void;
  onConfirm: (date: AlmanacDate) => void;
}

/** The sheet in which a date is chosen, Gregorian or lunar. */
export function AlmanacDateDrawer({
  visible,
  value,
  locale,
  onRequestClose,
  onConfirm,
}: AlmanacDateDrawerProps) {
  const { text } = useAlmanacText(locale);
  const [tab, setTab] = useState<CalendarTab>('solar');
  return (
    <SmoothBottomSheet
      visible={visible}
      onRequestClose={onRequestClose}
      maxHeight="88%"
      scrollableContent={false}
      header={<ModalHeader variant="sheet" title={text('datePicker.title')} />}
    >
      <DateChoice
        key={useRound(visible, value, locale)}
        value={value}
        language={locale}
        tab={tab}
        onChangeTab={setTab}
        onConfirm={(date) => {
          onConfirm(date);
          onRequestClose();
        }}
      />
    </SmoothBottomSheet>
  );
}

/** Rises with each opening, and when the date or the language changes while it is open: the choice then begins anew. */
function useRound(visible: boolean, value: AlmanacDate, locale: LanguageEnum): number {
  const [last, setLast] = useState({ visible: false, value, locale, round: 0 });
  const isSame = last.visible === visible && last.locale === locale && isSameAlmanacDate(last.value, value);
  if (!isSame) setLast({ visible, value, locale, round: last.round + (visible ? 1 : 0) });
  return last.round;
}
