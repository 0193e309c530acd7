import type { LegalTexts } from './index.ts';

export const turkish: LegalTexts = {
  privacy: {
    title: 'Gizlilik Politikası',
    intro: 'Bu politika, kendi bilgisayarınızda çalışan bir TenvoLis sunucusu içindir.',
    sections: [
      {
        heading: 'Neler saklanır',
        body: [
          'Sunucu, girdiğiniz her şeyi çalıştığı bilgisayardaki tek bir klasörde saklar:',
          {
            list: [
              'adınız ve e-posta adresiniz',
              'projeleriniz, görevleriniz, notlarınız ve kontrol listeleriniz',
              'dosyalarınız ve mesajlarınız',
            ],
          },
        ],
      },
      {
        heading: 'Kimler görebilir',
        body: ['Siz, paylaşım yaptığınız kişiler ve bu klasörü okuyabilen herkes.'],
      },
      {
        heading: 'Neler aktarılır',
        body: ['Hiçbir şey. Sunucu e-posta göndermez ve başka bir bilgisayarla konuşmaz.'],
      },
      { heading: 'Nasıl silinir', body: ['Hesabınızı uygulamadan silin ya da klasörü silin.'] },
    ],
  },
  terms: {
    title: 'Kullanım Koşulları',
    intro: 'Bu koşullar, kendi bilgisayarınızda çalışan bir TenvoLis sunucusu için geçerlidir.',
    sections: [
      {
        heading: 'Ne işe yarar',
        body: ['Bu sunucu, uygulamayı denemek, geliştirmek ve sınamak için yapılmıştır.'],
      },
      {
        heading: 'Nelerden siz sorumlusunuz',
        body: [
          {
            list: ['yazdıklarınız ve yükledikleriniz', 'şifrenizi gizli tutmak', 'verilerinizin yedekleri'],
          },
        ],
      },
      {
        heading: 'Garanti verilmez',
        body: ['Olduğu gibi sunulur; amacınıza uyacağına dair bir söz verilmez.'],
      },
    ],
  },
};
