import { useIsFocused } from 'expo-router';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { getSentenses } from '@/chat/engine/api/questions';
import { logFailure } from '@/core/logs/logFailure';
import { onAppReturn } from '@/core/util/onAppReturn';
import { useTranslation } from '@/i18n/useTranslation';

const LEAST_GAP_MS = 3000;
const AFTER_RETURN_MS = 500;

/** Keeps a question that the user might ask: a new one when the app comes back, and in another language. */
export function useSentencesRefresh() {
  const { language } = useTranslation();
  const isFocused = useIsFocused();
  const [quickQuestion, setQuickQuestion] = useState('');
  const [isLoading, setIsLoading] = useState(false);
  const run = useRef({ isRunning: false, lastStart: 0 });
  const shownLanguage = useRef(language);
  const wasFocused = useRef(false);

  const refreshSentences = async (): Promise<void> => {
    if (run.current.isRunning) return;
    const elapsed = Date.now() - run.current.lastStart;
    // A clock that was set back must not end the refreshing.
    if (elapsed >= 0 && elapsed < LEAST_GAP_MS) {
      const rest = LEAST_GAP_MS - elapsed;
      return console.log(`快捷问题刷新被限制，距离上次刷新仅 ${elapsed}ms，需要等待 ${rest}ms`);
    }
    run.current = { isRunning: true, lastStart: Date.now() };
    setIsLoading(true);
    try {
      const questions = (await getSentenses()).data?.results ?? [];
      const question = questions[Math.floor(Math.random() * questions.length)];
      if (question !== undefined) {
        setQuickQuestion(question);
        console.log('快捷问题刷新成功');
      }
    } catch (error) {
      logFailure('刷新快捷问题失败:', error);
    }
    run.current.isRunning = false;
    setIsLoading(false);
  };

  const refresh = useEffectEvent(() => void refreshSentences());
  useEffect(() => {
    if (!isFocused || wasFocused.current) return;
    wasFocused.current = true;
    refresh();
  }, [isFocused]);
  useEffect(() => {
    if (shownLanguage.current === language) return;
    shownLanguage.current = language;
    refresh();
  }, [language]);
  useEffect(() => onAppReturn(() => void setTimeout(() => refresh(), AFTER_RETURN_MS)), []);
  return { quickQuestion, isLoading, refreshSentences };
}
