export const chat = {
  chat: {
    attach: 'Foto oder Datei anhängen',
    info: 'Empfänger wird per E-Mail benachrichtigt',
    inputPlaceholderDefault: 'Nachricht schreiben',
    newMessages: 'Neue Nachrichten',
    notSent: 'Nicht gesendet',
    quote: 'Zitat',
    refused: 'Eine deiner Nachrichten wurde nicht gesendet. Bitte sieh im Chat nach.',
    reply: 'Antworten',
    tryAgain: 'Chat erneut verbinden',
    waiting: 'Wartet auf Versand',
  },
  chatScreen: {
    disabledChatMsg: 'Dein Lieferant nutzt den Chat noch nicht.',
    disabledChatTitle: 'Chat nicht verfügbar',
  },
}
