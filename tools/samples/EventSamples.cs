using commdef;
using runtime.loopevent;
using runtime.monster;
using runtime.rune;
using Data = runtime.loopevent.Data;

namespace samples;

/// <summary>The fair with each of its games, for somebody who has played for a while.</summary>
sealed class EventSamples : Samples
{
    const int day = 86400;

    protected internal override void prepare()
    {
        (Runtime.shop, Runtime.flashevent, Runtime.festival, Runtime.loopevent_expired) = (new(), new(), new(), null);
        Runtime.user.token = 85;
        long now = Runtime.time.utc;
        var flash = new runtime.flashevent.FlashEventVO(pb_flashevent.Flashevent.CreateBuilder().SetId(DBC.flashevents.Keys.First()).SetAccumulatePoint(235)
            .SetConsumedPoint(0).SetEndUtc(now + 5 * day).SetRewardUtc(now + 7 * day).Build());
        Runtime.flashevent.eventDict[flash.id] = flash;
    }

    static Data begin(LOOPEVENT_TYPE type, SCHOOL school = SCHOOL.SCH_ALONE)
    {
        var state = Runtime.loopevent = new()
        {
            hasEvent = true, type = type, themeSchool = school, duration = new(3 * day + 15000),
            activepointToday = 60, activepointAccumulate = 540, activepointUsed = 220
        };
        foreach (int id in DBC.loopevents[type].quests) state.quests[id] = new(DBC.loopeventQuests[id], school) { index = state.quests.Count };
        var quests = state.quests.Values.ToList();
        for (int i = 0; i < quests.Count; i++) quests[i].curValue = quests[i].maxValue * (4 - i) / 4;
        quests[0].getted = true;
        quests[1].curValue = quests[1].maxValue;
        return state;
    }

    public void events()
    {
        begin(LOOPEVENT_TYPE.LET_PRIZE_WHEEL);
        Runtime.loopevent_expired = new() { type = LOOPEVENT_TYPE.LET_CUSTOM_RUNE, themeSchool = SCHOOL.SCH_FIRE, duration = new(2 * day) };
        open(WINDOW_ID.EVENT);
    }

    static void wheelFound()
    {
        var wheel = begin(LOOPEVENT_TYPE.LET_PRIZE_WHEEL).prizewheel = new();
        (wheel.slots[3].level, wheel.slots[6].level, wheel.slots[7].level) = (2, 3, 2);
        open(WINDOW_ID.LOOPEVENT);
    }

    public void fairWheel() => wheelFound();

    void play(Action begin, Action start, double seconds)
    {
        begin();
        later(0.4, start);
        wait(seconds + 0.4);
    }

    static void spin()
    {
        Runtime.loopevent.pendingLoot = null;
        sys.dispatch(LoopeventNotification.PW_DRAW_RESULT, 6);
    }

    public void fairWheelTurning() => play(wheelFound, spin, 1.2);
    public void fairWheelWon() => play(wheelFound, spin, 4.4);

    static void reels()
    {
        begin(LOOPEVENT_TYPE.LET_FRUIT_MACHINE).fruitmachine = new() { bonusTimeRemain = 0 };
        open(WINDOW_ID.LOOPEVENT);
    }

    static void pull() => sys.dispatch(LoopeventNotification.FM_DRAW_RESULT, FRUIT_MACHINE_SYMBOL.FMS_FIRE, FRUIT_MACHINE_SYMBOL.FMS_FIRE, FRUIT_MACHINE_SYMBOL.FMS_FIRE);

    public void fairReels() => reels();
    public void fairReelsTurning() => play(reels, pull, 2.2);
    public void fairReelsWon() => play(reels, pull, 8.4);

    public void fairReelsFree()
    {
        reels();
        Runtime.loopevent.fruitmachine!.bonusTimeRemain = 3;
    }

    static CardmatchingInfo cards()
    {
        var info = begin(LOOPEVENT_TYPE.LET_CARD_MATCHING).cardmatching = new();
        foreach (var (slot, id) in ((int, int)[])[(2, 4), (9, 4), (5, 2), (14, 2), (8, 1), (11, 5)]) info.cards[slot].id = id;
        foreach (int slot in (int[])[2, 9, 5, 14]) info.cards[slot].opened = true;
        foreach (var card in info.cards.Values) card.isUpgrade = !card.opened;
        return info;
    }

