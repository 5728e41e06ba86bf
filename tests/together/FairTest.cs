using commdef;
using pb_loopevent;
using runtime.loopevent;
using server.game;
using server.modules.events;
using server.modules.gear;

namespace tests.together;

public sealed class FairTest(GameTables tables) : IClassFixture<GameTables>
{
    static readonly WINDOW_ID[] notes = [WINDOW_ID.LOOT, WINDOW_ID.FISSION, WINDOW_ID.ALERT];

    /// <summary>No game takes longer for somebody with so many points.</summary>
    const int most = 80;

    /// <summary>Prizes that were shown, in the player's own world.</summary>
    static int prizes;

    /// <summary>
    /// Two players live through a month at the fair. One plays each game in its window until his points are gone, and takes home what he
    /// has made when the next event has begun; the other only looks.
    /// </summary>
    [Fact]
    public void a_month_at_the_fair()
    {
        _ = tables;
        using var town = new Neighbours();
        var first = new DateTime(2100, 2, 1, 12, 0, 0);
        town.setClock(first);
        var (fennel, _) = (town.join("Fennel"), town.join("Watcher"));
        var played = new HashSet<LOOPEVENT_TYPE>();
        for (int i = 0; i < 7; i++)
        {
            // Five events last for five days, and the last one until the month is over.
            var day = i < 6 ? first.AddDays(5 * i) : first.AddMonths(1);
            town.setClock(day);
            town.agree();
            takeHome(town, fennel);
            var game = fennel.ask(static () => DBC.loopevents[Runtime.loopevent.type].game);
            Assert.Equal(i < 6, played.Add(game));
            town.give(fennel, prepare);
            town.agree();

            int moves = 0;
            for (; fennel.ask(move); moves++)
            {
                town.runUntil(() => fennel.ask(isReady), () => $"The window stays blocked in {game}, after {moves} moves.");
                Assert.True(moves < most, $"{game} never ends.");
                // The line breaks with one card up.
                if (game != LOOPEVENT_TYPE.LET_CARD_MATCHING || moves != 8) continue;
                town.leave(fennel);
                fennel = town.join("Fennel");
            }
            Assert.True(moves >= 5, $"{game} was over after {moves} moves.");
            if (game is LOOPEVENT_TYPE.LET_PRIZE_WHEEL or LOOPEVENT_TYPE.LET_FRUIT_MACHINE or LOOPEVENT_TYPE.LET_CARD_MATCHING) Assert.NotEqual(0, fennel.ask(static () => prizes));
            town.agree();
            // New cards have no places before they are shuffled, but those of a login have.
            if (game == LOOPEVENT_TYPE.LET_CARD_MATCHING) continue;
            town.setClock(day.Date.AddDays(1).AddMinutes(1));
            town.agree();
        }
    }

    static void prepare(Player player)
    {
        Fair.renew(player);
        player.set(player.get<EventInfo>().ToBuilder().SetAccumulateActivepoint(400).SetUsedActivepoint(0).Build());
        var school = Calendar.fair(Now.day).school;
        if (school != SCHOOL.SCH_ALONE) player.obtain(RuneRules.create(new Random(1), DBC.runeSchools[school].types.First(static type => type != 0), 5, RUNE_QUALITY.RQ_LEGEND));
    }

    /// <summary>Closes what lies above the window. False as long as it takes no input.</summary>
    static bool isReady()
    {
        if (Array.Find(notes, View.isOpen) is var note and not default(WINDOW_ID))
        {
            if (note == WINDOW_ID.LOOT) prizes++;
            View.close(note);
            return false;
        }
        return !View.isWaitingOpcode && View.isAnimateOpen(WINDOW_ID.LOOPEVENT) && View.getOpenedWindow(WINDOW_ID.LOOPEVENT) is { isBlocking: false }
            && Runtime.loopevent.pendingLoot == null;
    }

