import { useState, useSyncExternalStore } from 'react';
import { View } from 'react-native';

import { location } from '@/platform/location/location';
import type { MemoryLocation, Receiver } from '@/platform/location/memoryLocation';
import { GhostButton } from '@/ui/button/GhostButton';
import { Chips } from '@/ui/form/Chips';
import { IconInput } from '@/ui/form/IconInput';
import { MultiChips } from '@/ui/form/MultiChips';
import { Card } from '@/ui/list/Card';
import { SectionTitle } from '@/ui/list/SectionTitle';

import { useSay } from '../kit/useSay';

const ACCURACIES = [5, 12, 80, 400];
const PLACE = /^\s*(-?\d{1,2}(?:\.\d+)?)[\s,،]+(-?\d{1,3}(?:\.\d+)?)\s*$/;

function readPlace(text: string): Pick<Receiver, 'lat' | 'lng'> | null {
  const [, lat = Number.NaN, lng = Number.NaN] = (PLACE.exec(text) ?? []).map(Number);
  return Math.abs(lat) <= 90 && Math.abs(lng) <= 180 ? { lat, lng } : null;
}

/** Moves the browser's made-up receiver. A phone has a real one. */
export const PlaceCard = () => ('walk' in location ? <Controls receiver={location as MemoryLocation} /> : null);

function Controls({ receiver }: { receiver: MemoryLocation }) {
  const say = useSay();
  const state = useSyncExternalStore(receiver.subscribe, receiver.state);
  const [typed, setTyped] = useState<string | null>(null);
  const set = (change: Partial<Receiver>) => void receiver.set(change);
  function type(text: string): void {
    setTyped(text);
    const place = readPlace(text);
    if (place) set(place);
  }
  function walk(metres: number): void {
    setTyped(null);
    void receiver.walk(metres);
  }
  const switches = [
    ['services', say('الموقع شغّال', 'Location is on')],
    ['signal', say('أكو إشارة', 'There is a signal')],
    ['mocked', say('موقع وهمي', 'Faked place')],
  ] as const;
  const permissions = [
    ['precise', say('دقيق', 'Precise')],
    ['approximate', say('تقريبي', 'Approximate')],
    ['ask', say('ما انطلب بعد', 'Not asked yet')],
    ['denied', say('مرفوض', 'Refused')],
    ['blocked', say('مرفوض نهائياً', 'Refused for good')],
  ] as const;
  return (
    <>
      <SectionTitle title={say('مكان التلفون', 'Where the phone is')} />
      <Card>
        <View style={{ padding: 14, gap: 14 }}>
          <IconInput
            url
            icon="pin"
            label={say('خط العرض وخط الطول', 'Latitude and longitude')}
            maxLength={48}
            value={typed ?? `${state.lat.toFixed(5)}, ${state.lng.toFixed(5)}`}
            invalid={typed !== null && !readPlace(typed)}
            onChange={type}
          />
          <GhostButton icon="walk" label={say('ابتعد 400 متر', 'Walk away 400 m')} onPress={() => walk(400)} />
          <GhostButton icon="undo" label={say('ارجع 400 متر', 'Walk back 400 m')} onPress={() => walk(-400)} />
          <MultiChips
            chips={switches.map(([value, label]) => ({ value, label, selected: state[value] }))}
            onToggle={(name) => set({ [name]: !state[name] })}
          />
          <Chips
            label={say('الدقة بالمتر', 'Accuracy in metres')}
            chips={ACCURACIES.map((m) => ({ value: String(m), label: String(m), selected: m === state.accuracy }))}
            onSelect={(metres) => set({ accuracy: Number(metres) })}
          />
          <Chips
            label={say('الإذن', 'Permission')}
            chips={permissions.map(([value, label]) => ({ value, label, selected: value === state.permission }))}
            onSelect={(permission) => set({ permission })}
          />
        </View>
      </Card>
    </>
  );
}
