import { create } from 'zustand';

interface BootstrapStore {
  /** The splash screen has done its work: from now on there are screens to go to. */
  preprocessingComplete: boolean;
  setPreprocessingComplete(value: boolean): void;
}

export const useBootstrapStore = create<BootstrapStore>()((set) => ({
  preprocessingComplete: false,
  setPreprocessingComplete: (preprocessingComplete) => set({ preprocessingComplete }),
}));
