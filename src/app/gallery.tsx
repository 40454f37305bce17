import { Redirect } from 'expo-router';
import type { ComponentType } from 'react';

const Home = () => <Redirect href="/" />;

// The bundler leaves the gallery out of production builds only while `require` itself stands behind the condition.
// eslint-disable-next-line @typescript-eslint/no-require-imports
const Gallery: ComponentType = __DEV__ ? require('@/ui/gallery/Gallery').default : Home;

export default Gallery;
