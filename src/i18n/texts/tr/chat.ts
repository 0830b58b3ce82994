import type { chat as german } from '../de/chat'

export const chat: typeof german = {
  chat: {
    info: 'Alıcıya e-posta ile bildirim gönderilir',
    inputPlaceholderDefault: 'Mesaj yazın',
    tryAgain: 'Sohbete yeniden bağlanın',
  },
  chatScreen: {
    disabledChatMsg: 'Tedarikçiniz henüz sohbeti kullanmıyor.',
    disabledChatTitle: 'Sohbet kullanılamıyor',
  },
}