    /// <summary>What somebody with a good memory does next; false when he can do no more.</summary>
    static bool move()
    {
        if (!View.isOpen(WINDOW_ID.LOOPEVENT))
        {
            View.open(WINDOW_ID.LOOPEVENT);
            return true;
        }
        var state = Runtime.loopevent;
        int points = state.getRemainPoint();
        return DBC.loopevents[state.type].game switch
        {
            LOOPEVENT_TYPE.LET_PRIZE_WHEEL => ask(points >= DBC.loopeventConstants.PWCost, LoopeventEvent.PW_DRAW),
            LOOPEVENT_TYPE.LET_FRUIT_MACHINE => ask(points >= DBC.loopeventConstants.FMCost || state.fruitmachine!.bonusTimeRemain > 0, LoopeventEvent.FM_DRAW),
            LOOPEVENT_TYPE.LET_CARD_MATCHING => points >= DBC.loopeventConstants.CMCost && turn(state.cardmatching!),
            LOOPEVENT_TYPE.LET_CUSTOM_RUNE => order(state.runecustom!, points),
            LOOPEVENT_TYPE.LET_POWERUP_RUNE => forge(state.runepowerup!, points),
            _ => ask(points >= MonstercustomInfo.prices(state.monstercustom!.template, state.themeSchool).repeat, LoopeventEvent.MC_REPEAT_SUMMON, state.monstercustom)
        };
    }

    static bool ask(bool can, string wish)
    {
        if (can) sys.dispatch(wish);
        return can;
    }

    /// <summary>Somebody new first, and then others of his kind.</summary>
    static bool ask(bool can, string wish, MonstercustomInfo info)
    {
        if (can && info.monsters.Count > 0) sys.dispatch(wish, info.monsters[0].templateId);
        else if (can) sys.dispatch(LoopeventEvent.MC_SUMMON);
        return can;
    }

    static bool turn(CardmatchingInfo table)
    {
        var hidden = table.cards.Values.Where(static card => !card.opened && !card.tmpOpened).ToList();
        if (hidden.Count == 0) return false;
        var first = table.cards.GetValueOrDefault(table.firstOpenSlot);
        var wanted = first != null ? hidden.Find(card => card.id == first.id) : hidden.Find(card => card.id > 0 && hidden.Exists(other => other != card && other.id == card.id));
        sys.dispatch(LoopeventEvent.CM_OPEN, (wanted ?? hidden.Find(static card => card.id == 0) ?? hidden[0]).slot);
        return true;
    }

    static bool order(RunecustomInfo info, int points)
    {
        if (info.newSubAttr != null) sys.dispatch(LoopeventEvent.RC_CHOOSE_SUBATTR, true);
        else if (info.subAttr == null)
        {
            var slot = RUNE_SLOT.RS_4;
            sys.dispatch(LoopeventEvent.RC_CREATE, new RunecustomSet { type = DBC.runeSchools[info.themeSchool].types[0], position = slot, mainAttr = RunecustomSet.attrsOf(slot)[0] });
        }
        else return ask(points >= DBC.loopeventRuneCustomConstants.randomSubattrCost, LoopeventEvent.RC_RANDOM_SUBATTR);
        return true;
    }

    static bool forge(RunepowerupInfo info, int points)
    {
        var rules = DBC.loopeventRunePowerupConstants;
        if (info.rune != null) return ask(points >= rules.powerupCost && info.rune.level < rules.powerupMaxLevel, LoopeventEvent.RP_POWERUP);
        var seed = Runtime.rune.all.dict.Values.First(rune => rune.level == 0 && rune.star >= rules.seedRuneMinStar && rune.quality >= rules.seedRuneMinQuality
            && rune.school == info.themeSchool);
        sys.dispatch(LoopeventEvent.RP_SET_SEEDRUNE, seed.id, new[] { seed.subAttrs[0].type });
        return true;
    }

    /// <summary>From the window of the event that is over.</summary>
    static void takeHome(Neighbours town, Neighbour player)
    {
        int owned = player.ask(countOwned);
        bool isLeft = player.ask(static () =>
        {
            View.close(WINDOW_ID.LOOPEVENT);
            if (Runtime.loopevent_expired == null) return false;
            View.open(WINDOW_ID.LOOPEXPIRED);
            return true;
        });
        if (!isLeft) return;
        town.runUntil(() => player.ask(static () => View.isAnimateOpen(WINDOW_ID.LOOPEXPIRED)));
        player.run(static () =>
        {
            var left = Runtime.loopevent_expired!;
            if (left.runecustom != null) sys.dispatch(LoopeventEvent.RC_GET);
            else if (left.runepowerup != null) sys.dispatch(LoopeventEvent.RP_GET);
            else sys.dispatch(LoopeventEvent.MC_GET, left.monstercustom!.monsters[^1].id);
        });
        town.runUntil(() => player.ask(countOwned) == owned + 1, static () => "What was made did not come home.");
        player.run(static () =>
        {
            View.close(WINDOW_ID.FISSION);
            View.close(WINDOW_ID.LOOPEXPIRED);
        });
        town.agree();
    }

    static int countOwned() => Runtime.rune.all.count + Runtime.monster.bag.Count;
}