    public void fairCards()
    {
        cards().cards[8].tmpOpened = true;
        open(WINDOW_ID.LOOPEVENT);
    }

    public void fairCardsDealt()
    {
        begin(LOOPEVENT_TYPE.LET_CARD_MATCHING).cardmatching = new();
        open(WINDOW_ID.LOOPEVENT);
    }

    public void fairCardsTurning()
    {
        var info = cards();
        open(WINDOW_ID.LOOPEVENT);
        later(0.4, () =>
        {
            info.cards[8].tmpOpened = info.cards[11].tmpOpened = true;
            sys.dispatch(LoopeventNotification.CM_OPEN_RESULT, 8);
            sys.dispatch(LoopeventNotification.CM_OPEN_RESULT, 11);
        });
    }

    static List<RuneAttr> values(params (RUNE_ATTR type, int value)[] all) => [.. all.Select(static one => new RuneAttr(one.type) { value = one.value })];

    static RunecustomInfo order(bool isMade, bool canChoose = false)
    {
        var info = new RunecustomInfo { themeSchool = SCHOOL.SCH_FIRE, template = DBC.loopevents[LOOPEVENT_TYPE.LET_CUSTOM_RUNE] };
        if (!isMade) return info;
        (info.set.type, info.set.position, info.set.mainAttr) = (DBC.runeSchools[SCHOOL.SCH_FIRE].types[0], RUNE_SLOT.RS_2, RunecustomSet.attrsOf(RUNE_SLOT.RS_2)[0]);
        info.subAttr = values((RUNE_ATTR.RA_SPEED_VALUE, 11), (RUNE_ATTR.RA_HP_RATE100, 7), (RUNE_ATTR.RA_DEFENSE_RATE100, 6), (RUNE_ATTR.RA_DEFENSE_VALUE, 18));
        if (canChoose) info.newSubAttr = values((RUNE_ATTR.RA_SPEED_VALUE, 6), (RUNE_ATTR.RA_HP_VALUE, 210), (RUNE_ATTR.RA_DEFENSE_RATE100, 8), (RUNE_ATTR.RA_HP_RATE100, 8));
        return info;
    }

    static void bench(RunecustomInfo info)
    {
        begin(LOOPEVENT_TYPE.LET_CUSTOM_RUNE, SCHOOL.SCH_FIRE).runecustom = info;
        open(WINDOW_ID.LOOPEVENT);
    }

    public void fairOrderEmpty() => bench(order(isMade: false));
    public void fairOrder() => bench(order(isMade: true, canChoose: true));

    public void fairOrderMade()
    {
        bench(order(isMade: true));
        later(0.4, static () => sys.dispatch(LoopeventNotification.RC_CREATE));
        wait(0.4);
    }

    public void fairOrderSetting()
    {
        bench(order(isMade: false));
        later(0.4, static () => sys.dispatch(LoopeventEvent.RC_SHOW_SETTING, (RunecustomSet?)order(isMade: true).set));
    }

    internal static Rune rune(int level)
    {
        var data = pb_common.RuneData.CreateBuilder().SetType(DBC.runeSchools[SCHOOL.SCH_FIRE].types[0]).SetPosition(RUNE_SLOT.RS_4).SetStar(5).SetLevel(level)
            .SetMainAttr(RUNE_ATTR.RA_CRIT_RATE100);
        foreach (var (type, value) in ((RUNE_ATTR, int)[])[(RUNE_ATTR.RA_SPEED_VALUE, 5), (RUNE_ATTR.RA_ATTACK_RATE100, 6), (RUNE_ATTR.RA_HP_RATE100, 7),
            (RUNE_ATTR.RA_ACCURACY_RATE100, 4)])
        {
            data.AddOriginalAttr(pb_common.RuneBaseAttr.CreateBuilder().SetAttrType(type).SetValue(value));
            data.AddExtraAttr(pb_common.RuneAttr.CreateBuilder().SetAttrType(type).SetValue(value + level));
        }
        var rune = new Rune();
        rune.updateData(data.Build());
        return rune;
    }

