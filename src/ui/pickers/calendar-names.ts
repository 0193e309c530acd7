// The calendar view reads its names from this package.
import LocaleConfig from 'xdate';
import { i18n } from '@/i18n';

// Weekdays begin with Sunday, as the calendar view counts them.
const NAMES = {
  en: {
    months: 'January February March April May June July August September October November December',
    days: 'Sunday Monday Tuesday Wednesday Thursday Friday Saturday',
    shortDays: 'Sun Mon Tue Wed Thu Fri Sat',
    today: 'Today',
  },
  pl: {
    months:
      'Styczeń Luty Marzec Kwiecień Maj Czerwiec Lipiec Sierpień Wrzesień Październik Listopad Grudzień',
    days: 'Niedziela Poniedziałek Wtorek Środa Czwartek Piątek Sobota',
    shortDays: 'Nd Pn Wt Śr Cz Pt So',
    today: 'Dzisiaj',
  },
  tr: {
    months: 'Ocak Şubat Mart Nisan Mayıs Haziran Temmuz Ağustos Eylül Ekim Kasım Aralık',
    days: 'Pazar Pazartesi Salı Çarşamba Perşembe Cuma Cumartesi',
    shortDays: 'Pz Pt Sa Ça Pe Cu Ct',
    today: 'Bugün',
  },
};

for (const [language, names] of Object.entries(NAMES)) {
  const monthNames = names.months.split(' ');
  LocaleConfig.locales[language] = {
    monthNames,
    monthNamesShort: monthNames.map((name) => name.slice(0, 3)),
    dayNames: names.days.split(' '),
    dayNamesShort: names.shortDays.split(' '),
    today: names.today,
  };
}

export const languageCode = (language: string): string => language.split('-')[0]!;

// Every calendar view uses the app's language. One that is open must be mounted again to change.
const follow = (language: string) => {
  LocaleConfig.defaultLocale = languageCode(language);
};
follow(i18n.resolvedLanguage ?? i18n.language);
i18n.on('languageChanged', follow);
