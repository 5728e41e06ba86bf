/*
 * Gathers what one battle brings a player and turns it into the result message. The adding methods
 * credit the player's record and note the find in the loot list or in the sums of gold and bottled
 * experience, while teach fills the team list. The rolls, such as finds, chance, rune and relic,
 * add nothing by themselves: their result has to be handed to an adding method. told comes last,
 * since it reads those lists and sums as they stand at that moment.
 */
using commdef;
using dbc;
using pb_common;
using pb_monster;
using server.game;
using server.modules.events;
using server.modules.gear;
using server.modules.monsters;
using server.modules.quests;
using server.modules.shop;
using Monster = pb_common.Monster;

namespace server.modules.battles;

/// <summary>What one battle brings. All that is added is the player's at once.</summary>
/// <param name="luck">By how many percent more is found.</param>
/// <param name="isCharmed">A clover brings everything more than once.</param>
sealed class Spoils(Player player, Random random, int luck = 0, bool isCharmed = false)
{
    /// <summary>
    /// A lost battle divides its experience by lossShare, so 1000 becomes 100. A box offers
    /// thingsInBox things, with the ids 1 to 3.
    /// </summary>
    const int lossShare = 10, hundred = 100, thingsInBox = 3;

    /// <summary>
    /// One entry for each member that teach was given, borrowed ones too.
    /// </summary>
    readonly List<ResultMonster> team = [];
    readonly List<BattleLoot> loot = [];
    /// <summary>
    /// Read when the object is made, before teach pours anything in, so that told can show the
    /// bottle as it was.
    /// </summary>
    readonly ExpBottle bottle = player.user.Bottle;
    int gold, bottled;

    /// <summary>
    /// Methods read this property, while the initializers read the constructor parameter of the
    /// same name.
    /// </summary>
    public Player player { get; } = player;
    public bool hasLoot => loot.Count > 0;

    /// <summary>Shares experience among the team. What a grown monster can't use goes into the bottle in part.</summary>
    public void teach(IReadOnlyList<Monster> members, int exp, bool won)
    {
        // The percentage of unused experience that the bottle catches: the base value plus what
        // the tech adds.
        int caught = DBC.constants.expBottleBaseCollectPct + Techs.bonus(player, TECH_TYPE.TECH_EXP_BOTTLE);
        // The buff comes first, then the loss. 1000 with a bonus of 50 % is 1500, and 150 after a
        // defeat. Both divisions round down.
        exp = exp * (hundred + player.bonus(USERBUFF_TYPE.UBT_DOUBLE_EXP)) / hundred / (won ? 1 : lossShare);
        foreach (var monster in members)
        {
            // The share depends on the size of the team, whoever is in it, and the remainder is
            // dropped: 1000 among three gives 333 each. An empty team never gets here, so nothing
            // is divided by zero.
            int part = exp / members.Count;
            if (DBC.monsters[monster.Base.Template].familyId == DBC.monsterConstants.rainbowmonFamily) part += part * DBC.monsterConstants.rainbowmonBattleExpBonusPct / hundred;
            // Null for a member that the player doesn't keep. It takes its share out of the sum
            // and is told, but nothing is fed or bottled for it. For the others the kept record
            // gives level and experience, not the copy handed in.
            var own = player.all<RawMonster>().find(monster.Id);
            var told = ResultMonster.CreateBuilder().SetIsAid(monster.Id == 0).SetTemplateId(monster.Base.Template)
                .SetStar(monster.Star).SetLevel(own?.Level ?? monster.Level).SetTalentStar(monster.TalentStar).SetExpBefore(own?.Exp ?? monster.Exp);
            if (own != null)
            {
                var (fed, rest) = MonsterRules.feed(own, part);
                // With a rest of 200 and 30 % caught, 60 go into the bottle. It is rounded down
                // for each monster, not once for the team.
                bottled += (int)rest * caught / hundred;
                // The gain stays unset if the monster could use nothing of its share.
                if (rest < part) told.SetExpGain(part - (int)rest);
                // Both states are handed over, the one before and the one after feeding; the new
                // one is stored right after.
                Feats.monsterGrown(player, own, fed, isStrengthened: false);
                player.all<RawMonster>().put(own.Id, fed);
            }
            team.Add(told.Build());
        }
        // Poured in once for the whole team. The sum runs on for as long as the object lives, so
        // teach expects to be called once.
        player.fillBottle(bottled);
    }

