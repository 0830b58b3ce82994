import type { chat as german } from '../de/chat'

export const chat: typeof german = {
  chat: {
    attach: 'Fotoğraf veya dosya ekleyin',
    info: 'Alıcıya e-posta ile bildirim gönderilir',
    inputPlaceholderDefault: 'Mesaj yazın',
    newMessages: 'Yeni mesajlar',
    notSent: 'Gönderilmedi',
    quote: 'Alıntı',
    refused: 'Mesajlarınızdan biri gönderilemedi. Lütfen sohbeti kontrol edin.',
    reply: 'Yanıtla',
    tryAgain: 'Sohbete yeniden bağlanın',
    waiting: 'Bekliyor',
  },
  chatScreen: {
    disabledChatMsg: 'Tedarikçiniz henüz sohbeti kullanmıyor.',
    disabledChatTitle: 'Sohbet kullanılamıyor',
  },
}
