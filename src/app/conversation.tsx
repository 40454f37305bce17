import { Redirect } from 'expo-router';
import type { ComponentType } from 'react';

const Home = () => <Redirect href="/" />;

// As with the gallery: only `require` behind the condition keeps it out of what people install on their phones.
// eslint-disable-next-line @typescript-eslint/no-require-imports
const Conversation: ComponentType = __DEV__ ? require('@/chat/gallery/ListGallery').default : Home;

export default Conversation;
