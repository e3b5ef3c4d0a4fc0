import { now } from './time';

export type Mail = { to: string; subject: string; text: string; link: string; sent_at: string };

/** Stores mails instead of sending them, and prints each one. */
export function createMails(print: (line: string) => void) {
  const mails: Mail[] = [];
  return {
    send(mail: Omit<Mail, 'sent_at'>) {
      mails.push({ ...mail, sent_at: now() });
      print(`Mail to ${mail.to}: ${mail.subject}\n  ${mail.link}`);
    },
    to: (address: string) => mails.filter((mail) => mail.to === address.toLowerCase()),
  };
}
