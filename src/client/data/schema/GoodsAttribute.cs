namespace client.data;

/// <summary>What a reward or an article is depends on its kind, and with it the table that this value refers to.</summary>
/// <param name="kind">The field that holds the kind. The names of all its enumerations use the same words.</param>
[AttributeUsage(AttributeTargets.Field)]
public sealed class GoodsAttribute(string kind) : Attribute
{
    public string kind { get; } = kind;

    static readonly Dictionary<string, string> tables = new()
    {
        ["SCROLL"] = DBCFiles.SCROLL_TEMPLATE,
        ["SCROLL_PIECE"] = DBCFiles.SCROLL_PIECE,
        ["SCROLL_CHEST"] = DBCFiles.SCROLL_CHEST,
        ["ESSENCE"] = DBCFiles.ESSENCE_TEMPLATE,
        ["MONSTER"] = DBCFiles.MONSTER_TEMPLATE,
        ["FIXED_MONSTER"] = DBCFiles.FIXED_MONSTER,
        ["TROPHY"] = DBCFiles.TROPHY_TEMPLATE,
        ["FIXED_RUNE"] = DBCFiles.FIXED_RUNE,
        ["RUNE_SET"] = DBCFiles.REWARD_RUNE_SET,
        ["SPECIFIED_RUNE_5STAR"] = DBCFiles.SHOP_RUNE,
        ["SPECIFIED_5STAR_RUNE"] = DBCFiles.SHOP_RUNE,
        ["SPECIFIED_ALMIGHTY_RUNE_5STAR"] = DBCFiles.SHOP_RUNE,
        ["STONE"] = DBCFiles.FIXED_STONE,
        ["FIXED_STONE"] = DBCFiles.FIXED_STONE,
        ["RANDOM_STONE"] = DBCFiles.SHOP_STONE,
        ["SPECIFIED_STONE"] = DBCFiles.SHOP_STONE,
        ["SPECIFIED_ALMIGHTY_STONE"] = DBCFiles.SHOP_STONE,
        ["RELIC"] = DBCFiles.FIXED_RELIC,
        ["FIXED_RELIC"] = DBCFiles.FIXED_RELIC,
        ["DROP_RELIC"] = DBCFiles.SHOP_RELIC,
        ["FESTIVAL_CHEST"] = DBCFiles.FESTIVAL_CHEST,
        ["FESTIVAL_KEY"] = DBCFiles.FESTIVAL_TEMPLATE,
        ["USERBUFF_CARD"] = DBCFiles.USERCARD_TEMPLATE,
        ["SUBSCRIBE"] = DBCFiles.SUBSCRIBE_TEMPLATE,
        ["EMOJI_PACKAGE"] = DBCFiles.EMOJI_PACKAGE,
        ["VOUCHER"] = DBCFiles.PRICE_TEMPLATE
    };

    /// <summary>The same as single references, one for each kind that needs a row.</summary>
    internal IEnumerable<RefersAttribute> inRow(Type row) =>
        from value in Enum.GetValues(row.GetField(kind)!.FieldType).Cast<Enum>()
        let word = GoodsWord.of(value)
        where tables.ContainsKey(word)
        select new RefersAttribute(tables[word], kind, value) { needed = true };
}
