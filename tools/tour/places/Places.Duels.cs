/*
 * Lists the duels of two arenas, rows 0 and 1 of the same list. The guard entries choose a team
 * and wait until the stored formation differs, while the duels themselves go through fightThere.
 */
namespace tour;

/// <summary>Duels against teams that others have left on guard.</summary>
static partial class Places
{
    static readonly Place[] duels =
    [
        new("arena guard", "mapBtn arenaBtn list/0 placementBtn", static me =>
        {
            me.choose();
            // Joined to a text, the formation is compared by its contents, so "7 8" and "7 9"
            // differ. Storing the same team again would count as no effect.
            me.change(static () => string.Join(' ', Runtime.arena.defenseFormation), "completeBtn");
        }),
        new("arena", "mapBtn arenaBtn list/0 btn", fightThere),
        new("arena news", "mapBtn arenaBtn list/0 infoBtn", static me => me.press("tabArea/list/1")),
        new("quiet guard", "mapBtn arenaBtn list/1 placementBtn", static me =>
        {
            me.choose();
            me.change(static () => string.Join(' ', Runtime.aiarena.defenseFormation), "completeBtn");
        }),
        new("quiet duels", "mapBtn arenaBtn list/1 btn", fightThere),
        new("quiet rewards", "mapBtn arenaBtn list/1 rewardBtn", static me => me.press("rewardList/0")),
        new("quiet news", "mapBtn arenaBtn list/1 infoBtn", static me => me.press("tabArea/list/1")),
    ];
}
