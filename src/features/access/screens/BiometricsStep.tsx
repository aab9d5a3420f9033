import { useEffect, useState } from 'react';

import { useT } from '@/core/lang/useT';
import { type BiometricCapability, capability as askPhone } from '@/core/lock/biometrics';
import { enableBiometrics } from '@/core/lock/lockRuntime';
import { useAuthStore } from '@/core/session/sessionStore';
import { saveSetupStep } from '@/core/session/setup/setupProgress';
import { Halo } from '@/ui/page/Halo';

import { biometricGlyph } from '../model/biometricGlyph';
import { BENEFIT_KEYS, type BiometricAnswer, biometricStepModel, turnOnBiometrics } from '../model/biometricStep';
import { useDevSession } from '../model/devSession';
import { goNext } from '../model/setupMoves';
import { BenefitList } from '../parts/BenefitList';
import { SetupScaffold } from '../parts/SetupScaffold';
import { useBusy } from '../parts/useBusy';
import { useSetupNav } from '../parts/useSetupNav';

const NOTHING: BiometricCapability = { label: null, enrolled: false };

/** Null until the phone has answered. */
function useCapability(): BiometricCapability | null {
  const dev = useDevSession();
  const [answer, setAnswer] = useState<BiometricCapability | null>(null);
  const isPreview = dev !== null;
  useEffect(() => {
    if (isPreview) return undefined;
    let isGone = false;
    const settle = (next: BiometricCapability) => !isGone && setAnswer(next);
    askPhone().then(settle, () => settle(NOTHING));
    return () => {
      isGone = true;
    };
  }, [isPreview]);
  return dev ? (dev.capability ?? NOTHING) : answer;
}

export function BiometricsStep() {
  const t = useT();
  const { ports, back } = useSetupNav('biometrics');
  const { busy, run } = useBusy();
  const dev = useDevSession();
  const isOn = useAuthStore((state) => state.biometricEnabled);
  const capability = useCapability();
  const model = capability && biometricStepModel(capability, dev ? dev.biometricEnabled === true : isOn);
  const glyph = capability?.label ? biometricGlyph(capability.label) : 'faceid';
  const frame = { step: 'biometrics', centered: true, onBack: back } as const;

  function moveOn(answer: BiometricAnswer): void {
    saveSetupStep('biometrics', { biometrics: answer });
    goNext('biometrics', ports);
  }

  if (model && model.mode !== 'offer') {
    const { mode, titleKey, bodyKey, continueKey, isDone, hasBenefits } = model;
    return (
      <SetupScaffold
        {...frame}
        hero={<Halo size="bio" tone={isDone ? 'green' : 'stone'} icon={isDone ? 'check' : glyph} />}
        title={t(titleKey)}
        subtitle={bodyKey ? t(bodyKey) : undefined}
        primary={{ label: t(continueKey), onPress: () => moveOn(mode) }}
      >
        {hasBenefits && <BenefitList keys={BENEFIT_KEYS} />}
      </SetupScaffold>
    );
  }

  const turnOn = () =>
    run(async () => {
      if ((await turnOnBiometrics(enableBiometrics)) === 'advance') moveOn('on');
    });
  return (
    <SetupScaffold
      {...frame}
      hero={<Halo size="bio" tone="blue" icon={glyph} />}
      title={model ? t(model.titleKey) : ''}
      subtitle={model ? t(model.bodyKey) : undefined}
      primary={{
        label: t(model?.turnOnKey ?? 'login.continue'),
        icon: model ? glyph : undefined,
        onPress: () => void turnOn(),
        disabled: !model,
        busy,
      }}
      secondary={model ? { label: t(model.laterKey), onPress: () => moveOn('skipped') } : undefined}
    >
      <BenefitList keys={model ? BENEFIT_KEYS : []} />
    </SetupScaffold>
  );
}
