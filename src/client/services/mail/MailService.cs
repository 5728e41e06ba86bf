/*
 * Mirrors the server's mailbox in Runtime.mail.letters, keyed by letter id. receive only asks for
 * the content; the letter leaves the mirror when S_REMOVE names it, while S_RECEIVE reports
 * failure or a new monster. S_INIT creates the box, and additions or removals that come earlier
 * are ignored.
 */
using client.data;
using op;
using pb_mail;
using runtime.mail;

namespace module.service;

/// <summary>Letters, most of them with something in them. Only the server takes them out of the box, also those that were opened.</summary>
public sealed class MailService : ServiceBase
{
    public override void start()
    {
        recv<S_INIT>(initHandler);
        recv<S_ADD>(addHandler);
        recv<S_REMOVE>(removeHandler);
        recv<S_RECEIVE>(receiveHandler);
    }

    public void receive(int id) => send(OPCODE.MAIL_C_RECEIVE, C_RECEIVE.CreateBuilder().SetMailId(id).Build());

    void initHandler(S_INIT message)
    {
        Runtime.mail = new();
        // Every letter starts as not new, and the ids listed apart are marked afterwards. The
        // marking needs the letters in place; an id without a letter is passed over.
        add(message.MailDataList, isNew: false);
        foreach (int id in message.NewMailList)
            if (Runtime.mail.letters.TryGetValue(id, out var letter)) letter.isNew = true;
    }

    static void add(IReadOnlyList<MailData> sent, bool isNew)
    {
        foreach (var letter in Received.read(sent, static mail => new MailLetter(mail)))
        {
            letter.isNew = isNew;
            // A letter sent again under the same id replaces the earlier one.
            Runtime.mail.letters[letter.id] = letter;
        }
    }

    void addHandler(S_ADD message)
    {
        if (Runtime.mail == null) return;
        add(message.MailDataList, isNew: true);
        sys.dispatch(ChatNotification.REWARD_NOTIFY, DBC.text.new_mail_notify);
        // Warns only if there is no room for one more monster and a new letter holds one. Without
        // monster data there is no warning.
        if (Runtime.monster?.bag.isFull(1) == true && message.MailDataList.Any(static letter => letter.ItemList.Any(isMonster))) View.prompt(DBC.text.new_item_in_mail);
        sys.dispatch(MailNotification.REFRESH);
    }

    /// <summary>Monsters without a free bed come by mail.</summary>
    static bool isMonster(MailItem item) => GoodsWord.of(item.Type) is var word && (word == "MONSTER" || word.StartsWith("RAINBOWMON", StringComparison.Ordinal));

    void removeHandler(S_REMOVE message)
    {
        if (Runtime.mail == null) return;
        foreach (int id in message.MailIdList)
        {
            if (!Runtime.mail.letters.TryGetValue(id, out var letter)) continue;
            // Announced while the letter is still in the box, and only when its content was taken;
            // letters that go for another reason disappear without a reward notice.
            if (message.IsReceive) sys.dispatch(GetItemNotification.MAIL, letter);
            Runtime.mail.letters.Remove(id);
        }
        sys.dispatch(MailNotification.REFRESH);
    }

    void receiveHandler(S_RECEIVE message)
    {
        if (succeeded(message, message.ErrorCode) && message.HasNewMonster) View.open(WINDOW_ID.FISSION, new runtime.monster.Monster(message.NewMonster));
    }
}
