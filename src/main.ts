// Before the router: it loads the screens, which then keep what they found.
import '@/platform/coveredScreens';
import '@/platform/fixedFontScale';
import '@/platform/lastLines';
import '@/platform/ownFont';
import 'expo-router/entry';
