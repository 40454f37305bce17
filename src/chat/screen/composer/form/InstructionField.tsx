/*
 * Turns one component of an instruction form into its heading and inputs. It works out the title
 * and the slot keys once, then picks the inputs by the component's type and hands them the same
 * shared props.
 */
import { View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import Typography from '@/ui/theme/Typography';
import type { InstructionComponent } from '../../../engine/types';
import type { InstructionForm } from './InstructionForm';
import { OptionChips } from './OptionChips';
import { ProfileSlots } from './ProfileSlots';
import { getInstructionRenderCount, getSlotTitle, slotKeysOf, type SlotProfile } from './slots';
import type { SlotUploads } from './SlotUploads';
import { TextSlots } from './TextSlots';
import { UploadSlots } from './UploadSlots';

interface InstructionFieldProps {
  component: InstructionComponent;
  /** Its key among the others. */
  name: string;
  /**
   * Centres the heading when this is the only field.
   */
  isAlone: boolean;
  form: InstructionForm;
  defaultProfile: SlotProfile | undefined;
  /**
   * Passed on to the upload slots alone.
   */
  uploads: SlotUploads;
}

/** What every kind of field gets. */
export interface SlotsProps {
  component: InstructionComponent;
  form: InstructionForm;
  slots: readonly string[];
  title: string;
  isAlone: boolean;
}

/** One field of the form, with its heading. A kind that this version doesn't know stays empty. */
export function InstructionField({
  component,
  name,
  defaultProfile,
  uploads,
  ...props
}: InstructionFieldProps) {
  const { language } = useTranslation();
  const title = getSlotTitle(component, language);
  // One key for each time the component is to be repeated, derived from `name`, so names must
  // differ between the fields of a form.
  const slots = slotKeysOf(name, getInstructionRenderCount(component));
  const shared: SlotsProps = { component, slots, title, ...props };
  // Returns early, since the profile slots get the title themselves; the heading below would be a
  // second one.
  if (component.type === 'PROFILE_SELECTOR') {
    return <ProfileSlots {...shared} name={name} defaultProfile={defaultProfile} />;
  }
  return (
    <View style={{ gap: 10 }}>
      {title !== '' && (
        <Typography variant="h6" color="PRIMARY" style={props.isAlone && { textAlign: 'center' }}>
          {title}
        </Typography>
      )}
      <Slots {...shared} uploads={uploads} />
    </View>
  );
}

/**
 * Takes `uploads` out of the props, so that the other kinds don't receive it.
 */
function Slots({ uploads, ...props }: SlotsProps & { uploads: SlotUploads }) {
  switch (props.component.type) {
    case 'FILE_SELECTOR':
    case 'IMAGE_SELECTOR':
      return <UploadSlots {...props} uploads={uploads} />;
    case 'OPTION':
      return <OptionChips {...props} />;
    case 'TEXTINPUT':
    case 'TEXTAREA':
      return <TextSlots {...props} />;
    // Only the inputs are missing then; a heading above is still drawn if there is a title.
    default:
      return null;
  }
}