    static void forge(Rune? made)
    {
        begin(LOOPEVENT_TYPE.LET_POWERUP_RUNE, SCHOOL.SCH_FIRE).runepowerup =
            new() { themeSchool = SCHOOL.SCH_FIRE, template = DBC.loopevents[LOOPEVENT_TYPE.LET_POWERUP_RUNE], rune = made, lockedAttrs = made == null ? [] : [made.subAttrs[0].type] };
        open(WINDOW_ID.LOOPEVENT);
    }

    public void fairForge() => forge(rune(6));
    public void fairForgeEmpty() => forge(null);

    public void fairForgeGrown()
    {
        forge(rune(6));
        later(0.4, static () =>
        {
            Runtime.loopevent.runepowerup!.rune = rune(9);
            sys.dispatch(LoopeventNotification.RP_POWERUPED);
        });
    }

    public void fairForgeSeed()
    {
        forge(null);
        later(0.4, static () => sys.dispatch(RuneEvent.SELECT, rune(0)));
    }

    static MonstercustomInfo photos(int taken)
    {
        var info = new MonstercustomInfo { themeSchool = SCHOOL.SCH_LIGHT, template = DBC.loopevents[LOOPEVENT_TYPE.LET_CUSTOM_MONSTER], gettedId = taken };
        int[] kinds = [.. DBC.monsters.Values.Where(static monster => monster.canSummon && monster.school == SCHOOL.SCH_LIGHT).Select(static monster => monster.id).Take(4)];
        foreach (var (i, kind) in ((int[])[kinds[0], kinds[1], kinds[2], kinds[3], kinds[3], kinds[3]]).Index())
            info.monsters.Add(new Monster(pb_common.MonsterBase.CreateBuilder().SetTemplate(kind).SetPhysiqueHp(7 - 2 * i).SetPhysiqueAttack(3 * i - 5).SetPhysiqueDefense(i - 1).Build()) { id = i + 1 });
        return info;
    }

    static void stage(MonstercustomInfo info)
    {
        begin(LOOPEVENT_TYPE.LET_CUSTOM_MONSTER, SCHOOL.SCH_LIGHT).monstercustom = info;
        open(WINDOW_ID.LOOPEVENT);
    }

    public void fairPhotos() => stage(photos(taken: 0));
    public void fairPhotosTaken() => stage(photos(taken: 5));
    /// <summary>With too few points for another one.</summary>
    public void fairPhotosSpent()
    {
        fairPhotos();
        later(0.4, static () =>
        {
            Runtime.loopevent.activepointUsed = Runtime.loopevent.activepointAccumulate - 1;
            sys.dispatch(LoopeventNotification.UPDATE);
        });
    }

    public void fairPhotosEmpty() => stage(new() { themeSchool = SCHOOL.SCH_LIGHT, template = DBC.loopevents[LOOPEVENT_TYPE.LET_CUSTOM_MONSTER] });

    static void turn(int tab)
    {
        begin(LOOPEVENT_TYPE.LET_PRIZE_WHEEL).prizewheel = new();
        Runtime.shop.pointShopRecords[1] = new(pb_shop.BuyRecord.CreateBuilder().SetId(1).SetBuyCount(1).Build());
        open(WINDOW_ID.LOOPEVENT);
        later(0.4, () => select(WINDOW_ID.LOOPEVENT, tab));
    }

    public void fairPrizes() => turn(1);
    public void fairErrands() => turn(2);
    public void fairMarket() => turn(3);
    public void fairTokens() => turn(4);

    public void fairLeft()
    {
        begin(LOOPEVENT_TYPE.LET_CARD_MATCHING).cardmatching = new();
        Runtime.loopevent_expired = new() { type = LOOPEVENT_TYPE.LET_CUSTOM_RUNE, themeSchool = SCHOOL.SCH_FIRE, duration = new(2 * day), runecustom = order(isMade: true, canChoose: true) };
        open(WINDOW_ID.LOOPEXPIRED);
    }
}
