module.exports = (api) => {
  const isWeb = api.caller((caller) => caller?.platform === 'web');
  return {
    presets: [['babel-preset-expo', { worklets: !isWeb }]],
    // A phone runs animations on a thread of its own, and takes their code along as text. Browsers need none of it.
    plugins: isWeb ? [['react-native-worklets/plugin', { omitNativeOnlyData: true }]] : [],
    // Jest runs scripts, not modules: it can't import later on.
    env: { test: { plugins: ['@babel/plugin-transform-dynamic-import'] } },
  };
};
