export const SHI_SHEN_CLASS = '__shishenColor';

/** Texts mark the ten god that they speak of. The mark becomes a class, which the renderer can paint. */
export const markShiShenSpans = (html: string): string =>
  html.replace(/<span\b[^<>]*>/gi, (tag) => {
    if (!MARK.test(tag)) return tag;
    const withClass = tag.replace(
      CLASS,
      (_, before: string, quote: string, names: string) =>
        `${before}${quote}${names} ${SHI_SHEN_CLASS}${quote}`,
    );
    return withClass === tag ? tag.replace(MARK, ` class="${SHI_SHEN_CLASS}"`) : withClass;
  });

const MARK = /\sdata-shishen\s*=\s*(["'])shishen\1/i;
const CLASS = /(\sclass\s*=\s*)(["'])(.*?)\2/i;
