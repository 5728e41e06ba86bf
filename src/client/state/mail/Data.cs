using commdef;

namespace runtime.mail;

/// <summary>The player's mailbox. The server takes letters away, also those whose time is up.</summary>
public sealed class Data
{
    public readonly OrderedDictionary<int, MailLetter> letters = [];

    public int letterCount() => letters.Count;
}

public sealed class MailLetter(pb_mail.MailData message)
{
    public int id = message.MailId;
    /// <summary>Which text it has.</summary>
    public int descId = message.DescId;
    public List<MailAttachment> attachments = [.. message.ItemList.Select(static item => new MailAttachment(item))];
    /// <summary>Until it is deleted.</summary>
    public Countdown remain = Runtime.time.until(message.ExpireUtc);
    public bool isNew;

    /// <summary>New ones first, then those that stay longest.</summary>
    public static int comparer(MailLetter a, MailLetter b) =>
        a.isNew != b.isNew ? (a.isNew ? -1 : 1)
        : a.remain.remainSecond != b.remain.remainSecond ? b.remain.remainSecond.CompareTo(a.remain.remainSecond)
        : a.id.CompareTo(b.id);

    /// <summary>The most urgent first.</summary>
    public static int compareOldFirst(MailLetter a, MailLetter b) =>
        a.remain.remainSecond != b.remain.remainSecond ? a.remain.remainSecond.CompareTo(b.remain.remainSecond) : a.id.CompareTo(b.id);
}

/// <summary>Something in a letter. The kind tells which of the ids counts.</summary>
public sealed class MailAttachment(pb_mail.MailItem message)
{
    public MAIL_ITEM_TYPE type = message.Type;
    public int count = Received.count(message.Count);
    public int scrollId = message.ScrollId, scrollPieceId = message.ScrollPiece, monsterTemplateId = message.MonsterTemplate,
        voucherId = message.VoucherId, runeType = message.RuneType;
    public STONE_TYPE stoneType = message.StonType;
    public int trophyId = message.TrophyId;

    /// <summary>Which one it is, where there are several of its kind.</summary>
    public int param => type switch
    {
        MAIL_ITEM_TYPE.MI_SCROLL => scrollId,
        MAIL_ITEM_TYPE.MI_SCROLL_PIECE => scrollPieceId,
        MAIL_ITEM_TYPE.MI_MONSTER => monsterTemplateId,
        MAIL_ITEM_TYPE.MI_VOUCHER => voucherId,
        MAIL_ITEM_TYPE.MI_RUNE => runeType,
        MAIL_ITEM_TYPE.MI_TROPHY => trophyId,
        _ => 0,
    };
}

/// <summary>Stands among the letters for loot that has not been opened.</summary>
public sealed class LootLetter { public int count; }
