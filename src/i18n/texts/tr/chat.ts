import type { chat as german } from '../de/chat'

export const chat: typeof german = {
  chat: {
    attach: 'Fotoğraf veya dosya ekleyin',
    earlierMessage: 'önceki mesaj',
    info: 'Alıcıya e-posta ile bildirim gönderilir',
    inputPlaceholderDefault: 'Mesaj yazın',
    newMessages: 'Yeni mesajlar',
    notSent: 'Gönderilmedi',
    quote: 'Alıntı',
    refused: 'Mesajlarınızdan biri gönderilemedi. Lütfen sohbeti kontrol edin.',
    replies: { plural: '%{count} yanıt', singular: '%{count} yanıt' },
    reply: 'Yanıtla',
    replyTo: 'Yanıtlanan: %{message}',
    thread: 'Yanıtlar',
    tryAgain: 'Sohbete yeniden bağlanın',
    waiting: 'Bekliyor',
    yesterday: 'Dün',
  },
  chatScreen: {
    disabledChatMsg: 'Tedarikçiniz henüz sohbeti kullanmıyor.',
    disabledChatTitle: 'Sohbet kullanılamıyor',
  },
}
