/** Keeps what was made of the texts used last. */
export function rememberTexts<Result>(make: (text: string) => Result, limit = 120): (text: string) => Result {
  const results = new Map<string, Result>();
  return (text) => {
    const result = results.has(text) ? results.get(text)! : make(text);
    // A map keeps its order: the one used last stands at the end.
    results.delete(text);
    results.set(text, result);
    if (results.size > limit) results.delete(results.keys().next().value!);
    return result;
  };
}
