/*
 * Opens the windows of dungeons, tower, rifts and raids for a player who is part of the way
 * through them. prepare builds the progress in Runtime that the windows are shown with, so it has
 * to run before the other methods. Those that show a team first write monster ids into a formation
 * or deck kept in Setting, then open the window for the same floor, rift or raid.
 */
using commdef;

namespace samples;

/// <summary>Where players go for runes, relics and glory, for somebody who has been to most of them.</summary>
sealed class PlaceSamples : Samples
{
    protected internal override void prepare()
    {
        (Runtime.dungeon, Runtime.attrgeon, Runtime.religeon, Runtime.rift, Runtime.raid, Runtime.train, Runtime.continuous) = (new(), new(), new(), new(), new(), new(), new());
        // An entry is made for each dungeon type, which is why the one for DUNG_GIANT can be
        // enabled by its key just below.
        foreach (var type in DBC.dungeons.Keys) Runtime.dungeon.heroicDict[type] = new(type);
        (Runtime.dungeon.progresses[DUNGEON_TYPE.DUNG_GIANT], Runtime.dungeon.progresses[DUNGEON_TYPE.DUNG_DRAGON]) = (11, 6);
        Runtime.dungeon.heroicDict[DUNGEON_TYPE.DUNG_GIANT].enable = true;
        Runtime.dungeon.heroicDict[DUNGEON_TYPE.DUNG_GIANT].enableOption(1);
        for (int floor = 1; floor <= 10; floor++) Runtime.dungeon.addReward(DUNGEON_TYPE.DUNG_GIANT, floor);
        (Runtime.attrgeon.schedules[SCHOOL.SCH_FIRE].remainTime, Runtime.attrgeon.schedules[SCHOOL.SCH_WATER].nextTime) = (new(21840), new(123000));
        Runtime.attrgeon.progresses[SCHOOL.SCH_FIRE] = 3;
        Runtime.religeon.progresses[1] = 2;
        // resetUTC is counted from the current time, so it lies ahead whenever this runs.
        // towerTeam opens floor 38, the number given here as normalProgress.
        Runtime.tower = new() { normalProgress = 38, normalProgressHistory = 40, hardProgress = 4, normalThemes = [1, 2, 3, 1, 2, 3, 1, 2, 3, 1], hardThemes = [2, 3, 1, 2, 3, 1, 2, 3, 1, 2], resetUTC = Runtime.time.utc + 700000 };
        int boss = DBC.rifts.Keys.First();
        Runtime.rift.setRankRecord(boss, 70000, RIFT_RANK.RR_SS);
        Setting.difficulty.raid[(int)SCHOOL.SCH_WATER] = DIFFICULTY.DIFF_HARD;
        Runtime.raid.progresses[SCHOOL.SCH_WATER] = DIFFICULTY.DIFF_NORMAL;
    }

    public void dungeonGates() => open(WINDOW_ID.LOBBY_DUNGEON, DBC.clientConstants.dungeonJumpId);
    public void dungeon() => open(WINDOW_ID.DUNGEON, DBC.dungeonFloors[DUNGEON_TYPE.DUNG_DRAGON][6]);
    public void grotto() => open(WINDOW_ID.DUNGEON, BATTLE_TYPE.BTL_ATTRGEON);
    public void shrine() => open(WINDOW_ID.DUNGEON, BATTLE_TYPE.BTL_RELIGEON);
    public void heroicFloor() => open(WINDOW_ID.DUNGEONHERO, DUNGEON_TYPE.DUNG_GIANT);

    public void heroicTeam()
    {
        enlist(Setting.dungeon.getFormation(DUNGEON_TYPE.DUNG_GIANT));
        open(WINDOW_ID.PREPARE, DBC.dungeonFloors[DUNGEON_TYPE.DUNG_GIANT][11]);
    }

    public void tower() => open(WINDOW_ID.TOWER);
    public void rifts() => open(WINDOW_ID.ABYSS);
    public void riftFinds() => open(WINDOW_ID.DROP, DBC.rifts.Values.First());
    public void raids() => open(WINDOW_ID.RAID);

    public void towerTeam()
    {
        enlist(Setting.formation.getFormation(BATTLE_SCENE.TOWER));
        open(WINDOW_ID.PRETOWER, DBC.towerFloors[TOWER_DIFFICULTY.TD_NORMAL][38]);
    }

    public void riftTeam()
    {
        var rift = DBC.rifts.Values.Last();
        var saved = Setting.rift.getFormation(rift.id);
        // Slot 3 is left out: the six monsters go to slots 0, 1, 2, 4, 5 and 6. They are taken
        // five apart, at 0 to 25, so the main list needs at least 26.
        for (int i = 0; i < 6; i++) saved.monsters[i < 3 ? i : i + 1] = Runtime.monster.getMainList()[5 * i].id;
        saved.leaderIndex = 1;
        open(WINDOW_ID.PRERIFT, rift);
    }

    public void savedTeams()
    {
        // Fills three decks of the last rift, the one riftTeam opens. Steps of 4 from a different
        // start keep them apart: deck 0 takes monsters 0, 4, 8, 12 and 16, deck 2 takes 2, 6, 10,
        // 14 and 18.
        foreach (var (number, deck) in Setting.deckAbyss.getDeck(DBC.rifts.Values.Last().id).Take(3).Index())
        {
            deck.leader = number;
            for (int i = 0; i < 5; i++)
            {
                var monster = Runtime.monster.getMainList()[number + 4 * i];
                deck.monsters[i] = monster.id;
                Runtime.monster.collection.Add(monster.templateId);
            }
        }
        // The decks are filled before the window opens, and the button that shows them is pressed
        // once it stands.
        riftTeam();
        later(0.5, static () => part<Button>(WINDOW_ID.PRERIFT, "deckBtn").onClick!());
    }

    public void raidTeams()
    {
        // Formations count from 1 and their slots from 0: i = 4 puts monster 20 into slot 1 of
        // formation 2.
        for (int i = 0; i < 6; i++) Setting.raid.getFormation(SCHOOL.SCH_FIRE, 1 + i / 3)!.monsters[i % 3] = Runtime.monster.getMainList()[5 * i].id;
        open(WINDOW_ID.PRERAID, DBC.raids[SCHOOL.SCH_FIRE]);
    }
}
