export const chat = {
  chat: {
    attach: 'Foto oder Datei anhängen',
    earlierMessage: 'frühere Nachricht',
    info: 'Empfänger wird per E-Mail benachrichtigt',
    inputPlaceholderDefault: 'Nachricht schreiben',
    newMessages: 'Neue Nachrichten',
    notSent: 'Nicht gesendet',
    quote: 'Zitat',
    refused: 'Eine deiner Nachrichten wurde nicht gesendet. Bitte sieh im Chat nach.',
    replies: { plural: '%{count} Antworten', singular: '%{count} Antwort' },
    reply: 'Antworten',
    replyTo: 'Antwort auf: %{message}',
    thread: 'Antworten',
    tryAgain: 'Chat erneut verbinden',
    waiting: 'Wartet auf Versand',
    yesterday: 'Gestern',
  },
  chatScreen: {
    disabledChatMsg: 'Dein Lieferant nutzt den Chat noch nicht.',
    disabledChatTitle: 'Chat nicht verfügbar',
  },
}
