using runtime.quest;
using runtime.user;
using static USER_ITEM_TYPE;

/// <summary>All that has no page of its own: things to use, things to work with, and things to be proud of.</summary>
public partial class WindowInventory
{
    public void refreshItems()
    {
        if (curTab != TAB.ITEM) return;
        List<UserItem?> items = [];
        foreach (var group in curItemTab switch { ITEM_TAB.COMMON => commonItems(), ITEM_TAB.MATERIAL => materials(), _ => collection() })
        {
            items.AddRange(group.Where(static item => item.count > 0));
            itemList.fillupRow(items);
        }
        itemList.fill(items);
        itemList.setSelectIndexMute(-1);
        itemList.explainEmpty(emptyLabel);
        itemPanel.setOperate(curItemTab != ITEM_TAB.MATERIAL);
        itemPanel.visible = false;
    }

    static UserItem item(USER_ITEM_TYPE type, int count, int param = 0) => new() { type = type, count = count, param = param };

    /// <summary>Each group begins a new line.</summary>
    static IEnumerable<IEnumerable<UserItem>> commonItems()
    {
        var (user, summon, payment) = (Runtime.user, Runtime.summon, Runtime.payment ?? new());
        yield return
        [
            .. payment.subscribeDict.Keys.Select(static id => item(MONTHCARD, 1, id)), item(BATTERY, user.battery), item(LUCKYCHARM, user.luckycharm),
            .. payment.vouchers.Values.Select(static ticket => item(VOUCHER, ticket.count, ticket.priceId)),
            item(GUILD_SPEAKER, user.guildSpeaker), item(GUILD_RENAMER, user.guildRenamer), item(DOUBLE_EXP_CARD, user.doubleExpCard),
            item(FREE_UNEQUIP_CARD, user.freeUnequipCard),
            item(RENAME_CARD, user.renameCard), .. DBC.usercards.Keys.Select(id => item(BUFFCARD, user.getCard(id)?.count ?? 0, id)),
        ];
        if (summon == null) yield break;
        yield return [.. DBC.scrolls.Keys.Select(id => item(SCROLL, summon.getScrollCount(id), id)),
            .. DBC.scrollPieces.Keys.Select(id => item(SCROLL_PIECE, summon.getPieceCount(id), id))];
        yield return [item(BLESSING_3S, summon.blessingS3), item(BLESSING_LD, summon.blessingLD)];
    }

    static IEnumerable<IEnumerable<UserItem>> materials()
    {
        var user = Runtime.user;
        yield return
        [
            item(EXP_BOTTLE, user.expBottleCount), item(DEVILMON, user.devilmon), item(DEVILMON_4, user.devilmonLesser), item(MUSHROOM, user.mushroomCount),
            item(SOULMON, user.soulmon),
            .. new[] { 5, 4, 3, 2 }.Select(star => item(EVOLVEMON, user.getEvolvemon(star), star)),
        ];
        if (Runtime.craft is { } craft) yield return DBC.essences.Keys.Select(id => item(ESSENCE, craft.getEssenceCount(id), id));
    }

    static IEnumerable<IEnumerable<UserItem>> collection()
    {
        if (Runtime.quest is { } quest)
            yield return quest.trophies.Values.Order(Comparer<TrophyVO>.Create(TrophyVO.compare)).Select(static trophy => item(TROPHY, 1, trophy.id));
        if (Runtime.chat is { } chat) yield return chat.emojiPacks.Select(static id => item(EMOJI_PACK, 1, id));
    }
}
