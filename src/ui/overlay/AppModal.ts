/** The app's modal windows and alerts. */
export { showAppModalAlert, type AppModalAlertButton, type AppModalAlertOptions } from './alertHost';
export { AppModalProvider } from './AppModalProvider';
export { AppModal as default } from './ModalSheet';
export { type AppModalProps } from './ModalFrame';
export { APP_MODAL } from './modalGeometry';