    /// <summary>
    /// Gold doesn't become an entry in the loot list. It is summed up, and told puts the sum into
    /// the base loot.
    /// </summary>
    public void addGold(int amount)
    {
        player.gain(gold: amount);
        gold += amount;
    }

    /// <summary>
    /// Diamonds are told as a find of their own, which is why the base loot in told names 0 of
    /// them.
    /// </summary>
    public void addDiamonds(int count)
    {
        player.gain(diamond: count);
        loot.Add(BattleLoot.CreateBuilder().SetDiamond(count).Build());
    }

    /// <param name="isExtra">Whether it is told among the finds.</param>
    public void addGlory(int amount, bool isExtra)
    {
        // The glory is credited in either case; isExtra decides only about the entry in the list.
        player.change(user => user.Glory += amount);
        if (isExtra) loot.Add(BattleLoot.CreateBuilder().SetGlory(amount).Build());
    }

    public void add(RuneData rune)
    {
        // The rune has to be obtained first, because the entry names it by the id of the kept
        // record.
        loot.Add(BattleLoot.CreateBuilder().SetRuneId(player.obtain(rune).Id).Build());
        Feats.runeFound(player, rune);
    }

    public void add(RelicData relic) => loot.Add(BattleLoot.CreateBuilder().SetRelicId(player.obtain(relic).Id).Build());

    public void addEssences(int id, int count)
    {
        player.gainEssence(id, count);
        loot.Add(BattleLoot.CreateBuilder().SetEssence(Essence.CreateBuilder().SetId(id).SetCount(count)).Build());
    }

    public void addScrolls(int id, int count)
    {
        player.obtainScrolls(id, count);
        loot.Add(BattleLoot.CreateBuilder().SetScroll(ScrollInfo.CreateBuilder().SetId(id).SetCount(count)).Build());
    }

    public void addMonster(int template)
    {
        // The monster comes with the default star of its template, and the entry tells the same
        // body and star that were obtained.
        var (body, star) = (MonsterRecords.body(template), DBC.monsters[template].defaultStar);
        player.obtain(body, star);
        loot.Add(BattleLoot.CreateBuilder().SetMonster(LootMonster.CreateBuilder().SetMonster(body).SetStar(star)).Build());
    }

    public void addRainbowmons(int star, int count)
    {
        int template = DBC.monsterConstants.rainbowmonId;
        // Each one is obtained by itself, but all of them share one entry with their count.
        for (int i = 0; i < count; i++) player.obtain(MonsterRecords.body(template), star);
        loot.Add(BattleLoot.CreateBuilder().SetRainbowmon(LootRainbowmon.CreateBuilder().SetTemplate(template).SetStar(star).SetLevel(1).SetCount(count)).Build());
    }

    public void add(Stone stone)
    {
        player.obtain(stone);
        loot.Add(BattleLoot.CreateBuilder().SetStone(stone).Build());
    }

    /// <summary>
    /// Goes on through the method for rolled runes, so it is obtained, told and reported to Feats
    /// like them.
    /// </summary>
    public void add(FixedRune rune) => add(RuneRules.create(random, rune.type, rune.star, rune.quality, (RUNE_SLOT)rune.slot, rune.mainAttr));

    /// <summary>His record has them already.</summary>
    public void addFestivalPoints(int festival, int points) =>
        loot.Add(BattleLoot.CreateBuilder().SetFestpoint(Festpoint.CreateBuilder().SetId(festival).SetPoint(points)).Build());

    public void addFestivalChest(int id) => loot.Add(BattleLoot.CreateBuilder().SetChest(Festivals.open(player, id, random)).Build());

