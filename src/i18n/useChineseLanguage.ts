import { useContext } from 'react';
import { LanguageContext } from './LanguageContext';

/** Chinese readers see BaZi terms as they are; everyone else sees their translations, in another layout. */
export function useChineseLanguage() {
  const { language } = useContext(LanguageContext);
  const isSimplifiedChinese = language === 'zh_cn';
  const isTraditionalChinese = language === 'zh_tw';
  return {
    language,
    isChinese: isSimplifiedChinese || isTraditionalChinese,
    isSimplifiedChinese,
    isTraditionalChinese,
  };
}
export default useChineseLanguage;
