using runtime.monster;
using runtime.summon;

namespace samples;

/// <summary>The scrolls, and whoever answers them.</summary>
[Place("chara")]
sealed class SummonSamples : Samples
{
    protected internal override void prepare()
    {
        (Runtime.summon, Runtime.flashevent, Runtime.addiction) = (new(), new(), new());
        foreach (int scroll in DBC.scrolls.Keys) Runtime.summon.scrollCounts[scroll] = 4 + 9 * (scroll % 2);
        foreach (var piece in DBC.scrollPieces.Values) Runtime.summon.pieceCounts[piece.id] = 10 * piece.id;
    }

    /// <summary>Somebody with five stars is coming; they have risen already.</summary>
    public void summoning()
    {
        open(WINDOW_ID.FISSION, new Monster(944, 1, 5));
        wait(2.2);
    }

    /// <summary>It stands there.</summary>
    public void summonGrand()
    {
        open(WINDOW_ID.FISSION, born(944, 5));
        hurry();
    }

    public void summon() => open(WINDOW_ID.SUMMON);
    public void summonWeeks()
    {
        summonGuests();
        later(0.5, static () => part<Button>(WINDOW_ID.SUMMON, "helpBtn").onClick!());
    }

    public void summonBright() => open(WINDOW_ID.SUMMON, 2);

    /// <summary>This week's guests, and who is expected next.</summary>
    public void summonGuests()
    {
        int[] guests = [941, 504, 502, 944, 505];
        Runtime.summon.exclusiveSummons = [new() { index = 0, monsters = guests, available = true, id = 1 }, new() { index = 1, monsters = [942, 501, 503], id = 2 }];
        Runtime.summon.exclusiveTime = new(270000);
        open(WINDOW_ID.SUMMON, 4);
    }

    public void summonBoost() => duringEvent(1, 2);
    public void summonWish() => duringEvent(2, 5);

    static void duringEvent(int week, int scroll)
    {
        var (twoDays, flash) = (172800, pb_flashevent.Flashevent.CreateBuilder().SetId(week));
        Setting.user.boostFEId = week;
        Runtime.flashevent.eventDict[week] = new(flash.SetEndUtc(Runtime.time.utc + twoDays).Build());
        open(WINDOW_ID.SUMMON, scroll);
    }

    public void rate()
    {
        Runtime.summon.pityMap[commdef.PITY_RANGE.PR_SCHOOL3].nat4Count = 12;
        open(WINDOW_ID.SUMMON, 2);
        open(WINDOW_ID.RATE);
    }

    public void rateLuck()
    {
        rate();
        later(0.3, static () => select(WINDOW_ID.RATE, 1));
    }

    public void wishlist() => open(WINDOW_ID.WISHLIST, 1);

    public void wishlistChosen()
    {
        wishlist();
        later(0.3, static () =>
        {
            foreach (int school in (int[])[1, 3])
            {
                View.getOpenedWindow(WINDOW_ID.WISHLIST)!.node.below<Button>(hidden: true).Where(static button => button.node.name == "schoolBtns").ElementAt(school - 1).onClick!();
                part<DataListVirtual>(WINDOW_ID.WISHLIST, "monsterGrid").selectedIndex = school % 2;
            }
        });
    }

    public void summonNew()
    {
        open(WINDOW_ID.FISSION, born(504, 4));
        hurry();
    }

    public void summonBlessing()
    {
        open(WINDOW_ID.FISSION, new BlessingPick(2, []) { monsters = [new(504, 1, 4), new(302, 1, 3), new(403, 1, 3)] });
        hurry();
    }

    static Monster born(int template, int star)
    {
        var monster = new Monster(template, 1, star) { isNewTemplate = true };
        monster.stat.physique = new(7, -2, 10);
        return monster;
    }

    /// <summary>To where the light around them has faded.</summary>
    static void hurry() => later(0.4, static () =>
    {
        sys.dispatch(SummonEvent.SKIP_ANIM);
        wait(0.8);
    });

    public void summonTen()
    {
        Runtime.summon.scrollCounts[1] = 0;
        open(WINDOW_ID.FISSIONX, 1);
        later(0.2, gather);
    }

    static void gather()
    {
        foreach (int template in (int[])[101, 202, 303, 502, 403, 201, 102, 302, 103, 401])
            sys.dispatch(SummonNotification.SUMMON_SUCCESS, new Monster(template, 1, DBC.monsters[template].defaultStar) { isNewTemplate = template % 5 == 2 });
    }

    public void monsterGrows()
    {
        var monster = Runtime.monster.getMainList()[9];
        var before = pb_monster.PowerupSnapshot.CreateBuilder().SetLevel(monster.level - 3).SetExp(0).SetSoulLevel(0).Build();
        var after = before.ToBuilder().SetLevel(monster.level).SetExp(50).Build();
        open(WINDOW_ID.FISSION, pb_monster.S_POWERUP.CreateBuilder().SetMonsterId(monster.id).SetBefore(before).SetAfter(after).Build());
        hurry();
    }
}
