/*
 * Lists the places where monsters and runes are gained, spent, stored or strengthened. Many
 * actions use Traveller.change, which reads a number from Runtime, presses the buttons and waits
 * until the number is another one. More and fewer both count, so the same check serves calls and
 * storage.
 */
namespace tour;

/// <summary>Where monsters come from, live and grow.</summary>
static partial class Places
{
    static readonly Place[] growing =
    [
        new("workshop", "strengthenBtn", static me => me.change(static () => Runtime.monster.bag.Count, "list/0 fillBtn startBtn yesBtn")),
        new("gate of calls", "summonBtn", static me => me.change(static () => Runtime.monster.bag.Count, "summonBtn")),
        new("ten calls", "summonBtn", static me => me.change(static () => Runtime.monster.bag.Count, "summon10Btn")),
        new("wishes", "summonBtn scrollList/4 wishEditBtn", static me => me.press("doneBtn")),
        new("monster shelf", "monsterBtn storageBtn", static me => me.change(static () => Runtime.monster.getReserveList().Count, "bagList/0 putBtn")),
        new("reviews", "monsterBtn reviewBtn", static me => me.press("recentBtn")),
        new("farewell", "craftBtn tabArea/list/2", static me => me.open(WINDOW_ID.MONSTER_CONTAINER, "targetBtn")),
        new("monsters", "monsterBtn", static me => me.open(WINDOW_ID.MANAGE, "manageBtn")),
        new("bags", "itemBtn runeList/0", static me =>
        {
            me.open(WINDOW_ID.REINFORCE, "powerupBtn");
            // The sum of levels shows that some rune has grown without knowing which. The first
            // powerupBtn opened this window; the second is touched in it.
            me.change(static () => Runtime.rune.all.dict.Values.Sum(static rune => rune.level), "powerupBtn");
        }),
        new("bank", "storageBtn", static me => me.change(static () => Runtime.monster.bag.Count, "bagList/0 putBtn")),
        new("kettle", "craftBtn", static me => me.change(static () => Runtime.rune.all.count, "targetBtn runeGrid/0 selectBtn okBtn")),
    ];
}
