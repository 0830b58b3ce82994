import type { home as german } from '../de/home'

/** In Turkish the consent ends with its verb, so it needs another text after the link. */
type TurkishOnly = { consentBasedCampaign: { iconfirm2: string } }

export const home: typeof german & TurkishOnly = {
  consentBasedCampaign: {
    iconfirm: 'Evet, çekilişe katılmak istiyorum ve\u00a0işbu belge ile\u00a0',
    iconfirm2: ' onaylıyorum.',
    promoText: 'Katılın ve biraz şansla ödüllerimizden birini kazanın.',
    submit: 'Şimdi katılın',
    submitSuccess: 'Katıldığınız için teşekkür ederiz.',
    title: 'Çekiliş',
    toc: 'hüküm ve koşulları',
  },
  merchantHomeScreen: {
    addShoppingList: 'Yeni liste oluştur',
    appFeedback: 'Uygulama hakkında geri bildirim verin',
    changeBusinessSuccess: 'Seçiminiz değiştirildi.',
    changeCustomerButton: 'Değiştir',
    customerNumber: 'Müşteri numarası',
    defaultTitle: 'Kişisel listelerinizle başlayın.',
    documentUploadedSuccessful:
      'Belgeniz başarıyla gönderildi ve şu anda işleme alınıyor. Ürünleriniz 2-3 iş günü içinde hazır olacaktır.',
    greetingDefault: 'Hoşgeldiniz %{customerName}',
    greetingEmpty: 'Merhaba 👋 %{customerName}',
    item: 'Ürün',
    listAlreadyExists: 'Bu alışveriş listesi zaten var',
    listNameIsInvalid: 'Lütfen bir ad girin',
    merchantDataLoadingError: 'Tedarikçinizin verilerini yükleyemedik. Lütfen tekrar deneyin.',
    merchantInfoButton: 'Tedarikçi bilgileri',
    merchantWithPendingConnection: {
      addAnotherMerchantButton: { title: 'Başka bir tedarikçi ekleyin' },
      cancelButton: { title: 'Talebi iptal edin' },
      link: 'bize ulaşın',
      linkText: 'Daha fazla yardım için bize ulaşın.',
      subtitle: '%{customerNumber} ile bağlantı bekleniyor',
      text: 'Müşteri numaranızı şu anda tedarikçinizle kontrol ediyoruz; sipariş verebildiğinizde size e-posta göndereceğiz.',
      text1: 'Aciliyet durumunda tedarikçinize doğrudan ulaşabilirsiniz:',
      title: 'Tedarikçileriniz',
    },
    mirelDataSynchronizationPopup: {
      body: 'Ürün yelpazenizi Mirel Vostari ile senkronize ediyoruz. Bu işlem 5 dakikaya kadar sürebilir. Lütfen tekrar deneyin.',
      title: 'Veri aktarımı bekleniyor',
    },
    myOrders: 'Siparişlerim',
    myOrders2: 'Sipariş geçmişi',
    myShoppingLists: 'Alışveriş listelerim',
    myShoppingLists2: 'Alışveriş listeleri',
    noListsTitle: 'Bir alışveriş listesiyle sonraki siparişiniz daha da hızlı.',
    noMerchantsCard: {
      button: { title: 'Şimdi başlayın' },
      description: 'İlk tedarikçinizi ekleyin. Bunun için yalnızca müşteri numaranız gerekir.',
      subtitle: 'Henüz bağlı tedarikçiniz yok.',
      title: 'Tedarikçileriniz',
    },
    noMerchantsTitle:
      'Ürün yelpazelerine erişmek, sipariş vermek ve alışveriş listeleri oluşturmak için tedarikçilerinize bağlanın.',
    noPastOrdersCard: {
      button: { title: 'İlk siparişinizi verin —>' },
      description: 'Daha sonra tüm siparişlerinizi burada görebilir ve tek dokunuşla tekrarlayabilirsiniz.',
      subtitle: 'Henüz sipariş vermediniz.',
      title: 'Sipariş geçmişiniz',
    },
    noShoppingListsCard: {
      button: { title: 'Yeni alışveriş listesi oluştur —>' },
      description: 'Düzenli olarak ihtiyaç duyduğunuz ürünleri toplayın ve birkaç dokunuşla sipariş edin.',
      subtitle: 'Şimdi ilk alışveriş listenizi oluşturun.',
      title: 'Alışveriş listeleriniz',
    },
    productAlreadyExists: 'Ürün zaten listeye eklenmiş.',
    seeAllOrders: 'Tüm siparişleri göster',
    shoppingCart: 'Alışveriş sepeti',
    shoppingListRemoveDescription: '"%{listName}" listesini gerçekten silmek istiyor musunuz?',
    shoppingListRemoveError: 'Liste silinirken bir hata oluştu',
    shoppingListRemoveSuccess: 'Liste başarıyla silindi',
    shoppingListRemoveTitle: 'Listeyi sil',
    shoppingListRenameSuccess: 'Liste başarıyla yeniden adlandırıldı.',
    showAllLists: 'Tüm listeleri göster',
  },
  newLookModal: {
    skipTourButton: { title: 'Bir daha gösterme' },
    startTourButton: { title: 'Tura başla' },
    text: "Daha hızlı sipariş verebilmeniz için brenvo'yu sadeleştirdik. Gelin, birlikte kısaca göz atalım.",
    title: 'Yeni bir görünümümüz var.',
  },
  newLookTutorial: {
    account: {
      text: "Bilgilerinizi, işletmelerinizi ve ekibinizi brenvo'da buradan yönetebilirsiniz.",
      title: 'Hesabınız',
    },
    buswitch: {
      text: 'Buradan istediğiniz zaman başka bir tedarikçiye veya işletmeye geçebilirsiniz.',
      title: 'Tedarikçiler veya işletmeler arasında geçiş yapın',
    },
    lists: {
      text: 'Tüm alışveriş listelerinizi burada bulabilir ve yenilerini oluşturabilirsiniz.',
      title: 'Listelerinizi yönetin',
    },
    orders: {
      text: 'Tüm siparişlerinizi durumlarıyla birlikte burada görebilirsiniz.',
      title: 'Tüm siparişleri görüntüleyin',
    },
  },
  promotion: { sponsorTag: 'Sponsorlu' },
}
