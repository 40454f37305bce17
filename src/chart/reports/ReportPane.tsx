import { useState, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import { ListState } from '@/ui/loading/ListState';
import ActionConfirmModal from '@/ui/overlay/ActionConfirmModal';
import { SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import { PartBoundary } from '@/ui/util/PartBoundary';
import { dressDiagrams } from './dressDiagrams';
import { chaptersOf } from './reportList';
import { ReportParagraphCard } from './ReportParagraphCard';
import { FixFailedReport, GenerateReport, GeneratingReport } from './ReportStates';
import type { Report, ReportFixRequest, ReportGenerateRequest, ReportParagraph } from './types';

/** What the page hands to each of its report views. */
export interface ReportViewProps {
  /** All reports of the profile. */
  reportDetails: readonly Report[];
  /** Tells the user of its failures itself. */
  onGenerateReport: (request: ReportGenerateRequest) => Promise<unknown>;
  onFixReport: (request: ReportFixRequest) => Promise<unknown>;
  /** It isn't known which reports there are. The page asks again by itself. */
  isIncomplete?: boolean;
}

interface ReportPaneProps extends Omit<ReportViewProps, 'reportDetails'> {
  report?: Report;
  /** Nobody has asked for a report of this kind yet. */
  isMissing?: boolean;
  /** What the button asks for, first and again. */
  first: ReportGenerateRequest;
  again: ReportGenerateRequest;
  /** The word on a failure stands on the ground of the cards. */
  hasFailureGround?: boolean;
  /** Draws the chapters otherwise than all at once. */
  renderParagraphs?: (paragraphs: readonly ReportParagraph[], onRegenerate: () => void) => ReactNode;
}

/** A report in the state that it is in: missing, being written, failed, or there to be read. */
export function ReportPane({
  report,
  isMissing = !report,
  first,
  again,
  hasFailureGround = true,
  onGenerateReport,
  onFixReport,
  isIncomplete,
  renderParagraphs,
}: ReportPaneProps) {
  const { getTranslation } = useTranslation();
  const { colors } = useTheme();
  const [isFixing, setIsFixing] = useState(false);
  const [isAsking, setIsAsking] = useState(false);
  const version = report?.version;

  const fix = async () => {
    if (!report?.id || !version?.id) return;
    setIsFixing(true);
    await onFixReport({ reportId: report.id, reportVersionId: version.id }).catch(() => undefined);
    setIsFixing(false);
  };

  if (version?.status === 'FAILED') {
    return (
      <FixFailedReport
        onPress={fix}
        isFixing={isFixing}
        containerStyle={hasFailureGround && { backgroundColor: colors.BACKGROUND.QUATERNARY }}
      />
    );
  }
  if (isMissing && isIncomplete) return <ListState isSmall state="failed" />;
  if (isMissing) return <GenerateReport onPress={() => onGenerateReport(first)} />;
  if (version?.status === 'PROCESSING') return <GeneratingReport />;
  const paragraphs = chaptersOf(version);
  if (!report || paragraphs.length === 0) return null;
  const onRegenerate = () => setIsAsking(true);
  return (
    <>
      <View style={styles.chapters}>
        {renderParagraphs?.(paragraphs, onRegenerate) ??
          paragraphs.map(({ title, text }, index) => (
            <PartBoundary key={index} resetKey={text}>
              <ReportParagraphCard
                title={title}
                text={dressDiagrams(report.type, index, text)}
                index={index}
                onRegenerate={onRegenerate}
                colors={colors}
              />
            </PartBoundary>
          ))}
      </View>
      <ActionConfirmModal
        visible={isAsking}
        title={getTranslation('dashboard:unlockReport.regBtn')}
        cancelText={getTranslation('global:buttons.cancel')}
        confirmText={getTranslation('global:buttons.confirm')}
        onCancel={() => setIsAsking(false)}
        onRequestClose={() => setIsAsking(false)}
        onConfirm={() => {
          void onGenerateReport(again);
          setIsAsking(false);
        }}
      />
    </>
  );
}

const styles = StyleSheet.create({ chapters: { paddingHorizontal: SPACE.M, paddingTop: SPACE.M } });
