import type { LegalTexts } from './index.ts';

export const polish: LegalTexts = {
  privacy: {
    title: 'Polityka prywatności',
    intro: 'To zasady serwera TenvoLis, który działa na Twoim własnym komputerze.',
    sections: [
      {
        heading: 'Co zapisujemy',
        body: [
          'Serwer zapisuje to, co wpisujesz, w jednym folderze na komputerze, na którym działa:',
          {
            list: [
              'Twoje imię, nazwisko i adres e-mail',
              'Twoje projekty, zadania, notatki i listy',
              'Twoje pliki i wiadomości',
            ],
          },
        ],
      },
      {
        heading: 'Kto to widzi',
        body: ['Ty, osoby, którym coś udostępniasz, i każdy, kto może otworzyć ten folder.'],
      },
      {
        heading: 'Co przekazujemy dalej',
        body: ['Nic. Serwer nie wysyła poczty i nie łączy się z żadnym innym komputerem.'],
      },
      { heading: 'Jak to usunąć', body: ['Usuń konto w aplikacji albo skasuj folder.'] },
    ],
  },
  terms: {
    title: 'Regulamin',
    intro: 'Te warunki dotyczą serwera TenvoLis, który działa na Twoim własnym komputerze.',
    sections: [
      {
        heading: 'Do czego służy',
        body: ['Ten serwer służy do wypróbowania, rozwijania i testowania aplikacji.'],
      },
      {
        heading: 'Za co odpowiadasz',
        body: [
          {
            list: [
              'za to, co piszesz i przesyłasz',
              'za zachowanie hasła dla siebie',
              'za kopie zapasowe swoich danych',
            ],
          },
        ],
      },
      {
        heading: 'Brak gwarancji',
        body: ['Dostajesz go takim, jaki jest, bez obietnicy, że spełni Twoje potrzeby.'],
      },
    ],
  },
};
