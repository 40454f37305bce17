// Before the router: it loads the screens, which then keep the texts that they found.
import '@/platform/fixedFontScale';
import '@/platform/lastLines';
import '@/platform/ownFont';
import 'expo-router/entry';
