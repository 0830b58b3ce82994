export const chat = {
  chat: {
    info: 'Empfänger wird per E-Mail benachrichtigt',
    inputPlaceholderDefault: 'Nachricht schreiben',
    tryAgain: 'Chat erneut verbinden',
  },
  chatScreen: {
    disabledChatMsg: 'Dein Lieferant nutzt den Chat noch nicht.',
    disabledChatTitle: 'Chat nicht verfügbar',
  },
}
