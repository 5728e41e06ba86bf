using commdef;
using runtime.relic;
using runtime.rune;
using static commdef.RELIC_AFFIX_TYPE;
using static commdef.RUNE_ATTR;
using static commdef.RUNE_SLOT;

namespace tests.state;

public sealed class GearRulesTest
{
    public GearRulesTest() => SmallGame.open();

    [Fact]
    public void a_price_grows_with_prefix_and_buff()
    {
        DBC.runeConstants = new() { basePrice = 100, prefixPriceScale = 150 };
        DBC.runeStars = new() { [5] = new() { star = 5, pricePct = 100 } };
        DBC.runeQualities = new() { [RUNE_QUALITY.RQ_GENERAL] = new() { pricePct = 100 } };
        DBC.userbuffs = new() { [1] = new() { id = 1, type = USERBUFF_TYPE.UBT_RUNE_PRICE_INCREASE, valuePct = 20 } };
        var rune = SmallGame.rune(1, 1, RS_1);
        Assert.Equal(100, rune.price);
        rune.prefixAttr = new(RA_SPEED_VALUE);
        Assert.Equal(150, rune.price);
        Runtime.user.buffCenter.update(pb_user.Userbuff.CreateBuilder().SetId(1).SetEndCount(1).Build());
        Assert.Equal(180, rune.price);
    }

    /// <summary>Kind 1 needs four runes and kinds 2 and 4 two; kind 3 stands in for kinds 1 and 2, which are of its school.</summary>
    [Theory]
    [InlineData("111122", "1 2")]
    [InlineData("1113", "1")]
    [InlineData("222222", "2 2 2")]
    [InlineData("243", "2")]
    [InlineData("43", "")]
    [InlineData("1112", "")]
    public void sets_are_completed_by_their_school(string kinds, string sets)
    {
        var worn = kinds.Select((kind, index) => SmallGame.rune(index + 1, kind - '0', (RUNE_SLOT)(index + 1))).ToDictionary(static rune => rune.slot, static rune => (Rune?)rune);
        Assert.Equal(sets, string.Join(' ', RuneHelper.getRuneSets(worn).Select(static set => set.type)));
    }

    [Fact]
    public void runes_are_filtered_and_ordered_by_their_attributes()
    {
        foreach (var rune in new[]
        {
            SmallGame.rune(1, 1, RS_1, (RA_CRIT_RATE100, 8)), SmallGame.rune(2, 1, RS_1, (RA_SPEED_VALUE, 4), (RA_CRIT_RATE100, 9)),
            SmallGame.rune(3, 2, RS_1, (RA_SPEED_VALUE, 9)), SmallGame.rune(4, 2, RS_1)
        }) Runtime.rune.all.add(rune);
        Runtime.rune.all.get(1)!.subAttrs[0].amplifyValue = 3;
        RuneHelper.recollect(true);

        Assert.Equal([3, 2, 1, 4], order(new() { subProp = RA_SPEED_VALUE }, RUNE_SORTING_TYPE.SUB_PROPERTY));
        Assert.Equal([2, 1, 3, 4], order(new() { subProp = RA_SPEED_VALUE, subProp2 = RA_CRIT_RATE100 }, RUNE_SORTING_TYPE.SUB_PROPERTY_SUM));
        Assert.Equal([2], pass(new() { subProp = RA_SPEED_VALUE, subProp2 = RA_CRIT_RATE100 }));
        Assert.Equal([1, 4], pass(new() { excludeProp = RA_SPEED_VALUE }));
        // What stones have added does not count, and an upper bound of 0 forbids the attribute.
        Assert.Equal([1], pass(range(RA_CRIT_RATE100, 5, 8)));
        Assert.Equal([3, 4], pass(range(RA_CRIT_RATE100, 0, 0)));

        static int[] order(RuneOption option, RUNE_SORTING_TYPE sorting)
        {
            RuneHelper.init(option);
            RuneHelper.sort(sorting);
            return [.. RuneHelper.slotRunes[RS_1].Select(static rune => rune.id)];
        }

        static int[] pass(RuneOption option)
        {
            RuneHelper.init(option);
            return [.. RuneHelper.allRunes.Where(RuneHelper.checkPass).Select(static rune => rune.id)];
        }

        static RuneOption range(RUNE_ATTR type, int min, int max)
        {
            var option = new RuneOption { useRangeMode = true };
            option.attrRanges.Add(new() { min = new(type) { value = min }, max = new(type) { value = max } });
            return option;
        }
    }

    [Fact]
    public void opposed_affixes_cancel_out()
    {
        openRelics();
        Assert.Equal("RAT_ATTR_ATTACK 12", merge((1, 10), (1, 5), (2, 3)));
        Assert.Equal("RAT_ATTRDOWN_ATTACK 2", merge((1, 1), (2, 3)));
        Assert.Equal("RAT_ATTR_ATTACK 0", merge((1, 3), (2, 3)));

        static string merge(params (int id, int value)[] affixes) => string.Join(", ", relic(1, affixes).affixes.Select(static affix => $"{affix.type} {affix.value}"));
    }

    [Fact]
    public void relics_are_filtered_and_ordered_by_their_affixes()
    {
        openRelics();
        foreach (var one in new[] { relic(1, (1, 4)), relic(2, (2, 6)), relic(3), relic(4, (1, 9)) }) Runtime.relic.all.add(one);
        var option = new RelicOption { affix1 = RAT_ATTR_ATTACK };
        RelicHelper.init(option);
        RelicHelper.recollect(true);
        RelicHelper.sort(RELIC_SORTING_TYPE.AFFIX);
        // Less attack is worse than nothing.
        Assert.Equal([4, 1, 3, 2], RelicHelper.schoolRelics[SCHOOL.SCH_FIRE].Select(static relic => relic.id));
        Assert.Equal([1, 2, 4], RelicHelper.allRelics.Where(RelicHelper.checkPass).Select(static relic => relic.id));
        option.reset();
        option.schools.Remove(SCHOOL.SCH_FIRE);
        Assert.DoesNotContain(RelicHelper.allRelics, RelicHelper.checkPass);
    }

    static void openRelics()
    {
        DBC.relics = new() { [1] = new() { id = 1, slot = RELIC_SLOT.RLS_SCHOOL, school = SCHOOL.SCH_FIRE, category = 1 } };
        DBC.relicCategories = new() { [1] = new() { id = 1, attr = new() { type = RELIC_MAIN_ATTR.RMA_HP_VALUE } } };
        DBC.relicAffixes = new() { [1] = new() { id = 1, type = RAT_ATTR_ATTACK, valueMax = 10 }, [2] = new() { id = 2, type = RAT_ATTRDOWN_ATTACK, valueMax = 10, isNegative = true } };
        DBC.relicAffixesByType = DBC.relicAffixes.Values.ToDictionary(static row => row.type);
        DBC.relicAffixInfoes = new() { [RAT_ATTR_ATTACK] = new() { type = RAT_ATTR_ATTACK }, [RAT_ATTRDOWN_ATTACK] = new() { type = RAT_ATTRDOWN_ATTACK, positiveType = RAT_ATTR_ATTACK } };
    }

    static Relic relic(int id, params (int id, int value)[] affixes) => Relic.fromProto(pb_common.Relic.CreateBuilder().SetId(id)
        .SetData(pb_common.RelicData.CreateBuilder().SetTemplateId(1)
            .AddRangeAffix(affixes.Select(static affix => pb_common.RelicAffix.CreateBuilder().SetId(affix.id).SetValue(affix.value).Build()))).Build());
}
