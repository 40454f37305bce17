module.exports = (api) => {
  api.cache(true);
  return {
    presets: ['babel-preset-expo'],
    // Jest runs scripts, not modules: it can't import later on.
    env: { test: { plugins: ['@babel/plugin-transform-dynamic-import'] } },
  };
};
