import { Redirect } from 'expo-router';
import type { ComponentType } from 'react';

const Home = () => <Redirect href="/" />;

// As with the gallery: only `require` behind the condition keeps it out of what people install on their phones.
// eslint-disable-next-line @typescript-eslint/no-require-imports
const Texts: ComponentType = __DEV__ ? require('@/rich-text/gallery/TextGallery').default : Home;

export default Texts;
