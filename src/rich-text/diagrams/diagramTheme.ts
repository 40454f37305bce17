const INK = '#6b440d';
const GOLD = '#c18542';
const PAPER = '#f4e8d5';

/** The colours of diagrams that bring none of their own: those of the app, in place of the renderer's lilac and lime. */
export const DIAGRAM_THEME = {
  theme: 'base',
  themeVariables: {
    fontFamily: 'system-ui, sans-serif',
    background: PAPER,
    textColor: INK,
    lineColor: '#806237',
    primaryColor: '#fffbf5',
    primaryBorderColor: GOLD,
    primaryTextColor: INK,
    secondaryColor: '#f7d7a9',
    tertiaryColor: '#f8f0e3',
    noteBkgColor: '#f7d7a9',
    noteBorderColor: GOLD,
    noteTextColor: INK,
    pie1: GOLD,
    pie2: '#8fae8b',
    pie3: '#e1b577',
    pie4: '#7d93b5',
    pie5: '#c9826b',
    pie6: '#b5a58e',
    pie7: '#a7c4a0',
    pie8: '#d9c7a3',
    pieOpacity: 1,
    pieStrokeColor: PAPER,
    pieOuterStrokeColor: PAPER,
    pieSectionTextColor: '#ffffff',
    pieTitleTextColor: INK,
    pieLegendTextColor: INK,
    // Curves of radar charts.
    cScale0: GOLD,
    cScale1: '#8fae8b',
    cScale2: '#7d93b5',
    xyChart: { backgroundColor: 'transparent', plotColorPalette: `${GOLD}, ${INK}, #8fae8b, #7d93b5` },
  },
};
