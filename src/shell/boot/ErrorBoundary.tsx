import { Component, type ErrorInfo, type PropsWithChildren } from 'react';
import { Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';

import { appFirstFrame } from '@/core/launch/launchMarks';
import { reportError } from '@/core/report/report';

interface State {
  /** What was thrown, in a box: it may be nothing at all. */
  readonly caught: { readonly error: unknown } | null;
  readonly componentStack: string | null;
}

const NOTHING: State = { caught: null, componentStack: null };

/** A screen that fails takes neither the app down nor the way back to it. */
export class ErrorBoundary extends Component<PropsWithChildren, State> {
  override state = NOTHING;
  private readonly reset = () => this.setState(NOTHING);

  static getDerivedStateFromError(error: unknown): Partial<State> {
    return { caught: { error } };
  }

  override componentDidCatch(error: unknown, { componentStack = null }: ErrorInfo): void {
    this.setState({ componentStack });
    reportError(error, componentStack ? { componentStack } : {});
    console.error('[ErrorBoundary]', error instanceof Error ? error.message : error, componentStack);
  }

  override render() {
    const { caught, componentStack } = this.state;
    if (!caught) return this.props.children;
    return <ErrorPage error={caught.error} componentStack={componentStack} onRetry={this.reset} />;
  }
}

/** Short enough for a screenshot. */
function details(error: unknown, componentStack: string | null): string {
  const { message, stack } = error instanceof Error ? error : { message: String(error), stack: '' };
  const components = componentStack && `— component stack —${componentStack.slice(0, 1400)}`;
  return [message, components, (stack ?? '').slice(0, 600)].filter(Boolean).join('\n\n');
}

interface PageProps {
  error: unknown;
  componentStack: string | null;
  onRetry(): void;
}

/** Plain views and fixed words: translations, fonts or tokens may be what has failed. */
function ErrorPage({ error, componentStack, onRetry }: PageProps) {
  return (
    <View onLayout={appFirstFrame} style={styles.page}>
      <Text accessibilityRole="header" style={styles.title}>
        Something went wrong
      </Text>
      <Text style={styles.line}>
        The screen hit an error and was stopped before the app could crash. Please share this with the team.
      </Text>
      <ScrollView style={styles.box} contentContainerStyle={{ padding: 12 }}>
        <Text selectable style={styles.details}>
          {details(error, componentStack)}
        </Text>
      </ScrollView>
      <Pressable accessibilityRole="button" onPress={onRetry} style={styles.button}>
        <Text style={styles.label}>Try again</Text>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: '#0B0B0C', padding: 24, justifyContent: 'center' },
  title: { color: '#FFFFFF', fontSize: 22, fontWeight: '700', marginBottom: 8 },
  line: { color: '#A3A3A3', fontSize: 14, marginBottom: 16 },
  box: { flexGrow: 0, maxHeight: 220, backgroundColor: '#18181A', borderRadius: 12, marginBottom: 20 },
  details: { color: '#F87171', fontFamily: 'Courier', fontSize: 12 },
  button: {
    height: 52,
    borderRadius: 16,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#E30613',
  },
  label: { color: '#FFFFFF', fontSize: 16, fontWeight: '700' },
});
