// Settings that go in front of a chart's source, in the way that the diagram renderer reads them.

const INK = '#6b440d';

const frontMatter = (config: object) => `\n\n---\nconfig:\n${yaml(config, 1)}---\n\n`;

const yaml = (record: object, depth: number): string =>
  Object.entries(record)
    .map(([key, value]: [string, unknown]) => {
      const name = `${'  '.repeat(depth)}${key}:`;
      if (typeof value === 'object' && value !== null) return `${name}\n${yaml(value, depth + 1)}`;
      // A bare "#" would begin a comment.
      return `${name} ${typeof value === 'string' ? JSON.stringify(value) : String(value)}\n`;
    })
    .join('');

export const xyChartConfig = () =>
  frontMatter({
    xyChart: { width: 420, height: 300, titleFontSize: 16 },
    themeVariables: {
      xyChart: {
        titleColor: INK,
        yAxisLabelColor: INK,
        xAxisLabelColor: INK,
        yAxisTitleColor: INK,
        xAxisTitleColor: INK,
        xAxisTickColor: INK,
        xAxisLineColor: INK,
        yAxisTickColor: INK,
        yAxisLineColor: INK,
        plotColorPalette: INK,
        backgroundColor: 'transparent',
      },
    },
  });

export const radarChartConfig = () =>
  frontMatter({
    radar: {
      width: 200,
      height: 200,
      marginLeft: 32,
      marginBottom: 36,
      marginTop: 50,
      curveTension: 0,
      axisScaleFactor: 1,
      axisLabelFactor: 1.1,
    },
    theme: 'default',
    themeVariables: {
      fontSize: '12px',
      radar: { axisColor: '#ccc', curveOpacity: 0.4, legendFontSize: 0, legendBoxSize: 0 },
    },
    // The renderer draws the legend's boxes whatever their size.
    themeCSS: '[class^=radarLegendBox] { display: none }',
  });
