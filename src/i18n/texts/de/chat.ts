export const chat = {
  chat: { info: '', inputPlaceholderDefault: '', tryAgain: '' },
  chatScreen: { disabledChatMsg: '', disabledChatTitle: '' },
}
