/*
 * Lists battle places, each as a name, a path of buttons in the form that Traveller.press reads,
 * and what to do on arrival. Most actions choose a team and then fight to the result or give up.
 * The two helpers at the end do this with the usual team, and the other lists of Places share
 * them.
 */
namespace tour;

/// <summary>What the map leads to: the campaign, and the places below the hills and above the clouds.</summary>
static partial class Places
{
    static readonly Place[] battles =
    [
        new("campaign", "mapBtn areas/0 actList/0/battleBtn", fightThere),
        new("dungeons", "mapBtn dungeonBtn list/0 battleBtn", leaveThere),
        new("training", "mapBtn areas/0 difficultyBtn difficultyList/0 trainBtn", fightThere),
        new("reserve", "mapBtn areas/0 actList/0/battleBtn reserveBtn", static me => me.press("list/0")),
        new("saved teams", "mapBtn dungeonBtn list/0 battleBtn deckBtn", static me => me.open(WINDOW_ID.DECK, "deckList/0/addBtn")),
        new("orders for skills", "mapBtn dungeonBtn list/0 battleBtn", static me =>
        {
            me.hold("monsterList/0");
            me.press("tabArea/list/2 strategyToggle situationList/1/conditionBtn conditionList/1");
        }),
        new("dungeon trials", "mapBtn dungeonBtn list/0 floorList/10/battleBtn", static me =>
        {
            me.open(WINDOW_ID.DUNGEONHERO, "heroicBtn");
            // The count is taken once before the touch, from the dungeon the window shows, so the
            // window has to be open by now.
            me.change(static () => Runtime.dungeon.heroicDict[WindowDungeonhero.curDungeon].options.Count(static option => option.enabled), "categoryList/0/optionList/1");
        }),
        new("dungeon records", "mapBtn dungeonBtn list/0 rankBtn", static me => me.press("tabArea/list/1")),
        new("grottoes", "mapBtn dungeonBtn list/1 battleBtn", leaveThere),
        new("shrines", "mapBtn dungeonBtn list/2 battleBtn", static me =>
        {
            me.choose();
            // The orders go between the pause button and the surrender: settingBtn, tacticBtn,
            // minibossBtn, miniOrderBtns, abandonBtn, yesBtn.
            me.surrender("tacticBtn minibossBtn miniOrderBtns");
        }),
        new("tower", "mapBtn coreBtn battleBtn", leaveThere),
        new("tower records", "mapBtn coreBtn recordBtn", static me => me.press("recordList/0")),
        new("rift", "mapBtn riftBtn startBtn", leaveThere),
        new("raids", "mapBtn raidBtn startBtn", static me =>
        {
            me.choose(6);
            me.surrender();
        }),
        new("raid records", "mapBtn raidBtn replayBtn", static me => me.press("summaryList/0")),
    ];

    static void fightThere(Traveller me)
    {
        me.choose();
        me.fight();
    }

    /// <summary>
    /// Gives the battle up as soon as it has begun, unlike Traveller.leave, which lets it go on
    /// behind the screen.
    /// </summary>
    static void leaveThere(Traveller me)
    {
        me.choose();
        me.surrender();
    }
}
