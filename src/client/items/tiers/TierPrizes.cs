using runtime.user;

/// <summary>What a season brings, as the cells of a list show it.</summary>
static class TierPrizes
{
    public static UserCurrency money(CURRENCY_TYPE type, int count) => new() { type = type, count = count };
    public static UserItem item(USER_ITEM_TYPE type, int count, int param = 0) => new() { type = type, param = param, count = count };

    /// <summary>All three, also if there is nothing of one kind.</summary>
    public static object[] of(dbc.ArenaTier? tier) => tier == null ? [] :
        [money(CURRENCY_TYPE.GLORY_ARENA, tier.tallyGlory), money(CURRENCY_TYPE.DIAMOND, tier.tallyDiamond), item(USER_ITEM_TYPE.SCROLL_PIECE, tier.tallyScrollPiece, DBC.arenaConstants.tallyScrollPieceId)];

    public static object[] of(dbc.RtaTier? tier)
    {
        if (tier == null) return [];
        object diamonds = money(CURRENCY_TYPE.DIAMOND, tier.tallyDiamond);
        return tier.tallyMushroom > 0 ? [diamonds, item(USER_ITEM_TYPE.MUSHROOM, tier.tallyMushroom)] : [diamonds];
    }

    /// <summary>Touched cells are explained.</summary>
    public static void bind(DataListVirtual list)
    {
        list.registerDeco(["active"]);
        list.onClick = index => View.open(WINDOW_ID.ITEMHELP, list.datas![index]);
    }

    public static void show(DataListVirtual list, object[] prizes)
    {
        list.fill(prizes);
        list.decorateAll("active", 1);
    }
}
