/*
 * Draws the menu button of the dashboard's header together with the two dialogs its entries can
 * open. Picking an entry hands back its value, and the run function stored with that entry does
 * the work. Editing and sharing go straight to callbacks of the page, saving starts the download
 * flow, and deleting first asks for confirmation. Whether that question is open is the only state
 * held here; the download dialog is driven by what useReportDownload returns.
 */
import Download from 'lucide-react-native/icons/download';
import Menu from 'lucide-react-native/icons/menu';
import Pencil from 'lucide-react-native/icons/pencil';
import Share from 'lucide-react-native/icons/share';
import Trash2 from 'lucide-react-native/icons/trash-2';
import UserPlus from 'lucide-react-native/icons/user-plus';
import { useState } from 'react';
import { PAGE_NAME, TRACKING_EVENTS, type TrackingEvent } from '@/analytics/TrackingEvents';
import { useEventTracking } from '@/analytics/useTracking';
import { downloadFileWithProgress } from '@/creations/share/downloadFileWithProgress';
import { useTranslation } from '@/i18n/useTranslation';
import { temporaryFiles } from '@/platform/temporaryFiles';
import type { Profile } from '@/profiles/types';
import DeleteModal from '@/ui/overlay/DeleteModal';
import Dropdown, { type DropdownItem } from '@/ui/overlay/Dropdown';
import { useTheme } from '@/ui/theme/ThemeContext';
import type { DownloadFile } from '../reports/ReportDownload';
import { ReportDownloadDialog } from '../reports/ReportDownloadDialog';
import type { Report } from '../reports/types';
import { useReportDownload } from '../reports/useReportDownload';
import { deleteShownProfile, setAsSelf, type GetProfileInfo } from './ownProfile';

/** What was saved or shared needs no second copy. */
const saveFile: DownloadFile = async (request) => {
  const { localUri, saved } = await downloadFileWithProgress(request);
  // Runs whatever saved says, and comes second because localUri is known only from the result of
  // the download. Only the flag goes back to the download flow, not the path, which is given up
  // here.
  await temporaryFiles.release(localUri);
  return { saved };
};

interface DashboardHeaderRightProps {
  /** Nothing as long as nobody knows them. */
  details: Profile | null;
  /**
   * The id that deleting and setting as self act on. It is separate from details, which may be
   * null or belong to another id; editing is disabled in both cases.
   */
  effectiveProfileId: string | null;
  reportsDetails: readonly Report[];
  /** There may be reports, but nobody knows yet. */
  areReportsAwaited: boolean;
  getProfileInfo: GetProfileInfo;
  onDetailsChange: (details: Profile) => void;
  onEditProfile: () => void;
  /**
   * Called only once deleteShownProfile has resolved to a truthy value.
   */
  onDeleted: () => void;
  /** Only while the chart can be shared. */
  onShareBasicInfo?: () => Promise<void>;
  sharingBasicInfo?: boolean;
}

/** What can be done with the profile of the page. */
export function DashboardHeaderRight({
  details,
  effectiveProfileId,
  reportsDetails,
  areReportsAwaited,
  getProfileInfo,
  onDetailsChange,
  onEditProfile,
  onDeleted,
  onShareBasicInfo,
  sharingBasicInfo = false,
}: DashboardHeaderRightProps) {
  const { getTranslation, language } = useTranslation();
  const { TEXT } = useTheme().colors;
  const { trackEvent } = useEventTracking();
  const track = (event: TrackingEvent) => trackEvent(event, { page: PAGE_NAME.AI_REPORTS_DASHBOARD });
  const [isAsking, setIsAsking] = useState(false);
  const download = useReportDownload({
    details,
    reportsDetails,
    language,
    downloadFile: saveFile,
  });

  const icon = { size: 16, color: TEXT.MENU_LABEL };
  // Each entry carries its action beside what the dropdown shows, and onValueChange finds it by
  // value, so the values must stay unique. Delete has to remain last in this list, because a later
  // step inserts relative to the end.
  const items: (DropdownItem & { run: () => void })[] = [
    {
      value: 'editProfile',
      label: getTranslation('dashboard:editInfo.title'),
      icon: <Pencil {...icon} />,
      disabled: !details || details.id !== effectiveProfileId,
      run: onEditProfile,
    },
    {
      value: 'save',
      label: getTranslation('dashboard:tool.save'),
      icon: <Download {...icon} />,
      disabled: areReportsAwaited,
      run: download.startDownloadFlow,
    },
    {
      value: 'delete',
      label: getTranslation('dashboard:tool.delete'),
      icon: <Trash2 {...icon} />,
      // Deletes nothing yet: it opens the question, and the request is made in confirmModal.
      run: () => {
        setIsAsking(true);
        track(TRACKING_EVENTS.BOARD_CLICK_DELETE_REPORT);
      },
    },
  ];
  if (onShareBasicInfo) {
    // Goes to the front, so sharing comes before editing when the page offers it.
    items.unshift({
      value: 'shareBasicInfo',
      label: getTranslation('dashboard:basicInfoShare.title'),
      icon: <Share {...icon} />,
      disabled: sharingBasicInfo,
      run: () => void onShareBasicInfo(),
    });
  }
  if (details && !details.isDefault) {
    // Inserts before the last entry and removes none: edit, save, delete becomes edit, save,
    // setAsSelf, delete. A profile that is the default already doesn't get this entry, nor does
    // one whose details are still null.
    items.splice(-1, 0, {
      value: 'setAsSelf',
      label: getTranslation('dashboard:tool.setAsSelf'),
      icon: <UserPlus {...icon} />,
      run: () => void setAsSelf(effectiveProfileId, getProfileInfo, onDetailsChange),
    });
  }

  return (
    <>
      <Dropdown
        label={<Menu size={20} color={TEXT.PRIMARY} />}
        accessibilityLabel={getTranslation('newHome:more')}
        items={items}
        onValueChange={(value) => items.find((item) => item.value === value)?.run()}
      />
      <DeleteModal
        visible={isAsking}
        label={getTranslation('dashboard:operation.deleteReport')}
        closeModal={() => {
          track(TRACKING_EVENTS.BOARD_CLICK_DELETE_CANCEL);
          setIsAsking(false);
        }}
        confirmModal={async () => {
          if (!effectiveProfileId) return;
          // Gone before the request is sent: nobody can ask for it twice.
          setIsAsking(false);
          track(TRACKING_EVENTS.BOARD_CLICK_DELETE_CONFIRM);
          if (await deleteShownProfile(effectiveProfileId, details)) onDeleted();
        }}
      />
      <ReportDownloadDialog
        visible={download.openDownloadConfirmDialog}
        step={download.downloadStep}
        progress={download.downloadProgress}
        bytes={download.downloadBytes}
        onClose={download.closeDownloadDialog}
        onDownload={download.startFileDownload}
        onRetry={download.retryDownload}
      />
    </>
  );
}
