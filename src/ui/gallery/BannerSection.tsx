import { useTranslation } from '@/i18n/useTranslation';
import ScrollingText from '@/ui/paging/ScrollingText';
import Specimen from './Specimen';

export default function BannerSection() {
  const { getTranslation } = useTranslation();
  return (
    <>
      <Specimen title="Long text">
        <ScrollingText text={getTranslation('global:privacyAgreement.privacyContent')} />
      </Specimen>
      <Specimen title="Short text">
        <ScrollingText text={getTranslation('global:versionUpgrade.title')} />
      </Specimen>
    </>
  );
}