    /// <summary>
    /// The maker is called anew for each offer, so the three things in a box are separate rolls.
    /// </summary>
    public void addBox(Func<RuneData> make) => addBox((box, id) => box.AddLootRune(LootRune.CreateBuilder().SetId(id).SetData(make())));
    public void addBox(Func<RelicData> make) => addBox((box, id) => box.AddLootRelic(LootRelic.CreateBuilder().SetId(id).SetData(make())));
    public void addBox(Func<Stone> make) => addBox((box, id) => box.AddLootStone(LootStone.CreateBuilder().SetId(id).SetStone(make())));

    /// <summary>The player takes one of them, whenever he likes.</summary>
    void addBox(Action<Picking.Builder, int> offer)
    {
        // Nothing in the box is obtained here. The offers are kept as a Picking under a new id,
        // and the loot entry carries only that id.
        var box = Picking.CreateBuilder().SetId(player.newId()).SetFrom(LOOT_FROM.LF_BATTLE);
        for (int id = 1; id <= thingsInBox; id++) offer(box, id);
        player.all<Picking>().put(box.Id, box.Build());
        loot.Add(BattleLoot.CreateBuilder().SetPickId(box.Id).Build());
    }

    /// <summary>How many times something is found: each full 100 % bring one more, and the rest is the chance of another.</summary>
    public int finds => (1 + luck / hundred + (chance(luck % hundred) ? 1 : 0)) * (isCharmed ? DBC.constants.luckycharmDropTimes : 1);

    /// <summary>
    /// Next gives 0 to 99, so 0 % never hits and 100 % always does. For finds, a luck of 250 means
    /// three sure ones and a chance of 50 % for a fourth, rolled again at each reading.
    /// </summary>
    public bool chance(int percent) => random.Next(hundred) < percent;

    /// <summary>One of these runes, of any star and quality in between. Some places have fewer kinds than the table has room for.</summary>
    public RuneData rune(int[] types, int minStar, int maxStar, RUNE_QUALITY best, RUNE_QUALITY worst = RUNE_QUALITY.RQ_GENERAL) =>
        RuneRules.create(random, any(types), random.Next(minStar, maxStar + 1),
            (RUNE_QUALITY)random.Next((int)worst, (int)best + 1));

    /// <summary>
    /// Next leaves out its upper bound, hence the + 1 that lets the best quality come up. The worst
    /// must not lie above the best.
    /// </summary>
    public RelicData relic(int[] templates, RUNE_QUALITY best, RUNE_QUALITY worst = RUNE_QUALITY.RQ_GENERAL) =>
        RelicRules.create(random, any(templates), (RUNE_QUALITY)random.Next((int)worst, (int)best + 1));

    /// <summary>For one of these runes, and of any quality in between.</summary>
    public Stone stone(STONE_TYPE type, int[] runes, RUNE_QUALITY best, RUNE_QUALITY worst = RUNE_QUALITY.RQ_MAGIC) =>
        StoneRules.create(random, type, any([.. runes.Where(static rune => rune != 0)]), (RUNE_QUALITY)random.Next((int)worst, (int)best + 1));

    /// <summary>
    /// Needs at least one entry: for an empty array the index 0 is drawn, and reading it throws.
    /// </summary>
    T any<T>(T[] choice) => choice[random.Next(choice.Length)];

    /// <summary>
    /// Changes nothing for the player. The result has no number yet; in a series, Series.add gives
    /// it one.
    /// </summary>
    public ContinuousResult told(bool won, int clearMs)
    {
        var told = ContinuousResult.CreateBuilder()
            .SetResult(BattleResult.CreateBuilder().SetResult(won ? BATTLE_RESULT.BR_WIN : BATTLE_RESULT.BR_LOSE).SetClearMs(clearMs)
                .SetLootBase(LootBase.CreateBuilder().SetGold(gold).SetDiamond(0).SetEnergy(0).SetBottleExp(bottled)).AddRangeLoot(loot))
            .AddRangeBeforeMonster(team);
        // Nobody needs to see a bottle that stays as it was.
        if (bottled > 0) told.SetBeforeBottle(bottle);
        return told.Build();
    }
}
