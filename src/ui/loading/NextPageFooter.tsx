import { useState, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import ListLoadingFooter from './ListLoadingFooter';

interface NextPageFooterProps {
  /** The next page is on its way. */
  isLoading: boolean;
  /** Stands there the rest of the time. */
  children?: ReactNode;
}

/**
 * The foot of a list that comes page by page. Once a page was asked for, it keeps its height: a list that grows or shrinks
 * tells of its end again, and would ask without pause for a page that can't be had.
 */
export function NextPageFooter({ isLoading, children }: NextPageFooterProps) {
  const [hasAsked, setHasAsked] = useState(isLoading);
  if (isLoading && !hasAsked) setHasAsked(true);
  return <View style={hasAsked && styles.room}>{isLoading ? <ListLoadingFooter /> : children}</View>;
}

const styles = StyleSheet.create({ room: { minHeight: 48, justifyContent: 'center' } });
