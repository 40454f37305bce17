// Only for `import()`: see `routes`.
export const allRoutes = require.context('../app', true, /\.tsx$/);
