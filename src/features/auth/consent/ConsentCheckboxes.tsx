import { useEffect, useEffectEvent, useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import type { LegalConsent } from '@/data/api';
import { useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { type ColorPalette, fonts } from '@/ui/theme';
import { ConsentDocumentModal } from './ConsentDocumentModal';
import { ConsentRow } from './ConsentRow';
import { consentOf, DOCUMENTS, type DocumentKey, isTicked, type Ticks } from './ticks';
import { useLegalDocuments } from './useLegalDocuments';

export type ConsentPalette = Pick<ColorPalette, 'text' | 'muted' | 'primary' | 'border' | 'danger'>;

type Props = {
  /** Called with the accepted versions while both boxes are ticked, otherwise with null. */
  onChange: (consent: LegalConsent | null) => void;
  palette: ConsentPalette;
};

/** Two boxes that the user ticks by reading the documents to their end. A new `key` resets them. */
export function ConsentCheckboxes({ onChange, palette }: Props) {
  const { t } = useTranslation();
  const { set, hasFailed, retry } = useLegalDocuments();
  const [ticks, setTicks] = useState<Ticks>({});
  const [openKey, setOpenKey] = useState<DocumentKey | null>(null);

  const consent = hasFailed ? null : consentOf(ticks, set);
  const report = useEffectEvent(onChange);
  const { privacy, terms } = consent ?? {};
  useEffect(() => {
    report(privacy && terms ? { privacy, terms } : null);
  }, [privacy, terms]);

  if (hasFailed) {
    return (
      <Pressable accessibilityRole="button" onPress={retry} style={styles.failure}>
        <Ionicons name="alert-circle-outline" size={20} color={palette.danger} />
        <Text style={[styles.failureText, { color: palette.danger }]}>{t('legal.consent.loadError')}</Text>
      </Pressable>
    );
  }

  const press = (key: DocumentKey) => {
    if (isTicked(ticks, set, key)) setTicks({ ...ticks, [key]: undefined });
    else setOpenKey(key);
  };
  const accept = (key: DocumentKey) => {
    setTicks({ ...ticks, [key]: set?.versions[key] });
    setOpenKey(null);
  };

  return (
    <View style={styles.block}>
      {DOCUMENTS.map((key) => (
        <ConsentRow
          key={key}
          document={key}
          isLoading={!set}
          isTicked={isTicked(ticks, set, key)}
          palette={palette}
          onPress={() => press(key)}
          onRead={() => setOpenKey(key)}
        />
      ))}
      {openKey && (
        <ConsentDocumentModal
          title={t(`legal.${openKey}`)}
          document={set?.documents[openKey]}
          onAccept={() => accept(openKey)}
          onClose={() => setOpenKey(null)}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  block: { gap: 12, marginBottom: 18 },
  failure: { flexDirection: 'row', alignItems: 'center', gap: 10, paddingVertical: 12, marginBottom: 18 },
  failureText: { flex: 1, fontFamily: fonts.medium, fontSize: 13, lineHeight: 19 },
});
